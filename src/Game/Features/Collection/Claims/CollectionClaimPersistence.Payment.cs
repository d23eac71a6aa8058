/*
 * Turns the season's configured rewards into a claim, and a claim into a payment. TryClaim calls
 * Prepare, which copies amounts, packs, mission gold and heart targets into the claim; Flow then
 * records and pays it. PaymentOf reads only the claim, so a delivery resumed by RecoverPending
 * uses the values fixed at claim time, even if the setup has changed since.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Preparing and paying a claim.</summary>
partial class CollectionClaimPersistence
{
    const string HeartOwner = "collection";

    /// <summary>False if the served setup has no usable reward for a set or, without one, for the grand prize. No retry helps then.</summary>
    public static bool HasPayableRewards(CollectionSetData? set) =>
        CollectionManager.Instance?.ActiveSeason is { } season && FindRewards(season, set) is not null;

    static List<ItemReward>? FindRewards(CollectionSeasonData season, CollectionSetData? set)
    {
        var sources = set is null ? season.ActiveGrandPrizeRewards.ToArray<CollectionReward?>() : [season.GetSetReward(set)];
        // A missing reward compares as null >= 0, which is false, so it fails the whole list. An
        // amount of 0 passes here and is dropped later by RewardsOf.
        if (sources.All(static source => source?.GetAmount() >= 0 && ClaimRules.IsPayable(source.itemName)))
            return [.. sources.Select(static source => source!.ToReward())];

        Log.Warning($"The collection setup has no usable reward for {(set is null ? "the grand prize" : $"set {set.setID}")}");
        return null;
    }

    /// <summary>
    /// Reads amount directly, not GetAmount: Prepare has already stored the amount that applied to
    /// the player's economy.
    /// </summary>
    internal static List<ItemReward> RewardsOf(CollectionClaim claim) =>
        [.. claim.Rewards.Where(static reward => reward.amount > 0).Select(static reward => new ItemReward(reward.itemName, reward.amount))];

    /// <summary>Null if a reward is missing, malformed or can't be paid now.</summary>
    static CollectionClaim? Prepare(CollectionSeasonData season, CollectionSetData? set)
    {
        if (FindRewards(season, set) is not { } rewards || !ClaimPayment.CanPay(rewards))
            return null;

        var data = CollectionSaveManager.Instance!.CurrentData;
        // Both amount fields get the same resolved number, so a later switch of economy can't
        // change the claim. SetNumber counts from 1: the set at index 2 gets 3, the grand prize 0.
        var claim = new CollectionClaim
        {
            CycleId = CycleId(data),
            SetId = set?.setID ?? CollectionClaim.GrandPrize,
            BadgeId = set is null ? season.ActiveBadgeID : null,
            HistoricalCollectionId = data.userHistoricalCollectionID,
            ThemeId = season.seasonID,
            LoopIndex = data.currentLoopIndex,
            DuplicateCards = data.totalDuplicateCardsInCurrentCycle,
            SetNumber = set is null ? 0 : season.allSets.IndexOf(set) + 1,
            CardIds = set?.Cards.ConvertAll(static card => card.id) ?? [],
            Rewards = rewards.ConvertAll(static reward =>
                new CollectionReward { itemName = reward.Item, amount = reward.Amount, scaledAmount = reward.Amount }),
            Packs = CollectionPackRewardHelper.PacksOf(rewards),
            MissionEventId = MissionGold.CaptureEventId(),
            GoldTargets = MissionGold.CaptureTargets(),
        };
        // Runs after the claim exists because several heart rewards build on each other's targets.
        // Without one, the fields keep their "none" values, -1 and 0.
        foreach (var reward in rewards.Where(static reward => reward is { IsHeart: true, Amount: > 0 }))
            AddHeartTarget(claim, reward, HeartController.Instance!);

        // Flow validates with the same test, so an unsound claim is turned down before it is
        // recorded.
        return IsSound(claim) ? claim : null;
    }

    /// <summary>Hearts are stored outside the main save, so the claim keeps the state to reach, which is safe to apply again.</summary>
    static void AddHeartTarget(CollectionClaim claim, ItemReward reward, HeartController hearts)
    {
        if (reward.Item == ItemName.heart)
        {
            // With 3 hearts and a maximum of 8, a reward of 2 sets the target to 5 and a further 1
            // makes it 6. The initial -1 loses to the current count, and the sum is a long so that
            // it can't overflow before the cap.
            var count = (long)Math.Max(claim.HeartCountTarget, hearts.GetCurrentHeartAmount()) + reward.Amount;
            claim.HeartCountTarget = (int)Math.Min(count, hearts.GetMaxHeartAmount());
        }
        else
        {
            // The amount is in seconds: 600 adds 6,000,000,000 ticks. A second reward extends the
            // end set by the first.
            claim.HeartEndTicks = Math.Max(claim.HeartEndTicks, hearts.NativePurchaseHeartBaseEndTicks) + reward.Amount * TimeSpan.TicksPerSecond;
        }
    }

    sealed class Flow : ClaimFlow<CollectionClaim>
    {
        protected override ClaimLabels Labels =>
            new("CollectionClaimPrepared", "CollectionClaimApplied", "CollectionClaimInterrupted", "[Collection] Reward awaits recovery: ");

        /// <summary>
        /// Creates the list if the save has none, unlike StoredClaims, which only reads.
        /// </summary>
        protected override List<CollectionClaim> Records => GlobalVariables.GameData.CollectionClaims ??= [];

        /// <summary>
        /// Compares cycle and set through the delivery id, so two objects for the same claim match.
        /// </summary>
        protected override bool IsSame(CollectionClaim a, CollectionClaim b) => a.DeliveryId == b.DeliveryId;

        protected override void Validate(CollectionClaim claim) => CollectionClaimPersistence.Validate(claim);

        protected override ClaimPayment PaymentOf(CollectionClaim claim)
        {
            var rewards = RewardsOf(claim);
            return new(claim.DeliveryId, rewards)
            {
                MissionEventId = claim.MissionEventId,
                GoldTargets = claim.GoldTargets,
                HeartTarget = claim.HeartCountTarget,
                EndlessHearts = new(HeartOwner, claim.HeartEndTicks, ItemReward.HeartSecondsOf(rewards)),
            };
        }
    }
}
