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

    /// <summary>So many sessions on wrong clocks may each give more, and the time from before still comes back.</summary>
    const int MaxPeriods = 5;

    /// <summary>The latest first. The others ended before it was given, but the clock may have been wrong then.</summary>
    readonly List<Period> periods = [new()];

    /// <summary>Negative once it is over.</summary>
    public TimeSpan Left => InUse.Left;

    /// <summary>The clock is before the time at which it was given, so that it must be stored from time to time.</summary>
    public bool IsUsedByPlay => InUse is { IsRunning: false, Left.Ticks: > 0 };

    /// <summary>The earliest date if none was ever given.</summary>
    public DateTime EndUtc => InUse is { Start.Ticks: > 0 } period ? Time.UtcNow + period.Left : default;

    /// <summary>A period that runs comes before one that waits. Of those that wait, the ones that end first may have been used up.</summary>
    Period InUse
    {
        get
        {
            var found = periods[0];
            for (var i = 1; i < periods.Count && !found.IsRunning; i++)
            {
                var other = periods[i];
                if (other.IsRunning || (found.Left > TimeSpan.Zero && other.Left > TimeSpan.Zero ? other.EndTicks > found.EndTicks : other.Left > found.Left))
                    found = other;
            }

            return found;
        }
    }

    /// <summary>Extends what is left until this time, or starts a new period.</summary>
    public void ExtendTo(DateTime endUtc)
    {
        var left = endUtc - Time.UtcNow;
        var period = InUse;
        if (period.IsRunning)
        {
            period.Length += left - period.Left;
            return;
        }

        // The new period contains what was left, which must not count again unless the clock comes to its time.
        foreach (var waiting in periods.Where(static period => period.Left > TimeSpan.Zero))
            waiting.Played = waiting.Length;

        // The one that ends first may have been used up while the game was closed.
        periods.RemoveAll(static period => period.Length <= TimeSpan.Zero);
        if (periods.Count == MaxPeriods)
            periods.Remove(periods.MinBy(static period => period.EndTicks)!);

        periods.Insert(0, new() { Start = Time.UtcNow, Length = left });
    }

    /// <summary>For an end that was stored without its length.</summary>
    /// <param name="lastSavedUtc">A wrong clock now changes nothing of what was left then.</param>
    public void Restore(DateTime lastSavedUtc, DateTime endUtc)
    {
        // Without any end, the length is thousands of years below zero. Then the empty period is in use.
        Replace([new() { Start = lastSavedUtc, Length = endUtc - lastSavedUtc }, new()]);
    }

    /// <summary>Ends it for good, as of this time.</summary>
    public void End(DateTime endUtc) => Replace([new() { Start = endUtc }]);

    /// <summary>Call this in each frame.</summary>
    public void Play(float seconds)
    {
        var period = InUse;
        if (period.Left > TimeSpan.Zero)
            period.Played += period.IsRunning ? TimeSpan.Zero : TimeSpan.FromSeconds(seconds);
        else if (period.Length > TimeSpan.Zero && period.Left > -longestFrame)
            periods[periods.IndexOf(period)] = new() { Start = new(period.EndTicks, DateTimeKind.Utc) };
    }

    /// <summary>At least two periods of three numbers each.</summary>
    public string Write() => string.Join('|', periods.Append(new()).Take(Math.Max(2, periods.Count)).Select(static period => period.Write()));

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

        var read = ticks.Chunk(3).ToList();
        if (read.Count is < 2 or > MaxPeriods || !read.TrueForAll(static period => period is [>= 0, _, _]))
            return false;

        Replace(read.Select(Period.Of));
        return true;
    }

    void Replace(IEnumerable<Period> replacements)
    {
        periods.Clear();
        periods.AddRange(replacements);
    }

    sealed class Period
    {
        public DateTime Start { get; init; }

        public TimeSpan Length { get; set; }

        /// <summary>What was used while the clock was before the start. Once the clock is right, the time since the start contains it.</summary>
        public TimeSpan Played { get; set; }

        public long EndTicks => Start.Ticks + Length.Ticks;

        public TimeSpan Left => Length - (Time.UtcNow < Start ? Played : Time.UtcNow - Start);

        public bool IsRunning => Time.UtcNow >= Start && Left > TimeSpan.Zero;

        public static Period Of(long[] ticks) => new() { Start = new(ticks[0], DateTimeKind.Utc), Length = new(ticks[1]), Played = new(ticks[2]) };

        public string Write() => string.Create(CultureInfo.InvariantCulture, $"{Start.Ticks}|{Length.Ticks}|{Played.Ticks}");
    }
}
