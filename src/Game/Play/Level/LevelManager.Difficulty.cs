using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Reconciles the saved difficulty data with the configured difficulty version.</summary>
partial class LevelManager
{
    const string Blocked = "Blocked";
    const string Recovered = "Recovered";

    /// <summary>The reason the difficulty engine isn't ready; null if it is ready or cleanly disabled.</summary>
    static string? DifficultyFault(SaveLoadController save) => GlobalVariables.RemoteConfigRecord switch
    {
        null or { DDAVersion: < 0 } => "ActiveDDAVersionInvalid",
        { DDAVersion: 0 } => PrepareDisabledDDAStateBeforeGameplay(save) ? null : "DisabledDDAStateNotReady",
        _ => DDAController.Instance?.PrepareDDAVersionStateBeforeGameplay() == true ? null : "DDAVersionStateNotReady",
    };

    /// <summary>With the engine disabled, resets its data once any legacy data has been handed over.</summary>
    static bool PrepareDisabledDDAStateBeforeGameplay(SaveLoadController save)
    {
        var root = GlobalVariables.GameData;
        if (!IsLegacySourceHandedOver(save, root.DDAData?.LastAppliedDDAVersion ?? -1))
            return false;
        if (root.DDAData?.IsCleanDisabledState() == true)
            return LegacyDDASourceStore.TryConsume(0, 0);

        root.DDAData = new DDASaveData { LastAppliedDDAVersion = 0 };
        var commit = save.CommitMigration();
        if (commit.FileCommitted)
        {
            if (commit.PreferencesError is { } unflushed)
                Report("DDA0PreferencesFlushFailed", Recovered, unflushed);

            return LegacyDDASourceStore.TryConsume(0, 0);
        }

        if (commit.FileCommitUncertain)
            return Report("DDA0CleanupCommitUncertain", Blocked, commit.FileError);

        // The reset data is written with the next save.
        return save.CanPrepareStartup || save.IsReady
            ? Report("DDA0CleanupSaveFailed", Recovered, commit.FileError)
            : Report("DDA0SourceProtectionFailed", Blocked, commit.FileError);
    }

    static bool IsLegacySourceHandedOver(SaveLoadController save, int applied)
    {
        if (!LegacyDDASourceStore.HasPendingRecord)
            return true;
        if (!LegacyDDASourceStore.TryGetPending(out var pending))
            return Report("DDA0PendingSourceUnreadable", Blocked);

        return applied <= 0 || applied == pending.SourceDDAVersion || save.HasCommittedLegacyDDAHandoff(applied, pending)
            || Report("DDA0SourceMismatch", Blocked);
    }

    /// <summary>Returns true if play can continue.</summary>
    static bool Report(string subType, string outcome, Exception? error = null)
    {
        Log.Error($"Difficulty save data: {subType}, {outcome}{(error is null ? "" : $" ({error.Message})")}");
        DDAStartupMigrationAnalytics.SendDDA0Issue(subType, outcome, error?.GetType().Name ?? "None");
        return outcome == Recovered;
    }
}
