/*
 * Pays mission chests by way of stored claims. TryClaim delivers a claim already stored for this
 * chest and event, or else lets Prepare fix the rewards, packs, gold targets and heart end in a
 * new one. RecoverPending puts the stored claims through the same kind of Flow. Flow gives its
 * base class the record list, the test for equal and finished claims, and the payment built from a
 * claim. Both entry points need RewardClaimGuard.CanDeliver and an existing
 * MissionCenterSaveController.
 */
using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;

namespace MissionCenter.Controllers;

/// <summary>Pays the mission chests, each exactly once.</summary>
public static class MissionChestClaimPersistence
{
    const string HeartOwner = "missions";

    /// <summary>
    /// The cast yields null when the grant in progress belongs to another feature, so IsApplying is
    /// true for mission chests alone.
    /// </summary>
    public static MissionChestClaim? CurrentClaim => GrantInProgress.Claim as MissionChestClaim;

    public static bool IsApplying => CurrentClaim is not null;

    /// <summary>
    /// A save without the list gets an empty one assigned on first access, so claims added through
    /// this property land in the save data.
    /// </summary>
    static List<MissionChestClaim> Claims => GlobalVariables.GameData.MissionChestClaims ??= [];

    /// <summary>Refuses a claim that this feature can't have written.</summary>
    public static void Validate(MissionChestClaim? claim)
    {
        // The null tests come first because the later checks read EventId and Rewards. The last
        // check ties hearts to their end: an UnlimitedLife reward of 1800 with HeartEndTicks 0 is
        // refused, while one with amount 0 passes.
        var sound = claim is { ChestId: >= 0, Rewards: not null }
            && !string.IsNullOrWhiteSpace(claim.EventId)
            && claim.Rewards.TrueForAll(reward => reward is { amount: >= 0 } && Enum.IsDefined(reward.rewardType))
            && ClaimRules.AllPacks(claim.Packs)
            && ClaimRules.NoneNegative(claim.GoldTargets)
            && ClaimRules.IsTime(claim.HeartEndTicks)
            && (claim.HeartEndTicks != 0 || !claim.Rewards.Exists(reward => reward is { rewardType: RewardType.UnlimitedLife, amount: > 0 }));

        if (!sound)
            throw new InvalidDataException("Invalid Mission chest delivery.");
    }

    /// <summary>The claim belongs to the mission event that the player has joined last.</summary>
    public static bool IsCurrentEvent(MissionChestClaim? claim) => claim is not null && claim.EventId == MissionCenterSaveController.Instance?.EventId;

    /// <summary>Pays a chest that can be opened. A payment that broke off is finished, never made twice. Null if it can't be paid now, or was before.</summary>
    public static MissionChestClaim? TryClaim(int chestId, IReadOnlyList<ChestReward> rewards)
    {
        if (!RewardClaimGuard.CanDeliver || RewardClaimGuard.BlocksOtherGrants
            || MissionCenterSaveController.Instance is not { EventId: { } eventId } save
            || save.GetChestClaimStatus(chestId) != StageChestClaimStatus.Claimable)
            return null;

        var flow = new Flow();
        // The stored claim is delivered with the amounts fixed in it, and the rewards argument is
        // ignored. Even a successful delivery returns null when Unseen is empty.
        if (Claims.Find(known => known.ChestId == chestId && known.EventId == eventId) is { } earlier)
            return flow.TryDeliver(earlier) ? flow.Unseen.FirstOrDefault() : null;

        // Tested before Prepare, so a reward that can't be paid leaves no claim behind.
        if (!ClaimPayment.CanPay(rewards.Select(static reward => reward.ToReward())))
            return null;

        var claim = Prepare(eventId, chestId, rewards);
        return flow.TryClaim(claim) ? claim : null;
    }

    /// <summary>Finishes interrupted payments. Returns true if none is left.</summary>
    public static bool RecoverPending() =>
        RewardClaimGuard.CanDeliver && MissionCenterSaveController.Instance is not null && (Claims.Count == 0 || new Flow().RecoverPending());

    /// <summary>Endless hearts are kept outside the main save, so the claim holds their end, which is safe to apply twice.</summary>
    static MissionChestClaim Prepare(string eventId, int chestId, IReadOnlyList<ChestReward> rewards)
    {
        // Several heart rewards add up, as long to keep the sum from overflowing int: 1800 and
        // 3600 give 5400 seconds, which is 54,000,000,000 ticks on top of the base end.
        var seconds = rewards.Where(static reward => reward.rewardType == RewardType.UnlimitedLife).Sum(static reward => (long)reward.amount);
        // Rewards are copied, so later changes to the caller's objects don't reach the receipt. A
        // pack reward of amount 3 becomes three entries, and one of amount 0 still becomes one.
        // Each pack's delivery id contains its index in this list, so the order must not change
        // afterwards.
        return new()
        {
            EventId = eventId,
            ChestId = chestId,
            Rewards = [.. rewards.Select(static reward => new ChestReward { rewardType = reward.rewardType, amount = reward.amount })],
            Packs = [.. rewards.Select(static reward => reward.ToReward()).Where(static reward => reward.IsPack)
                .SelectMany(static pack => Enumerable.Repeat(pack.Item, Math.Max(1, pack.Amount)))],
            GoldTargets = MissionGold.CaptureTargets(),
            HeartEndTicks = seconds > 0 ? HeartController.Instance!.NativePurchaseHeartBaseEndTicks + seconds * TimeSpan.TicksPerSecond : 0,
            LastChest = MissionCenterSaveController.Instance!.IsLastUnclaimedChest(chestId),
        };
    }

    sealed class Flow : ClaimFlow<MissionChestClaim>
    {
        protected override ClaimLabels Labels =>
            new("MissionChestPrepared", "MissionChestApplied", "MissionChestInterrupted", "[Mission] Chest delivery awaits restart: ");

        protected override List<MissionChestClaim> Records => Claims;

        /// <summary>
        /// The id joins event and chest, so chest 0 of two events makes two different claims.
        /// </summary>
        protected override bool IsSame(MissionChestClaim a, MissionChestClaim b) => a.DeliveryId == b.DeliveryId;

        /// <summary>
        /// The class name is needed: a bare Validate would bind to this override and call itself
        /// without end.
        /// </summary>
        protected override void Validate(MissionChestClaim claim) => MissionChestClaimPersistence.Validate(claim);

        /// <summary>The claims of earlier events are only kept as receipts.</summary>
        protected override bool IsFinished(MissionChestClaim claim) =>
            !IsCurrentEvent(claim) || MissionCenterSaveController.Instance!.GetChestClaimStatus(claim.ChestId) == StageChestClaimStatus.Claimed;

        /// <summary>
        /// Stops at the first claim that can't be completed, leaving those after it untried in this
        /// call. An empty list counts as done.
        /// </summary>
        protected override bool TryFinishAll(IReadOnlyList<MissionChestClaim> claims) =>
            claims.All(static claim => MissionCenterSaveController.Instance!.TryCompleteChestClaim(claim));

        protected override void OnRecovered(IReadOnlyList<MissionChestClaim> claims)
        {
            RecoveredRewards.Show(claims.SelectMany(static claim => claim.Rewards).Select(static reward => reward.ToReward()));
            foreach (var claim in claims)
                MissionsManager.Instance?.ReportChest(claim);
        }

        /// <summary>The packs are opened afterwards, each known by its delivery id.</summary>
        protected override ClaimPayment PaymentOf(MissionChestClaim claim)
        {
            // The heart end comes from the claim and isn't worked out anew, so a repeated payment
            // aims at the same moment.
            var rewards = claim.Rewards.ConvertAll(static reward => reward.ToReward());
            return new(claim.DeliveryId, rewards)
            {
                MissionEventId = claim.EventId,
                GoldTargets = claim.GoldTargets,
                EndlessHearts = new(HeartOwner, claim.HeartEndTicks, ItemReward.HeartSecondsOf(rewards)),
            };
        }
    }
}
