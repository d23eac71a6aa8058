/*
 * Plans the flights that follow a claim and tells the claim how long they take. ClearRewards calls
 * StartFlights once; it schedules the stages in turn, each delay building on the one before, and
 * returns two times: one for the gold counter, one for completing the request. Targets come from
 * the covering screen or from the home page. A stage that cannot fly still reports to its
 * callback, so a requester waiting for it is not left hanging.
 */
using Quenmarsh.Vellacor.Endless;

namespace GiftBox.Common;

/// <summary>After the claim: items fly first, then hearts, then gold.</summary>
partial class GiveRewardPopup
{
    const float FirstIconDelay = 0.25f;
    const float IconInterval = 0.17f;
    const float IconMoveDelay = 0.5f;
    const float StageGapSeconds = 0.5f;
    const float GoldFlightSeconds = 1;
    const int GoldPieces = 10;
    const float ItemScale = 1.5f;
    const float HeartScale = 1.75f;

    /// <summary>Set by a screen that covers the home page and has counters of its own. <c>none</c> is the target of all other items.</summary>
    public Dictionary<ItemName, IPlaced> alternateTargets { get; } = [];

    /// <summary>
    /// The alternate targets replace the home targets as a whole, and only if the request asks for
    /// them and at least one is set.
    /// </summary>
    public Dictionary<ItemName, IPlaced> GetActiveTargets() =>
        request is { UseAlternateFlyTargets: true } && alternateTargets.Count > 0 ? alternateTargets : HomeTargets();

    public static IPlaced? GetTarget(Dictionary<ItemName, IPlaced> activeTargets, ItemName itemName) => activeTargets.GetValueOrDefault(itemName);

    /// <summary>
    /// Outside a calendar milestone this holds even without a money target; for a milestone the
    /// money counter must be there and active.
    /// </summary>
    public bool CanPlayMoneyFlyAnimation(Dictionary<ItemName, IPlaced> activeTargets) =>
        !IsCalendarMilestone || GetTarget(activeTargets, ItemName.money) is { Object.IsActive: true };

    /// <summary>The screen position at which the n-th flying icon appears.</summary>
    public static Vector2 GetPopRectByIndex(int index) => popPoints[Math.Clamp(index, 0, popPoints.Length - 1)];

    /// <summary>
    /// Leaves out what is not there now, so the result can be empty, and then no item or heart
    /// icons fly.
    /// </summary>
    static Dictionary<ItemName, IPlaced> HomeTargets()
    {
        Dictionary<ItemName, IPlaced> targets = [];
        if (MoneyVirtualController.Instance is { } flights)
        {
            targets[ItemName.money] = flights.MoneyTransformPoint;
            targets[ItemName.heart] = targets[ItemName.heart_with_second] = flights.HeartTransformPoint;
        }

        if (TheCreated<MainPageUIController>() is { Object.IsActive: true } home)
            targets[ItemName.none] = home.PlayButton;

        return targets;
    }

    /// <returns>The seconds until the gold lands, and until the popup is done.</returns>
    (float GoldDelay, float CompletionDelay) StartFlights(GiveRewardPopupRewardsSO claimed, List<ItemReward> rewards)
    {
        // Suppressing stops every flight, while a calendar milestone or a lack of targets stops
        // only the item and heart icons.
        var flies = !claimed.SuppressFlyAnimation;
        var targets = GetActiveTargets();
        var fliesIcons = flies && !IsCalendarMilestone && targets.Count > 0;
        var hasGold = rewards.Exists(static reward => reward.Item == ItemName.money);

        var items = fliesIcons ? rewards.FindAll(static reward => reward.Item != ItemName.money && !reward.IsHeart) : [];
        var delay = FlyItems(items, targets);
        // One icon stands for all heart rewards, the last in the list, and the callback runs once.
        // Without any heart reward it does not run.
        var heart = rewards.FindLastIndex(static reward => reward.IsHeart);
        var fliesHeart = fliesIcons && heart >= 0;
        if (fliesHeart)
            Fly(rewards[heart], 0, targets, HeartScale).Init(delay += StageGapSeconds, moveDelay: 0, claimed.OnHeartFlyCompleted);
        else if (heart >= 0)
            claimed.OnHeartFlyCompleted?.Invoke();

        var fliesGold = flies && hasGold && CanPlayMoneyFlyAnimation(targets);
        // Two items and gold: the items take 0.25 + 0.5 + 2 * 0.17 = 1.09 seconds, the gold lands
        // at 2.59 and the popup is done at 3.59. A heart in between moves both 0.5 later, as its
        // call raises delay.
        var goldLands = delay + StageGapSeconds + GoldFlightSeconds;
        if (fliesGold)
            FlyGold(claimed, GoldOf(rewards), delay + StageGapSeconds);
        else if (hasGold)
            claimed.OnMoneyFlyProgress?.Invoke();

        return !flies ? (0, 0) : (goldLands, fliesGold ? goldLands + GoldFlightSeconds : fliesHeart ? delay + StageGapSeconds : delay);
    }

    /// <returns>The seconds after which the next stage may start.</returns>
    static float FlyItems(List<ItemReward> items, Dictionary<ItemName, IPlaced> targets)
    {
        foreach (var (index, item) in items.Index())
            Fly(item, index, targets, ItemScale).Init(FirstIconDelay + IconInterval * index, IconMoveDelay, onArrived: null);

        // Even with no items the first delay remains, so a heart or gold does not start in the
        // same instant as the claim.
        return items.Count == 0 ? FirstIconDelay : FirstIconDelay + IconMoveDelay + IconInterval * items.Count;
    }

    static RewardFloatingImage Fly(ItemReward reward, int index, Dictionary<ItemName, IPlaced> targets, float scale)
    {
        var icon = RewardFloatingImage.Create(IndicatorCanvas.Instance!, reward);
        // Items without a counter of their own go to the target stored under none, the play button
        // on the home page.
        icon.Set(GetPopRectByIndex(index), GetTarget(targets, reward.Item) ?? GetTarget(targets, ItemName.none), scale);
        return icon;
    }

    void FlyGold(GiveRewardPopupRewardsSO claimed, int amount, float delay)
    {
        Tweens.Later(this, delay, () =>
        {
            // The player has gone on to another page.
            if (request != claimed)
                return;

            MoneyVirtualController.Instance?.SpawnMoneyTextOnHomepage(GetPopRectByIndex(0), parent: null, amount);
            MoneyVirtualController.Instance?.SpawnMoneyVirtualOnHomepage(GetPopRectByIndex(0), GoldPieces, duration: GoldFlightSeconds);
        }).Unscaled();
        // Scheduled apart from the pieces and without their check of the request, so moving on to
        // another page does not by itself hold back this callback.
        if (claimed.OnMoneyFlyProgress is { } onLanded)
            Tweens.Later(this, delay + GoldFlightSeconds, onLanded).Unscaled();
    }
}
