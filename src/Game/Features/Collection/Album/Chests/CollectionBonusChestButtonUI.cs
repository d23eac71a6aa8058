/*
 * Puts the bonus chest button on the album, with the star balance below it and a "!" badge. The
 * badge is worked out when the button becomes active and when a duplicate is converted. A click or
 * BONUS_CHEST_OPENED clears it even if a chest is still affordable, and it stays clear until the
 * next Refresh.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>The album's button for the bonus chests, with the star balance and a badge while a chest is affordable.</summary>
public sealed class CollectionBonusChestButtonUI : Component
{
    public CountBadge Badge { get; private set; } = null!;

    /// <summary>
    /// False without a season. One tier is enough, and a balance equal to the cost counts as
    /// affordable.
    /// </summary>
    public static bool CheckIfCanAffordAnyChest() => AlbumState.Season is { } season
        && Enum.GetValues<BonusChestTier>().Any(tier => season.GetActiveBonusChestCost(tier) <= AlbumState.Save.starBalance);

    public void OnBonusChestButtonClick()
    {
        CollectionUIManager.Instance?.ShowBonusChestCanvas();
        SetNotification(false);
    }

    public void SetNotification(bool isShown) => Badge.Text = isShown ? "!" : "";

    protected override void BuildLook()
    {
        var chest = new Sign(static (_, _) => new TrunkArt(106, CollectionChestData.Bonus(BonusChestTier.Small, isLoop: false)));
        Kit.IconButton(this, chest, Palette.Purple, 140).Clicked = OnBonusChestButtonClick;
        CollectionEconomyUI.Add(this, 48).CentredAt(72, 148);
        Badge = Kit.Alert(this);
    }

    protected override void WhenActive()
    {
        this.Listen(CollectionEventTypes.DUPLICATE_CONVERTED, Refresh);
        this.Listen(CollectionEventTypes.BONUS_CHEST_OPENED, () => SetNotification(false));
        Refresh();
    }

    void Refresh() => SetNotification(CheckIfCanAffordAnyChest());
}
