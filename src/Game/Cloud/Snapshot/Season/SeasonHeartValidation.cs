/*
 * Checks a saved season by itself and against the reward table it was earned on. ValidateProgress
 * goes first through the evidence that the save carries, the development source and the retired
 * cycles, whose hashes must match their text. ValidateLayout then yields the step limit that
 * bounds the counters and claimed steps, and the cycle's bounds come last. Failed checks throw
 * InvalidDataException, except that HasSoundBounds only returns false.
 */
using Quenmarsh.SeasonPass;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The rules that every saved season keeps.</summary>
public static partial class SeasonHeartValidation
{
    /// <summary>
    /// Limits the work of a check, since each entry is hashed and parsed.
    /// </summary>
    const int MaxRetiredCycles = 4096;

    /// <param name="catalog">The reward table that the season was earned on.</param>
    /// <exception cref="InvalidDataException">The save contradicts itself or the table.</exception>
    public static void ValidateProgress(SeasonPassSaveData data, SeasonPassSnapshotCatalog catalog)
    {
        ValidateDevelopmentSource(data);
        ValidateRetiredCycles(data);
        var stepLimit = ValidateLayout(data, catalog);
        // StepIndex starts at 1 and may equal the limit. A season under review isn't held to the
        // catalog's bank limit, just as ValidateLayout doesn't hold it to the catalog's step
        // count.
        Require(
            data.StepIndex >= 1 && data.StepIndex <= stepLimit
                && data is { CollectedKeys: >= 0, PendingKeys: >= 0, UnseenKeys: >= 0, NewLevelsCount: >= 0, BonusBankMoney: >= 0 }
                && data is { SeasonPassOrdinal: >= 0, TotalKeysEarnedSeason: >= 0, HighestStageReported: >= 0 }
                && (data.RewardLayoutRequiresReview || data.BonusBankMoney <= catalog.BankLimit) && data.HighestStageReported <= stepLimit
                && Enum.IsDefined(data.CurrentState) && Enum.IsDefined(data.ActiveTheme),
            "Invalid Season progress.");
        Require(AreClaimedSteps(data.ClaimedNormalRewards) && AreClaimedSteps(data.ClaimedVipRewards), "Invalid Season claimed steps.");
        Require(HasSoundBounds(data), "Invalid Season cycle bounds.");

        // Claimed steps count from 0 and lie below StepIndex: at StepIndex 3 the list may hold 0,
        // 1 and 2. An empty list passes; null or a repeated step fails.
        bool AreClaimedSteps(List<int>? claimed) =>
            claimed is not null && claimed.Distinct().Count() == claimed.Count
            && claimed.TrueForAll(step => step >= 0 && step < data.StepIndex && step < stepLimit);
    }

    /// <exception cref="InvalidDataException">The archive was changed.</exception>
    public static void ValidateRetiredCycles(SeasonPassSaveData data)
    {
        Require(data.RetiredCycles is { Count: <= MaxRetiredCycles }, "Invalid retired Season list.");
        var seen = new HashSet<string>(StringComparer.Ordinal);
        foreach (var entry in data.RetiredCycles)
        {
            // The hash serves as the entry's identity, so the same save archived twice fails at
            // Add. A missing hash fails the comparison with the computed one.
            Require(
                entry is not null && seen.Add(entry.PayloadSha256 ?? "") && !string.IsNullOrWhiteSpace(entry.SaveJson)
                    && entry.PayloadSha256 == BackupJournal.Hash(entry.SaveJson),
                "Retired Season evidence was changed or duplicated.");
            // Parsed only once the hash has matched. An archived season may hold no archive of its
            // own, so this check never has to descend further.
            Require(
                SeasonHeartJson.Read<SeasonPassSaveData>(entry!.SaveJson) is { RewardLayoutRequiresReview: true, RetiredCycles.Count: 0 },
                "Retired Season evidence must remain a flat reviewed record.");
        }
    }

    /// <summary>A season with a start and an end has both in UTC too; without them nothing of it may have begun.</summary>
    public static bool HasSoundBounds(SeasonPassSaveData data) =>
        string.IsNullOrEmpty(data.EventStartTime) && string.IsNullOrEmpty(data.EventEndTime)
            ? string.IsNullOrEmpty(data.UtcBoundsCycleId)
                && data is { EventStartUtcTicks: 0, EventEndUtcTicks: 0, IsVip: false, CurrentState: SeasonPassState.Disable }
            : SeasonPassCycleTime.TryGetUtcBounds(data, out _, out _);

    static void ValidateDevelopmentSource(SeasonPassSaveData data)
    {
        var source = data.LegacyDevelopmentSourceJson;
        // Skipped only if both are empty; a source without its hash, or the reverse, goes on to
        // the check.
        if (string.IsNullOrEmpty(source) && string.IsNullOrEmpty(data.LegacyDevelopmentSourceSha256))
            return;

        Require(
            SeasonPassDevelopmentUpgrade.IsDevelopmentSource(source) && data.LegacyDevelopmentSourceSha256 == BackupJournal.Hash(source!),
            "Development Season source evidence changed.");
        // The result is dropped; the call is there to have the text read as a season in its legacy
        // form.
        SeasonHeartJson.Read<SeasonPassSaveData>(source, legacy: true);
    }

    /// <summary>Returns the highest step that the progress may have.</summary>
    static int ValidateLayout(SeasonPassSaveData data, SeasonPassSnapshotCatalog catalog)
    {
        // Under review the catalog isn't consulted, so only the general maximum limits the steps.
        if (data.RewardLayoutRequiresReview)
        {
            Require(data.RestoredRewardLayout is null, "A reviewed Season cannot replace its recorded reward evidence.");
            return SeasonPassSnapshotCatalog.MaxSteps;
        }

        if (data.RestoredRewardLayout is { } layout)
        {
            layout.ValidateFor(data);
            // The layout is turned back into a catalog to compare fingerprints, so steps that
            // differ only in their names still match.
            Require(layout.ToCatalog().Hash == catalog.Hash, "Restored Season layout differs from its source catalog.");
        }

        return catalog.StepCount;
    }
}
