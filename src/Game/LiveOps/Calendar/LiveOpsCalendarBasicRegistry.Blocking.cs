/*
 * Decides whether other live ops hold one back, in both directions. IsConfigBlocked asks
 * IsLiveOpActiveToday about each blocker, which comes back here for the blocker's own config, so
 * the shared EvaluationStack is needed to end circular rules.
 */
namespace LiveOpCalendar;

/// <summary>Blocking between live ops.</summary>
partial class LiveOpsCalendarBasicRegistry
{
    public static bool IsConfigBlocked(LiveOpConfigBasic? config)
    {
        if (config is not { blockedBy.Count: > 0 })
            return false;

        // Add returns false for a key already being evaluated. If A and B block each other, asking
        // for A asks B, which asks A again; that inner A counts as unblocked, so B is blocked and
        // A runs.
        if (!State.EvaluationStack.Add(config.liveOpKey))
        {
            Log.Warning($"[LiveOpsCalendar] Circular blocking dependency detected for {config.liveOpKey}!");
            return false;
        }

        try
        {
            return config.blockType == LiveOpBlockType.All
                ? config.blockedBy.TrueForAll(IsLiveOpActiveToday)
                : config.blockedBy.Exists(IsLiveOpActiveToday);
        }
        finally
        {
            // Must run even if a blocker's check throws, or the key would look circular from then
            // on.
            State.EvaluationStack.Remove(config.liveOpKey);
        }
    }

    /// <summary>A blocker waits while an event that it would block is still in progress.</summary>
    public static bool IsAnyEventBlockedByThisInProgress(LiveOpKey blocker)
    {
        if (ActiveCalendarDTO.liveOpCalendarDayOfWeekDTOs is not { } entries)
            return false;

        foreach (var entry in entries)
        {
            if (entry is { blockedBy.Count: > 0 } && KeyOf(entry) is { } key && IsEnabledEventBlockedBy(entry, blocker, key))
                return true;
        }

        return false;
    }

    static bool IsEnabledEventBlockedBy(LiveOpCalendarDayOfWeekDTO entry, LiveOpKey blocker, LiveOpKey key) =>
        entry.enabled && entry.blockedBy!.Contains(blocker.ToIdString()) && LiveOpsProgressChecker.IsLiveOpInProgress(key);
}
