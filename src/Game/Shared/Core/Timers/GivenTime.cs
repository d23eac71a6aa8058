using System.Globalization;

namespace Quenmarsh.Vellacor.Endless.Timer;

/// <summary>
/// Time that was bought or won, and runs out on the clock. It is kept as a length, so a wrong clock can't make more of it, and what the
/// clock skipped by going ahead is there again once it is right. Before the moment at which the time was given, only play uses it up.
/// </summary>
public sealed class GivenTime
{
    /// <summary>A period that ends between two frames is over for good. One that ends in a jump of the clock may come back.</summary>
    static readonly TimeSpan longestFrame = TimeSpan.FromSeconds(5);

    Period latest = new();

    /// <summary>It ended before the latest period was given, but the clock may have been ahead then.</summary>
    Period earlier = new();

    /// <summary>Negative once it is over.</summary>
    public TimeSpan Left => InUse.Left;

    /// <summary>The earliest date if none was ever given.</summary>
    public DateTime EndUtc => InUse is { Start.Ticks: > 0 } period ? Time.UtcNow + period.Left : default;

    /// <summary>A period that runs comes before one that waits.</summary>
    Period InUse => latest.IsRunning ? latest : earlier.IsRunning ? earlier : latest.Left >= earlier.Left ? latest : earlier;

    /// <summary>Extends what is left until this time, or begins anew.</summary>
    public void ExtendTo(DateTime endUtc)
    {
        var left = endUtc - Time.UtcNow;
        if (InUse is { IsRunning: true } period)
        {
            period.Length += left - period.Left;
            return;
        }

        earlier = latest.Length >= earlier.Length ? latest : earlier;
        latest = new() { Start = Time.UtcNow, Length = left };
    }

    /// <summary>For an end that was stored without its length.</summary>
    /// <param name="lastSavedUtc">A wrong clock now changes nothing of what was left then.</param>
    public void Restore(DateTime lastSavedUtc, DateTime endUtc) => (latest, earlier) = (new() { Start = lastSavedUtc, Length = endUtc - lastSavedUtc }, new());

    /// <summary>Ends it for good, as of this time.</summary>
    public void End(DateTime endUtc) => (latest, earlier) = (new() { Start = endUtc }, new());

    /// <summary>Call this in each frame.</summary>
    public void Play(float seconds)
    {
        var period = InUse;
        if (period.Left > TimeSpan.Zero)
            period.Length -= period.IsRunning ? TimeSpan.Zero : TimeSpan.FromSeconds(seconds);
        else if (period.Length > TimeSpan.Zero && period.Left > -longestFrame)
            EndForGood(period);
    }

    /// <summary>Only this one: if the clock is ahead, the other one may come back.</summary>
    void EndForGood(Period period)
    {
        var ended = new Period { Start = period.Start + period.Length };
        (latest, earlier) = period == latest ? (ended, earlier) : (latest, ended);
    }

    public string Write() =>
        string.Create(CultureInfo.InvariantCulture, $"{latest.Start.Ticks}|{latest.Length.Ticks}|{earlier.Start.Ticks}|{earlier.Length.Ticks}");

    /// <summary>Returns false, changing nothing, if the text doesn't come from <see cref="Write"/>.</summary>
    public bool TryRead(string text)
    {
        var ticks = new List<long>();
        foreach (var part in text.Split('|'))
        {
            if (!long.TryParse(part, CultureInfo.InvariantCulture, out var value) || Math.Abs(value / 2) > DateTime.MaxValue.Ticks / 2)
                return false;

            ticks.Add(value);
        }

        if (ticks is not [>= 0 and var start, var length, >= 0 and var earlierStart, var earlierLength])
            return false;

        latest = new() { Start = new(start, DateTimeKind.Utc), Length = new(length) };
        earlier = new() { Start = new(earlierStart, DateTimeKind.Utc), Length = new(earlierLength) };
        return true;
    }

    sealed class Period
    {
        public DateTime Start { get; init; }

        public TimeSpan Length { get; set; }

        public TimeSpan Left => Time.UtcNow < Start ? Length : Length - (Time.UtcNow - Start);

        public bool IsRunning => Time.UtcNow >= Start && Left > TimeSpan.Zero;
    }
}
