/*
 * Stores a bounded list of snapshots and derives from them a bounded log of changed settings. Add
 * numbers and stores a snapshot, compares its settings with the last observed texts, then trims
 * the list and tells the panel to redraw. Each logged change raises the unread count, which the
 * notification badge follows through its callback, and the panel sets the count back to zero when
 * it draws.
 */
using Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The recent snapshots, and a log of the settings that changed between them.</summary>
public sealed class DDADebugHistory
{
    const int MaxSnapshots = 30;
    const int MaxChanges = 500;

    /// <summary>
    /// Each entry must match the Key of a snapshot row exactly. A key without a row is observed as
    /// DDADebugRows.Missing.
    /// </summary>
    static readonly string[] observedKeys =
    [
        "DealSlotCounts", "ExtraDealToSlotCounts", "VudoOfferType", "DealMaxSecondLastVudoLimit", "DealMaxThirdLastVudoLimit",
        "CorrectVudoPlacementPossibility", "LowestDealVudoTypeTrimCount", "WrongVudoPlacementPossibility", "MaxElementGroupCountByDeal",
        "PerTypeLimitsEnabled", "ColoredSlotActive", "ColoredSlotCount", "FrozenSlotActive", "FrozenSlotCount",
        "FrozenSlotRequiredMergeCount", "WoodenSlotCount", "RopeSlotCount",
    ];

    /// <summary>
    /// Holds the last text of each setting. Trimming the snapshots leaves it alone, so the next
    /// comparison still has its baseline.
    /// </summary>
    readonly Dictionary<string, string> lastObserved = [];
    /// <summary>
    /// Only goes up, so a revision stays unique after older snapshots are removed.
    /// </summary>
    int snapshotRevision;
    int changeRevision;

    /// <summary>Oldest first, as are the changes.</summary>
    public List<DDADebugPanelSnapshot> Snapshots { get; } = [];

    public List<DDAActiveSettingsChangeLogEntry> ActiveSettingsChangeLog { get; } = [];

    public int UnreadActiveSettingsChangeCount
    {
        get;
        private set
        {
            // Setting the same number again is silent, so a redraw with nothing unread doesn't
            // call the listeners.
            if (field == value)
                return;

            // Stored before the callback, so a listener that reads the property gets the new
            // count.
            field = value;
            OnActiveSettingsUnreadCountChanged?.Invoke(value);
        }
    }

    /// <summary>
    /// A plain delegate property: subscribe with += and -=, since = would drop the other listeners.
    /// </summary>
    public Action<int>? OnActiveSettingsUnreadCountChanged { get; set; }

    public Action? OnDebugPanelSnapshotUpdated { get; set; }

    public void MarkActiveSettingsChangesRead() => UnreadActiveSettingsChangeCount = 0;

    public void Add(DDADebugPanelSnapshot snapshot, DDAFinalConfig? config)
    {
        snapshot.Revision = ++snapshotRevision;
        Snapshots.Add(snapshot);
        // Without a configuration or with a negative chapter index, the snapshot is stored but not
        // compared, and the baseline stays as it was.
        if (config is not null && snapshot.ChapterIndex >= 0)
            ObserveActiveSettingsChanges(snapshot, config);
        // Comes last because it also raises the redraw, which must find the new changes already
        // logged.
        TrimDebugPanelHistoryKeepLast(MaxSnapshots);
    }

    public void TrimDebugPanelHistoryKeepLast(int count)
    {
        // With 31 snapshots and a count of 30, the oldest one goes; with 3 and 5, the difference
        // of -2 is clamped to 0 and nothing goes.
        Snapshots.RemoveRange(0, Math.Clamp(Snapshots.Count - count, 0, Snapshots.Count));
        OnDebugPanelSnapshotUpdated?.Invoke();
    }

    /// <summary>The first snapshot only logs the interventions that are already on.</summary>
    void ObserveActiveSettingsChanges(DDADebugPanelSnapshot snapshot, DDAFinalConfig config)
    {
        // The global difficulty is the starting value, so a first snapshot whose active difficulty
        // differs from it is logged.
        Observe("ActiveDifficulty", $"{snapshot.ActiveCheckpointDifficulty}", $"{snapshot.GlobalDifficulty}");
        foreach (var key in observedKeys)
            Observe(key, snapshot.Rows.Find(row => row.Key == key)?.ActiveValue ?? DDADebugRows.Missing);
        // The threshold is part of the compared text, so going from 3 to 4 is logged even if the
        // state stays the same.
        Status("FailControl", snapshot.IsHardened, config.Micro?.HasRuleExists(DDA_MicroRules.FailControl) == true ? $" (Threshold={config.Micro.FailControl})" : "");
        Status("LuckyDrop", config.IsLuckyDropActiveForCurrentAttempt, Describe(config.Micro?.LuckyDrop));
        Status("DiffDrop", config.IsDiffDropActiveForCurrentAttempt, Describe(config.Micro?.DiffDrop));
        Status("WelcomeBack", snapshot.WelcomeBackOverrideActive, "");

        // The starting value OFF is passed only when the setting is on. An off setting with
        // details would otherwise differ from the bare OFF and be logged at first sight.
        void Status(string setting, bool isOn, string details) => Observe(setting, (isOn ? "ON" : "OFF") + details, isOn ? "OFF" : null);

        void Observe(string setting, string value, string? initial = null)
        {
            // Without an earlier or starting value, the value is compared with itself, so it
            // becomes the baseline and logs nothing.
            var previous = lastObserved.GetValueOrDefault(setting) ?? initial ?? value;
            lastObserved[setting] = value;
            if (previous != value)
                AddActiveSettingsChange(new(++changeRevision, snapshot, setting, previous, value));
        }
    }

    void AddActiveSettingsChange(DDAActiveSettingsChangeLogEntry change)
    {
        ActiveSettingsChangeLog.Add(change);
        // Entries arrive one at a time, so removing one is enough to keep the limit.
        if (ActiveSettingsChangeLog.Count > MaxChanges)
            ActiveSettingsChangeLog.RemoveAt(0);
        UnreadActiveSettingsChangeCount++;

        var snapshot = change.Snapshot;
        DDALog.Decision($"DDA Active Settings Changelog: Revision=#{change.Revision}, Level={snapshot.CheckpointId}, ChapterIndex={snapshot.ChapterIndex}, "
            + $"Setting={change.Setting}, Once={change.PreviousValue}, Simdi={change.ActiveValue}, Source={snapshot.UpdateSource}, Reason={snapshot.Reason}");
    }

    /// <summary>
    /// An attempt bound whose rule is not set shows as missing, so a change to its unused number is
    /// not logged.
    /// </summary>
    static string Describe(DDA_Drop? drop) => drop is null ? "" : $" (Difficulty={drop.Difficulty}, Rules={drop.ActiveRules}, "
        + $"StartAttempt={(drop.HasRuleExists(DropRules.StartAttempt) ? drop.StartAttempt : DDADebugRows.Missing)}, "
        + $"EndAttempt={(drop.HasRuleExists(DropRules.EndAttempt) ? drop.EndAttempt : DDADebugRows.Missing)})";
}
