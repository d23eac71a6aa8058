namespace Quenmarsh.Vellacor.Endless.Timer;

/// <summary>A countdown that goes on while the game is closed. It hasn't begun, runs, or is over.</summary>
/// <param name="timerID">Under this name its start is stored.</param>
/// <param name="now">The clock; the device's own unless given.</param>
public sealed class GenericTimerSystem(string timerID, TimeSpan duration, Func<DateTime>? now = null)
{
    readonly string startKey = timerID + "_StartTime";
    readonly Func<DateTime> now = now ?? (static () => Time.LocalNow);

    public void StartIfNeeded()
    {
        if (Preferences.GetText(startKey) != "")
            return;

        Preferences.SetText(startKey, TimeConverter.DateTimeToString(now()));
        Preferences.Flush();
    }

    /// <summary>Once it says so, the countdown can begin anew.</summary>
    public bool IsExpired()
    {
        if (GetStartTime() is not { } start)
            return true;

        if (now() - start < duration)
            return false;

        CustomLogger.Log($"The countdown {timerID} is over", CustomLogger.Color.Green);
        Reset();
        return true;
    }

    public TimeSpan GetRemainingTime() =>
        GetStartTime() is { } start && now() - start is var elapsed && elapsed < duration ? duration - elapsed : TimeSpan.Zero;

    /// <summary>All its hours, however many: 30h 00m.</summary>
    public string GetFormattedRemainingTime()
    {
        var left = GetRemainingTime();
        return $"{(int)left.TotalHours:D2}{TimeDisplayHelper.Suffix('H')} {left.Minutes:D2}{TimeDisplayHelper.Suffix('M')}";
    }

    public void Reset()
    {
        Preferences.Delete(startKey);
        Preferences.Flush();
    }

    public DateTime? GetStartTime() => Preferences.GetText(startKey) is not "" and var stored ? TimeConverter.Parse(stored, -8760) : null;
}
