/*
 * Holds a snapshot's season pass, hearts and album against each other, and throws
 * InvalidDataException at the first contradiction without changing anything. Validate first ties
 * both sections to the owner, the generation and the catalog, then has ValidateProgress check the
 * season by itself. After that each claim is compared with its own packs, the album and the
 * season. The hearts come last, because they must account for the claims.
 */
using Quenmarsh.Collection;
using Quenmarsh.SeasonPass;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

partial class SeasonHeartValidation
{
    const int MaxPacks = 16_384;
    /// <summary>
    /// 14 hours, the largest offset from UTC that .NET accepts.
    /// </summary>
    const int MaxOffsetMinutes = 840;
    const float MaxRefillSeconds = 365 * 24 * 3600;

    /// <summary>Checks the season pass and the hearts of a snapshot against each other, and against what the album has received.</summary>
    /// <exception cref="InvalidDataException">They contradict each other.</exception>
    public static void Validate(
        SeasonPassSnapshot season, HeartsSnapshot hearts, CollectionSnapshot collection, SeasonPassSnapshotCatalog? catalog, string uid, string generation)
    {
        // The offset is widened to long because Math.Abs throws OverflowException for the lowest
        // int.
        Require(
            season.Version == 1 && hearts.Version == 1 && season.OwnerUserId == uid && hearts.OwnerUserId == uid
                && season.GenerationId == generation && hearts.GenerationId == generation
                && catalog is not null && season.CatalogHash == catalog.Hash && season.Claims is not null
                && hearts.SourceClockUtcTicks >= DateTime.UnixEpoch.Ticks && ClaimRules.IsTime(hearts.SourceClockUtcTicks)
                && Math.Abs((long)hearts.SourceUtcOffsetMinutes) <= MaxOffsetMinutes,
            "Invalid Season/heart metadata or catalog.");

        if (season.Data is null)
            Require(season.Claims.Count == 0 && season.LegacyPacks?.Packs is null or [], "Missing Season store with obligations.");
        else
            ValidateProgress(season.Data, catalog);

        Require(season.LegacyPacks is null || ClaimRules.AllPacks(season.LegacyPacks.Packs), "Invalid legacy Season packs.");
        HashSet<string> ids = [];
        foreach (var claim in season.Claims)
        {
            // Runs first, as the checks below use the claim's cycle id, rewards and packs without
            // null checks.
            SeasonPassClaimPersistence.Validate(claim);
            Require(HasSoundIdentity(claim) && ids.Add(claim.DeliveryId), "Invalid Season claim identity.");
            ValidatePacks(claim, collection.Data);
            // The season's progress covers only its present cycle, so a claim with another
            // "start|end" id isn't compared with it.
            Require(season.Data is null || claim.CycleId != $"{season.Data.EventStartTime}|{season.Data.EventEndTime}" || AgreesWith(claim, season.Data),
                "Season root and feature progress disagree.");
        }

        // Without heart data nothing may depend on it. A HeartCountTarget of 0 already counts as a
        // target; only a negative one means none.
        if (hearts.Data is null)
            Require(
                !hearts.BorrowedHeart && season.Claims.TrueForAll(static claim => claim is { HeartEndTicks: <= 0, HeartCountTarget: < 0 }),
                "Missing heart owner with obligations.");
        else
            ValidateHearts(hearts.Data, season.Claims);
    }

    /// <summary>
    /// The bonus bank exists only on the free track, and a claim can't mix rewards of both tracks.
    /// </summary>
    static bool HasSoundIdentity(SeasonPassClaim claim) =>
        claim.CycleId.Split('|') is [var start, var end] && SeasonPassCyclePolicy.TryGetCycleId(start, end, out _)
        && claim.StepIndex < SeasonPassSnapshotCatalog.MaxSteps
        && (claim.StepIndex != SeasonPassClaim.BonusBank || !claim.IsPaidTrack)
        && claim.Rewards.TrueForAll(reward => reward.IsPaidTrack == claim.IsPaidTrack);

    /// <summary>
    /// Expands the rewards in order: 2 of pack A and 1 of pack B become A, A, B, which must equal
    /// the claim's list.
    /// </summary>
    static void ValidatePacks(SeasonPassClaim claim, CollectionSaveData? album)
    {
        List<ItemName> owed = [];
        foreach (var reward in claim.Rewards.Where(static reward => CollectionPackRewardHelper.IsPack(reward.VellacorItemType)))
        {
            // Subtracting avoids an overflowing sum, and the check precedes the allocation: with
            // 16,000 owed, 384 more pass and 385 fail.
            Require(reward.RewardAmount <= MaxPacks - owed.Count, "Too many Season packs.");
            owed.AddRange(Enumerable.Repeat(reward.VellacorItemType, reward.RewardAmount));
        }

        // The index in the list also makes the delivery id, so order matters. A claim not yet
        // applied must have none of its ids in the album.
        Require(
            owed.SequenceEqual(claim.Packs) && (owed.Count == 0 || album is not null)
                && (claim.Applied || !owed.Where((_, i) => album!.persistedPackDeliveryIds.Contains(claim.PackDeliveryId(i))).Any()),
            "Season claim and pack evidence disagree.");
    }

    /// <summary>What the season holds as claimed was paid, and nothing was claimed ahead of the progress.</summary>
    static bool AgreesWith(SeasonPassClaim claim, SeasonPassSaveData season)
    {
        var isCommitted = claim.StepIndex == SeasonPassClaim.BonusBank
            ? season is { BonusBankMoney: 0, IsVip: false, CurrentState: SeasonPassState.Disable }
            : season.IsClaimed(claim.StepIndex, claim.IsPaidTrack);
        // An unapplied claim fails if the season already marks it as claimed; an applied one
        // passes either way. A claim for step 4 needs a season at step 5 or beyond.
        return (claim.Applied || !isCommitted) && claim.StepIndex < season.StepIndex;
    }

    static void ValidateHearts(HeartSnapshotData hearts, List<SeasonPassClaim> claims)
    {
        // The range pattern also rejects NaN, which a test for values outside the range would let
        // through.
        Require(
            hearts is { Amount: >= 0, SourceMaxAmount: >= 1, RefillRemainingSeconds: >= 0 and <= MaxRefillSeconds, Time: not null },
            "Invalid heart progress.");
        hearts.Time.Validate();
        Require(!hearts.IsEndlessActive || hearts.Time.EndlessEndUtcTicks != 0, "Endless heart deadline missing.");
        // Only claims with a positive end need an entry in the heart times, found by their
        // delivery id.
        Require(
            claims.TrueForAll(claim => claim.HeartEndTicks <= 0
                || hearts.Time.TryGetEnd(SeasonHeartSnapshot.SeasonOwnerId, claim.DeliveryId, claim.HeartEndTicks, out _)),
            "Missing frozen Season heart target.");
        Require(NativeHeartDeliverySave.IsValid(hearts.NativeDeliveriesJson), "Invalid heart delivery receipts.");
    }
}
