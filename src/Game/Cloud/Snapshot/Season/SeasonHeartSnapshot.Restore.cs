/*
 * Brings the season and the hearts of a snapshot onto this device. ApplyToStaged reads and checks
 * both, lets Prepare adapt the season, compares the frozen timers with the staged save, and
 * converts the hearts with ToLocal. It assigns the claims and the borrowed heart last, so if an
 * earlier step throws, they are still as they were. The preferences are only returned; storing
 * them is up to the caller.
 */
using Quenmarsh.SeasonPass;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

partial record SeasonHeartSnapshot
{
    /// <summary>
    /// Takes the place of the device's own cap while the pass gives its benefit; it isn't added to
    /// it.
    /// </summary>
    const int GoldenPassHeartCap = 8;

    /// <summary>Writes the claims into a copy of the save, and returns the preferences to store. The other claims must be in it already.</summary>
    /// <param name="targetBaseHeartCap">This device's heart cap without the golden pass.</param>
    /// <param name="targetClock">This device's time.</param>
    /// <param name="preserveSourceRewardLayout">This release has other rewards than the one that the season was earned on.</param>
    public static SeasonHeartRestorePreferences ApplyToStaged(
        GameData staged, ProgressSnapshot snapshot, SeasonPassSnapshotCatalog catalog, int targetBaseHeartCap, DateTimeOffset targetClock,
        bool preserveSourceRewardLayout)
    {
        RequireIsolated(staged, "Season/heart import requires an isolated root and player.");
        Require(targetBaseHeartCap >= 1 && targetClock.UtcDateTime >= DateTime.UnixEpoch, "Invalid target heart settings.");
        var (season, hearts) = Read(snapshot, catalog);
        var data = Prepare(season.Data, catalog, targetClock.UtcDateTime, preserveSourceRewardLayout);
        // The season's claims reach the staged save only at the end, so they are passed along here
        // for their timers to count.
        if (hearts.Data is { } captured)
            captured.Time!.RequireRoot(staged, season.Claims);
        else
            Require(HeartUtcState.RootTimers(staged, season.Claims).Count == 0, "Missing heart owner with frozen grants.");

        var restored = new SeasonHeartRestorePreferences(
            data is null ? null : SeasonHeartJson.Serialize(data),
            season.LegacyPacks is null ? null : SeasonHeartJson.Serialize(season.LegacyPacks),
            hearts.Data is null ? null : ToLocal(hearts.Data, data, targetBaseHeartCap, targetClock));
        (staged.SeasonPassClaims, staged.BorrowedHeart) = (season.Claims, hearts.BorrowedHeart);
        return restored;
    }

    /// <summary>The season as this device can go on with it.</summary>
    /// <inheritdoc cref="ApplyToStaged"/>
    internal static SeasonPassSaveData? Prepare(SeasonPassSaveData? season, SeasonPassSnapshotCatalog catalog, DateTime utcNow, bool preserveSourceRewardLayout)
    {
        // If Create returns null, the season goes on as it is. It is then the same object that was
        // passed in, and the layout below is written into it.
        var data = SeasonPassCycleRetirement.Create(season, utcNow) ?? season;
        if (preserveSourceRewardLayout && data is { RewardLayoutRequiresReview: false, CycleId: { } cycleId })
            data.RestoredRewardLayout = catalog.CreateRestoredLayout(cycleId);

        return data;
    }

    internal static HeartLocalData ToLocal(HeartSnapshotData hearts, SeasonPassSaveData? season, int baseCap, DateTimeOffset clock)
    {
        var cap = SeasonPassHeartMaxBenefit.HasBenefit(season, clock.UtcDateTime) ? GoldenPassHeartCap : baseCap;
        // With a base cap of 5, 7 hearts become 5 without the pass benefit and stay 7 with it.
        // While hearts are endless the amount isn't capped. MaxAmount is the base cap in each
        // case, and the receipts get the capped amount so that both agree.
        var amount = hearts.IsEndlessActive ? hearts.Amount : Math.Min(hearts.Amount, cap);
        return new()
        {
            Amount = amount,
            MaxAmount = baseCap,
            RefillRemainingSeconds = hearts.RefillRemainingSeconds,
            HasFreeHeartGiven = hearts.HasFreeHeartGiven,
            IsEndlessActive = hearts.IsEndlessActive,
            LastRecordTime = Dates.Write(HeartUtcState.Project(hearts.Time!.LastRecordUtcTicks, clock)),
            EndlessEndTime = Dates.Write(HeartUtcState.Project(hearts.Time.EndlessEndUtcTicks, clock)),
            UtcStateJson = hearts.Time.Serialize(),
            NativeDeliveriesJson = NativeHeartDeliverySave.WithAmount(hearts.NativeDeliveriesJson, amount),
        };
    }
}
