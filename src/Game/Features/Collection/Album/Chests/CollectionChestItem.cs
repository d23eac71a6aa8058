/*
 * Offers the chest of one tier. RefreshConfig gathers cost, chest and rewards from the season into
 * a single payload, and the price, the tooltip, the affordability check and the purchase event all
 * read that payload, so they cannot disagree. Star events only call RefreshButton, while a new
 * season rebuilds the whole offer. OnBuyClicked takes no stars; it only passes the payload on.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;
using static System.FormattableString;

namespace Quenmarsh.Collection;

/// <summary>One bonus chest on offer: its picture, its contents, and the button with its price in stars.</summary>
public sealed class CollectionChestItem : Component
{
    const float Width = 900;
    const float Height = 312;
    const float ChestWidth = 250;
    const float HopSeconds = 2.4f;
    const float RewardsMiddle = 580;
    const float RewardStep = 132;
    const int MaxShownRewards = 4;

    BonusChestTier chestTier;
    /// <summary>
    /// Null until RefreshConfig first finds a season. If a later refresh finds none, the previous
    /// offer stays.
    /// </summary>
    CollectionChestOpeningPayload? offer;
    Picture card = null!;
    Picture icon = null!;
    SceneObject contents = null!;
    CollectionRewardTooltip rewardTooltip = null!;

    public CandyButton BuyButton { get; private set; } = null!;

    /// <summary>
    /// The tier's number plus one, so the tier with value 0 is reported as BonusChest1.
    /// </summary>
    public string MonetizationName => Invariant($"BonusChest{(int)chestTier + 1}");

    /// <summary>
    /// Without an offer nothing is affordable. A balance equal to the cost is enough.
    /// </summary>
    bool IsAffordable => offer is not null && AlbumState.Save.starBalance >= offer.ChestCost;

    /// <summary>
    /// The tier is set in the callback given to Add, because WhenActive already needs it to look up
    /// the offer.
    /// </summary>
    public static CollectionChestItem Add(SceneObject parent, BonusChestTier tier) =>
        parent.AddChild("Chest").Add<CollectionChestItem>(item => item.chestTier = tier);

    public void OnInfoClicked() => rewardTooltip.ToggleTooltip(offer?.ChestRewards);

    /// <summary>The stars are spent later, when the player takes the contents of the opened chest.</summary>
    public void OnBuyClicked()
    {
        // Checked again here, since the button shows only the state of its last refresh.
        if (!IsAffordable)
            return;

        MonetizationUITracking.RaiseClick(MonetizationName, CollectionBonusChestCanvas.MonetizationLocationValue, MonetizationUIType.economy);
        rewardTooltip.CloseTooltip();
        // The payload carries tier, cost and rewards, which the opening screen later passes to
        // TryBuy.
        CollectionEventTypes.CHEST_PURCHASED.Raise(offer);
    }

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(Width, Height);
        card = Kit.Picture(this, new OfferArt(Width, Height, Palette.Blue));
        Kit.Glow(this, 150, SKColors.White.Fade(0.8f), 0.3f).CentredAt(170, 160);
        icon = Kit.Picture(this, new TrunkArt(ChestWidth, CollectionChestData.GrandPrize)).CentredAt(170, 160);
        contents = Object.AddLayer("Contents");
        var info = Kit.IconButton(this, Glyph.Info, side: 58).At(18, 18);
        info.Clicked = OnInfoClicked;
        rewardTooltip = info.Object.Add<CollectionRewardTooltip>();
        BuyButton = Kit.Button(this, StarArt.Sign, "", width: 360, height: 108).CentredAt(RewardsMiddle, 230);
        BuyButton.Clicked = OnBuyClicked;
    }

    protected override void WhenActive()
    {
        this.Listen(
            [CollectionEventTypes.DUPLICATE_CONVERTED, CollectionEventTypes.BONUS_CHEST_OPENED, CollectionEventTypes.SPEND_STARS],
            RefreshButton);
        this.Listen(CollectionEventTypes.NEW_SEASON_STARTED, RefreshConfig);
        // The timer ends when the item is hidden, and the next activation starts a new one.
        Tweens.Every(this, HopSeconds, HopIfAffordable).UntilHidden();
        RefreshConfig();
    }

    void RefreshConfig()
    {
        if (AlbumState.Season is not { } season)
            return;

        var chest = season.GetActiveBonusChest(chestTier);
        offer = new(chestTier, season.GetActiveBonusChestCost(chestTier), chest, season.GetActiveBonusChestRewards(chestTier));
        card.Art = new OfferArt(Width, Height, chest.Wood.Light(0.25f));
        icon.Art = new TrunkArt(ChestWidth, chest);
        BuyButton.Text = Invariant($"{offer.ChestCost}");
        // This method runs on every activation, so without clearing, the old reward items would
        // pile up under the new ones.
        contents.DestroyChildren();
        var count = Math.Min(MaxShownRewards, offer.ChestRewards.Count);
        // The row is centred on 580: four rewards stand at 382, 514, 646 and 778, three at 448,
        // 580 and 712. Dividing by 2f keeps the half steps that an even count needs. Rewards past
        // the fourth are left out here but are still in the list given to the tooltip.
        for (var i = 0; i < count; i++)
            CollectionRewardItem.Add(contents, 124).CentredAt(RewardsMiddle + RewardStep * (i - (count - 1) / 2f), 90).Setup(offer.ChestRewards[i]);

        RefreshButton();
    }

    void RefreshButton() => BuyButton.Interactable = IsAffordable;

    void HopIfAffordable()
    {
        if (IsAffordable)
            icon.Hop();
    }
}
