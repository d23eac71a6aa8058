namespace Quenmarsh.Vellacor.Endless.Timer;

/// <summary>A persistent countdown that keeps running while the game is closed.</summary>
/// <param name="timerID">The prefix of the preference key that stores the start time.</param>
/// <param name="now">The clock; the device's local time by default.</param>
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

    /// <summary>True if the timer never started or has run out. An expired timer is reset.</summary>
    public bool IsExpired()
    {
        if (GetStartTime() is not { } start)
            return true;

        if (now() - start < duration)
            return false;

        CustomLogger.Log($"Timer {timerID} expired", CustomLogger.Color.Green);
        Reset();
        return true;
    }

    public TimeSpan GetRemainingTime() =>
        GetStartTime() is { } start && now() - start is var elapsed && elapsed < duration ? duration - elapsed : TimeSpan.Zero;

    /// <summary>Total hours and minutes, for example "30h 00m".</summary>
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
