/*
 * Pays out lists of gifts along two paths that meet in Grant. ApplyRewardsDirectly grants at once,
 * while GiveGifts stores the list, callback and source and requests a home turn for GiftBoxUI; the
 * gifts are then granted when GIFTS_CLAIMED arrives on the bus. Install must run first, as it adds
 * the bus and fills the turns that ShowGiftBoxUI looks up. The static level helpers map a level to
 * the box art.
 */
using GiftBox.Common;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Grants lists of gifts and reports each one. It guards and records nothing: a caller that must not pay twice does that itself.</summary>
public sealed class GiftBoxManager : Component
{
    const string TestLocation = "Test";
    const int LastGiftLevel = 10;

    /// <summary>
    /// Indexed by GetGiftIndex. Two levels share an entry up to LastGiftLevel, and the last entry
    /// is only for levels above it.
    /// </summary>
    static readonly ChestTier[] boxTiers =
        [ChestTier.Wood, ChestTier.Wood, ChestTier.Silver, ChestTier.Silver, ChestTier.Gold, ChestTier.Gold, ChestTier.Royal];

    readonly Dictionary<GiftFrom, HomeTurn> turns = [];
    GiftFrom giftFrom;

    public enum GiftTypes : byte
    {
        undo, free_move, reverse, gold, shuffle, heart, rent, skipit, heart_with_second, time_freeze, hammer,
        pack_brown, pack_green, pack_blue, pack_purple, pack_legend,
    }

    public static GiftBoxManager? Instance => The<GiftBoxManager>();

    /// <summary>The list of the last <see cref="GiveGifts"/>, until it is claimed.</summary>
    public List<GiftInfos> CurrentGiftList { get; private set; } = [];

    public Action? OnGiftClaimed { get; private set; }

    /// <summary>The level index by which the gift box screen picks its box.</summary>
    public int LastGiftIndex { get; set; } = LastGiftLevel;

    /// <summary>The unclaimed rewards of the shared reward popup.</summary>
    internal RecoveryList PopupRecovery { get; private set; } = null!;

    public static void Install(Scene scene)
    {
        scene.Add<GameEventManagerGiftBox>();
        var manager = scene.Add<GiftBoxManager>();
        manager.PopupRecovery = RecoveryList.Install(scene, GiveRewardPopup.RecoveryKey);
        // Each source gets its own turn, so the lookup in ShowGiftBoxUI finds one for every
        // defined GiftFrom. All turns share the condition that an unclaimed list exists, so an
        // empty list gives them nothing to show.
        foreach (var from in Enum.GetValues<GiftFrom>())
        {
            manager.turns[from] = HomeTurn.Install(
                scene, $"ShowGiftBoxUI{from}", priority: 0, forced: true, () => manager.CurrentGiftList.Count > 0,
                static () => HomeTurn.Popup(GiftBoxUI.Instance));
        }

        scene.DebugSection("Gifts")
            .Button("Random gift box", manager.GiveRandomReward)
            .Button("Gold and hearts gift box", manager.GiveGoldAndHeartReward);
    }

    /// <summary>
    /// Level 3 gives 1 (Wood), 7 gives 3 (Silver), 10 gives 5 (Gold), and 11 or more gives 6
    /// (Royal). Negative levels give 0.
    /// </summary>
    public static int GetGiftIndex(int level) => level > LastGiftLevel ? boxTiers.Length - 1 : Math.Max(0, level / 2);

    public static ChestTier GetChestTier(int level) => boxTiers[GetGiftIndex(level)];

    public static Sign GetGiftBoxSpriteByLevelIndex(int level) => Sign.Chest(GetChestTier(level));

    public static Sign GetGiftBoxOpenedSpriteByLevelIndex(int level) => new((length, _) => new ChestArt(length, GetChestTier(level), Open: true));

    /// <summary>Grants the gifts at once, without a screen. Packs, coupons and time freezes are skipped.</summary>
    public void ApplyRewardsDirectly(List<GiftInfos>? giftList, string location, bool suppressEconomyEvent = false, bool nativePurchaseHearts = false)
    {
        if (giftList is not { Count: > 0 })
            return;

        // Undefined keeps the Hat Rush exception in Grant away from this path, whatever box was
        // shown last.
        Grant(new GiftsCalimedParamaters(giftList, location, suppressEconomyEvent, nativePurchaseHearts), GiftFrom.Undefined);
    }

    /// <summary>Raises the events of a granted gift.</summary>
    /// <param name="location">The purchase name of its economy event; null sends none.</param>
    public static void ReportGranted(ItemReward reward, string? location)
    {
        // A heart raises its event before the economy event, any other reward after it. A null
        // location leaves out only the economy event.
        if (reward.IsHeart)
            reward.RaiseGranted(GainedType.GiftBox);

        if (location is not null)
            EventManager.Instance?.SendEconomyEventToTelemetry(location, ItemReward.ToEconomyRecord(reward));

        if (!reward.IsHeart)
            reward.RaiseGranted();
    }

    /// <summary>Shows the gifts in a box on the home page; opening it grants them.</summary>
    public void GiveGifts(List<GiftInfos> giftList, string location, IPlaced? giftBoxFirstSpawnPosition, Action? giftClaimCallBack, GiftFrom from)
    {
        (OnGiftClaimed, CurrentGiftList, giftFrom) = (giftClaimCallBack, [.. giftList], from);
        GiftBoxUI.Instance?.SetGiftBoxSpawnPosition(giftBoxFirstSpawnPosition);
        GiftBoxUI.Instance?.SetGiftBoxCallLocation(location);
        ShowGiftBoxUI(from);
    }

    /// <summary>
    /// The list must be stored before this, because the turn's condition reads CurrentGiftList.
    /// </summary>
    public void ShowGiftBoxUI(GiftFrom from) => turns[from].Request();

    public void GiveRandomReward()
    {
        // Sorting by random keys shuffles the types, so those taken are all different.
        var types = Enum.GetValues<GiftTypes>().OrderBy(static _ => Chance.Range(0f, 1f)).Take(Chance.Range(1, 6));
        GiveGifts([.. types.Select(static type => new GiftInfos(type, Chance.Range(1, 11)))], TestLocation, null, null, GiftFrom.Undefined);
    }

    public void GiveGoldAndHeartReward() => GiveGifts(
        [new(GiftTypes.gold, Chance.Range(1000, 9999)), new(GiftTypes.heart_with_second, 60 * Chance.Range(1, 10))],
        TestLocation, null, null, GiftFrom.Undefined);

    protected override void WhenActive() => this.Listen<GiftsCalimedParamaters>(EventTypesGifts.GIFTS_CLAIMED, OnGiftsClaimed);

    /// <summary>
    /// The state is replaced before the grant, so the turns' condition is already false while
    /// rewards raise their events. The gifts come from the claim, not from CurrentGiftList.
    /// </summary>
    void OnGiftsClaimed(GiftsCalimedParamaters claim)
    {
        (CurrentGiftList, OnGiftClaimed) = ([], null);
        Grant(claim, giftFrom);
    }

    static void Grant(GiftsCalimedParamaters claim, GiftFrom from)
    {
        // Counts only the hearts of a native purchase, from 0, so that each one in the claim
        // passes its own ordinal to HeartController.
        var heartOrdinal = 0;
        foreach (var reward in claim.ClaimedGiftsList.ConvertAll(static gift => gift.ToReward()))
        {
            // Money from Hat Rush counts as granted without a call to Grant, so it is reported but
            // not added here. Without a HeartController, native hearts count as not granted and go
            // unreported.
            var isGranted = reward.IsHeart && claim.NativePurchaseHearts
                ? HeartController.Instance?.GiveNativeHeartReward(reward.Amount, heartOrdinal++, reward.Item == ItemName.heart_with_second) == true
                : (reward.Item == ItemName.money && from == GiftFrom.HatRush) || reward.Grant();
            if (isGranted)
                ReportGranted(reward, claim.SuppressEconomyEvent ? null : claim.CallLocation);
        }
    }
}
