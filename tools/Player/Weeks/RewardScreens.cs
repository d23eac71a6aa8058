/*
 * Reads granted rewards from whichever screen is visible, as a list of items and amounts. Each
 * entry of the table looks its screen up afresh when called and yields null if there is none or
 * its reader finds it not ready. Without a reader of its own, an entry takes the labels and pack
 * pictures on the screen; others read the game's state, such as a list of claimed rewards. Packs
 * come out in one form either way, one entry of amount 1 for each. The order of the table matters,
 * as PaidAtEnd counts from its start: the first six entries end with SpinUIRewardPanel.
 */
using GiftBox.Common;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.WinStreak;

namespace Player;

/// <summary>The screens that show granted rewards, and how to read them.</summary>
static class RewardScreens
{
    /// <summary>How many of the first screens may be interrupted before they have paid.</summary>
    public const int PaidAtEnd = 6;

    /// <summary>Each returns null while its screen shows nothing.</summary>
    public static readonly (string Name, Func<List<ItemReward>?> Read)[] All =
    [
        On<CheckPointPanel>(static panel => ShownAmounts.Within(panel.Object.GetInChildren<RewardTile>()!.Object)),
        On<TableEndRewardPanel>(),
        On<CollectionChestOpeningCanvas>(static screen => screen.ContinueButton.Object.IsActive ? RewardsOn(screen) : null),
        On<LavaQuest.LavaQuestCanvasReward>(static screen => [new(ItemName.money, screen.Amount)]),
        On<AncientAdventureCanvasReward>(static screen => screen.CanClaim ? RewardsOn(screen) : null),
        On<SpinUIRewardPanel>(),
        On<GiveRewardPopup>(),
        ("Claimed rewards", static () => GiveRewardPopup.FlownFromPage is { } flown ? WithPacks(flown) : null),
        On<GiftBoxUI>(),
        On<IAPRewardShowcaseUI>(),
        ("WinStreakUI", static () => Scenes.All<GiftPopup>(hidden: false).Find(IsFading) is { } gifts ? RewardsOn(gifts) : null),
        On<Quenmarsh.RollingOffer.ClaimedRewards>(),
        ("DrillOfferMilestoneRow", static () => Scenes.All<DrillOfferMilestoneRow>(hidden: false).FindAll(static row => row.IsClaimCollectAnimationRunning)
            is { Count: > 0 } rows ? rows.ConvertAll(static row => new ItemReward(ItemName.money, row.State.Reward)) : null),
        On<MissionCenter.Controllers.ChestRewards>(static screen => screen.IsShowing ? RewardsOn(screen) : null),
        On<Quenmarsh.SeasonPass.SeasonPassMainCanvas>(static screen => screen.PresentedRewards is { Count: > 0 } claimed ? WithPacks(claimed) : null),
        On<CollectionPackOpeningCanvas>(static screen => screen.CanClaim ? CardsOn(screen) : null),
    ];

    /// <summary>Several pages can have such a screen, as both mission pages do. The open one counts.</summary>
    static (string, Func<List<ItemReward>?>) On<T>(Func<T, List<ItemReward>?>? read = null) where T : Component =>
        (typeof(T).Name, () => Scenes.Find<T>(hidden: false) is not { } screen ? null : read is null ? RewardsOn(screen) : read(screen));

    /// <summary>
    /// Packs are counted by their pictures, because the amounts leave out a number whose nearest
    /// icon is a pack. Three visible pack pictures give three entries of amount 1, whatever is
    /// written beside them.
    /// </summary>
    static List<ItemReward> RewardsOn(Component screen) =>
        [.. ShownAmounts.Within(screen.Object), .. Enumerable.Repeat(new ItemReward(Holdings.Packs, 1), ShownAmounts.PacksWithin(screen.Object))];

    /// <summary>The same bubble previews later gifts, but only a paid one fades away.</summary>
    static bool IsFading(GiftPopup gifts) => gifts.Object.Get<Group>()!.Alpha < 1;

    /// <summary>
    /// Splits packs to match what RewardsOn yields: a pack reward of amount 3 becomes three entries
    /// of Holdings.Packs, whichever pack it was, and one of amount 0 vanishes. Other rewards pass
    /// unchanged.
    /// </summary>
    static List<ItemReward> WithPacks(IEnumerable<ItemReward> rewards) =>
        [.. rewards.SelectMany(static reward => CollectionPackRewardHelper.IsPack(reward.Item)
            ? Enumerable.Repeat(new ItemReward(Holdings.Packs, 1), reward.Amount) : [reward])];

    /// <summary>
    /// Only repeated cards count for stars. With two new cards and repeats that earned 1 and 2, it
    /// yields 2 cards and 3 stars. Both entries are there even at 0.
    /// </summary>
    static List<ItemReward> CardsOn(CollectionPackOpeningCanvas screen) =>
    [
        new(Holdings.Cards, screen.ActiveCards.Count(static card => card.IsNew)),
        new(ItemName.star, screen.ActiveCards.Where(static card => !card.IsNew).Sum(static card => card.Result.EarnedStars)),
    ];
}
