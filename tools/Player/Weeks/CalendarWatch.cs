using LiveOpCalendar;

namespace Player;

/// <summary>Notes which variants of the calendar the player met, and which ran without being met.</summary>
sealed class CalendarWatch(WeeksRecord record)
{
    /// <summary>A variant that ran on fewer days of play may be missed.</summary>
    const int MinDays = 3;

    readonly HashSet<LiveOpKey> known = [];

    public IEnumerable<string> Missed =>
        record.OfferedVariants.Where(offered => offered.Value >= MinDays && !record.Variants.ContainsKey(offered.Key)).Select(static offered => offered.Key);

    public void Meet(LiveOpKey key, int day, int level)
    {
        known.Add(key);
        if (VariantOf(key) is { } variant)
            record.Variants.TryAdd(variant, new MetFeature { Day = day, Level = level });
    }

    public void EndDay()
    {
        foreach (var variant in known.Select(VariantOf).OfType<string>())
            record.OfferedVariants[variant] = record.OfferedVariants.GetValueOrDefault(variant) + 1;

        if (record.Calendar.Count == 0)
        {
            record.Calendar = [.. LiveOpsCalendarBasicRegistry.ActiveCalendarDTO.liveOpCalendarDayOfWeekDTOs!.Where(static entry => entry is { enabled: true })
                .Select(static entry => $"{entry!.id} {entry.variantName}").Distinct()];
        }
    }

    static string? VariantOf(LiveOpKey key) => Cycle.Current(key) is { } cycle ? $"{key} {cycle.Variant}" : null;
}
