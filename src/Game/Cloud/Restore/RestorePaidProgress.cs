using Quenmarsh.Collection;
using Quenmarsh.SeasonPass;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// What the player has paid for in progress that a restore doesn't choose: the golden pass, the gold rush and their cosmetics. It is taken
/// over if both saves agree about it, and otherwise refuses the restore.
/// </summary>
public sealed class RestorePaidProgress
{
    const string Irreconcilable = "Paid event progress cannot be safely reconciled between these saves.";

    static readonly string[] cosmetics = ["frame_golden_pass_009", "name_style_golden_pass_001"];

    readonly HashSet<string> paidPackReceipts = [];
    readonly HashSet<string> paidCosmetics = [];
    List<DrillMilestoneClaim> drillClaims = [];
    SeasonPassSaveData? season;
    DrillOfferSaveData? drill;

    /// <summary>Null if the two don't belong to the same account.</summary>
    /// <exception cref="InvalidDataException">The two contradict each other.</exception>
    public static RestorePaidProgress? Prepare(ProgressSnapshot? selected, ProgressSnapshot? other, BackupCatalog trusted) =>
        selected is not null && other is not null && selected.OwnerUserId == other.OwnerUserId ? Merge(selected, [other], trusted) : null;

    /// <inheritdoc cref="Prepare"/>
    public static RestorePaidProgress PrepareForAccountLogin(
        ProgressSnapshot selected, IReadOnlyCollection<ProgressSnapshot?>? sources, BackupCatalog trusted, AccountRestoreToken? token)
    {
        Require(
            token?.CanPreserveSource(selected) == true && sources?.All(token.CanPreserveSource) == true, "Paid progress requires the authorized login sources.");
        return Merge(selected, sources.OfType<ProgressSnapshot>().Where(source => source.OwnerUserId != selected.OwnerUserId || source.GenerationId != selected.GenerationId), trusted);
    }

    public void Apply(RestoreProjection projection)
    {
        // A season that has ended meanwhile was put away, and the next one isn't paid for.
        if (season is not null && projection.Season.SeasonJson is { } json && SeasonHeartJson.Read<SeasonPassSaveData>(json) is var data && IsSameCycle(data, season))
        {
            (data.IsVip, data.ClaimedVipRewards) = (true, season.ClaimedVipRewards);
            projection.Season = projection.Season with { SeasonJson = SeasonHeartJson.Serialize(data) };
        }

        if (paidPackReceipts.Count > 0)
        {
            Require(projection.Collection is not null, Irreconcilable);
            var album = CollectionSnapshotJson.Read<CollectionSaveData>(projection.Collection);
            album.persistedPackDeliveryIds = [.. album.persistedPackDeliveryIds.Union(paidPackReceipts)];
            projection.Collection = CollectionSnapshotJson.Serialize(album);
        }

        if (drill is not null)
        {
            projection.Challenge = projection.Challenge with { Drill = drill };
            projection.Root.DrillMilestoneClaims = drillClaims;
        }
    }

    public void ApplyProfile(ProfileSnapshotPreferences profile)
    {
        foreach (var state in profile.Unlocks.assetStates.Where(state => paidCosmetics.Contains(state.id)))
            (state.isLocked, state.isHidden) = (false, false);
    }

    static RestorePaidProgress Merge(ProgressSnapshot selected, IEnumerable<ProgressSnapshot> alternatives, BackupCatalog trusted)
    {
        var catalog = RestoredCatalog.Approve(selected, trusted);
        var chosen = SeasonHeartSnapshot.Read(selected, catalog.SeasonCatalog()).Season;
        var chosenDrill = ReadDrill(selected);
        var paid = new RestorePaidProgress { drillClaims = chosenDrill.Claims! };
        foreach (var other in alternatives)
        {
            var otherCatalog = RestoredCatalog.Approve(other, trusted);
            var otherSeason = SeasonHeartSnapshot.Read(other, otherCatalog.SeasonCatalog()).Season;
            if (paid.MergeSeason((selected, chosen, catalog), (other, otherSeason, otherCatalog)))
            {
                paid.season = chosen.Data;
                var profile = ProfileSnapshot.Read(other.Find(ProfileSnapshot.OwnerId), other.OwnerUserId!, other.GenerationId!);
                paid.paidCosmetics.UnionWith(profile.Assets!.Where(static asset => !asset.IsLocked && cosmetics.Contains(asset.Id)).Select(static asset => asset.Id!));
            }

            if (MergeDrill(chosenDrill, ReadDrill(other)))
                paid.drill = chosenDrill.Data;
        }

        return paid;
    }

    static bool IsSameCycle(SeasonPassSaveData? left, SeasonPassSaveData? right) =>
        left is not null && right is not null && left.EventStartTime == right.EventStartTime && left.EventEndTime == right.EventEndTime;

    static DrillSnapshot ReadDrill(ProgressSnapshot snapshot)
    {
        var drill = ChallengeDrillJson.Read<DrillSnapshot>(FindCompanion(snapshot, DrillSnapshot.OwnerId, "Invalid Challenge/Drill companion: ").PayloadJson);
        Require(
            drill.Version == 1 && drill.OwnerUserId == snapshot.OwnerUserId && drill.GenerationId == snapshot.GenerationId
                && drill.PurchasePayloadSha256 == snapshot.Find(PurchaseDeliverySnapshot.OwnerId)?.PayloadSha256
                && drill.ChallengePayloadSha256 == snapshot.Find(ChallengeSnapshot.OwnerId)?.PayloadSha256,
            Irreconcilable);
        DrillSnapshotValidation.Validate(drill);
        return drill;
    }

    /// <summary>Adds the other save's golden pass to the chosen one. False if there is nothing to add.</summary>
    bool MergeSeason(
        (ProgressSnapshot Snapshot, SeasonPassSnapshot Season, BackupCatalog Catalog) chosen,
        (ProgressSnapshot Snapshot, SeasonPassSnapshot Season, BackupCatalog Catalog) other)
    {
        var (target, source) = (chosen.Season.Data, other.Season.Data);
        var cycle = $"{source?.EventStartTime}|{source?.EventEndTime}";
        var isSettled = HasPaidBank(chosen.Season);
        var isSameCycle = IsSameCycle(target, source);
        Require(!isSameCycle || isSettled || !HasPaidBank(other.Season), Irreconcilable);
        if (isSettled || source is not { IsVip: true })
            return false;

        var canMerge = isSameCycle && target!.CurrentState != SeasonPassState.Disable && !target.RewardLayoutRequiresReview && !source.RewardLayoutRequiresReview
            && chosen.Catalog.SeasonCatalog().Hash == other.Catalog.SeasonCatalog().Hash
            && source.ClaimedVipRewards.TrueForAll(step => step < target.StepIndex);
        if (!canMerge && HasEnded(source))
            return false;

        Require(canMerge, Irreconcilable);
        foreach (var claim in other.Season.Claims!.Where(claim => claim.CycleId == cycle && (claim.IsPaidTrack || claim.StepIndex == SeasonPassClaim.BonusBank)))
            MergeClaim(claim, chosen, other);

        target!.IsVip = true;
        target.ClaimedVipRewards = [.. target.ClaimedVipRewards.Union(source.ClaimedVipRewards).Order()];
        SeasonHeartValidation.ValidateProgress(target, chosen.Catalog.SeasonCatalog());
        return true;

        // The bonus bank is paid last, so that season holds nothing more.
        bool HasPaidBank(SeasonPassSnapshot season) =>
            season.Claims!.Exists(claim => claim.CycleId == cycle && claim is { StepIndex: SeasonPassClaim.BonusBank, Applied: true });
    }

    void MergeClaim(
        SeasonPassClaim claim, (ProgressSnapshot Snapshot, SeasonPassSnapshot Season, BackupCatalog Catalog) chosen,
        (ProgressSnapshot Snapshot, SeasonPassSnapshot Season, BackupCatalog Catalog) other)
    {
        Require(claim is { Applied: true, StepIndex: >= 0 }, Irreconcilable);
        if (chosen.Season.Claims!.Find(known => known.DeliveryId == claim.DeliveryId) is { } known)
            Require(known.Applied && SeasonHeartJson.Serialize(known) == SeasonHeartJson.Serialize(claim), Irreconcilable);

        if (claim.Packs.Count == 0)
            return;

        string[] packs = [.. claim.Packs.Select((_, index) => claim.PackDeliveryId(index))];
        var delivered = CollectionRollingSnapshot.Read(other.Snapshot, other.Catalog.CollectionCatalog()).Collection.Data?.persistedPackDeliveryIds ?? [];
        Require(
            CollectionRollingSnapshot.Read(chosen.Snapshot, chosen.Catalog.CollectionCatalog()).Collection.Data is not null && Array.TrueForAll(packs, delivered.Contains),
            Irreconcilable);
        paidPackReceipts.UnionWith(packs);
    }

    /// <summary>Adds the other save's bought gold rush to the chosen one. False if there is nothing to add.</summary>
    static bool MergeDrill(DrillSnapshot chosen, DrillSnapshot other)
    {
        if (other.Data is not { } source || !(source.PremiumUnlocked || source.WasPurchasedInCycle)
            || !(HasPendingWork(source) || source.PremiumUnlocked || source.IsCycleActive))
            return false;

        var target = chosen.Data;
        var canMerge = target is not null && !HasPendingWork(source) && target is { PendingMilestoneClaim: null, PendingLevelCompleteRewardAmount: 0, PendingPurchaseRewardAmount: 0 }
            && target.CycleStartUtcTicks == source.CycleStartUtcTicks && target.CycleEndUtcTicks == source.CycleEndUtcTicks
            && target.ActiveOfferId == source.ActiveOfferId && target.CurrentTierIndex == source.CurrentTierIndex
            && target.MilestoneClaimCycleStartUtcTicks == source.MilestoneClaimCycleStartUtcTicks
            && AreEqual(target.ActiveTierMilestoneTargets, source.ActiveTierMilestoneTargets)
            && AreEqual(target.ActiveTierMilestoneRewards, source.ActiveTierMilestoneRewards);
        if (!canMerge && HasEnded(source))
            return false;

        Require(canMerge, Irreconcilable);
        foreach (var claim in other.Claims!)
        {
            if (chosen.Claims!.Find(known => known.DeliveryId == claim.DeliveryId) is { } known)
                Require(known.RewardAmount == claim.RewardAmount, Irreconcilable);
            else
                chosen.Claims.Add(claim);
        }

        target!.PremiumUnlocked |= source.PremiumUnlocked;
        target.WasPurchasedInCycle = true;
        target.ClaimedMilestonesMask |= source.ClaimedMilestonesMask;
        DrillSnapshotValidation.Validate(chosen);
        return true;

        static bool AreEqual(int[]? left, int[]? right) => (left ?? []).AsSpan().SequenceEqual(right ?? []);
    }

    /// <summary>What was paid for is over. It must not keep the player from any later progress.</summary>
    static bool HasEnded(SeasonPassSaveData season) => SeasonPassCycleTime.TryGetUtcBounds(season, out _, out var end) && Time.UtcNow > end;

    /// <inheritdoc cref="HasEnded(SeasonPassSaveData)"/>
    static bool HasEnded(DrillOfferSaveData save) =>
        !HasPendingWork(save) && save is { HolidayPauseStartUtcTicks: 0, CycleEndUtcTicks: > 0 } && Time.UtcNow.Ticks >= save.CycleEndUtcTicks;

    static bool HasPendingWork(DrillOfferSaveData save) =>
        save is { PendingExpiredClaimRecovery: true } or { PendingMilestoneClaim: not null } or { PendingPurchaseRewardAmount: not 0 }
            or { PendingLevelCompleteRewardAmount: not 0 };
}
