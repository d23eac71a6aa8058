/*
 * Lists one CollectionChestItem for each bonus chest tier and tells the rest of the game through
 * events when the popup comes and goes. BONUS_CHEST_OPENED clears the badge on the album's button
 * and makes the items check their prices again. The popup does not handle the purchase: an item
 * raises CHEST_PURCHASED, and the popup only closes in response.
 */
using Quenmarsh.Tooltip;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>The popup in which stars buy one of three bonus chests.</summary>
public sealed class CollectionBonusChestCanvas : CollectionPanel, IMonetizationUITrackable
{
    public const string MonetizationLocationValue = "collection_bonus_chest";

    readonly List<CollectionChestItem> items = [];

    public string MonetizationLocation => MonetizationLocationValue;

    public IReadOnlyList<CollectionChestItem> Items => items;

    public void RaiseMonetizationImpressionEvent()
    {
        foreach (var item in items)
            MonetizationUITracking.RaiseImpression(item.MonetizationName, MonetizationLocationValue);
    }

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("Collection_BonusChests"), Palette.Purple, width: 1000, height: 1330);
        popup.Title.Upper();
        var sheet = popup.Sheet;
        sheet.Transform.AnchoredPosition = new Vector2(0, -110);
        Kit.Rays(popup.Prize, Palette.Glow, 420);
        foreach (var (x, y, length) in new[] { (-200, 90, 170), (200, 90, 170), (0, 40, 270) })
            Kit.Picture(popup.Prize, new StarArt(length)).CentredAt(x, y);

        Kit.Sentence(sheet, Texts.Get("Collection_BonusChestHint")).At(380, 160, 620);
        CollectionEconomyUI.Add(sheet, 76).CentredAt(836, 160);
        // Rows start at 256, 596 and so on. The step of 340 leaves 28 between items that are 312
        // high.
        foreach (var (index, tier) in Enum.GetValues<BonusChestTier>().Index())
            items.Add(CollectionChestItem.Add(sheet, tier).At(50, 256 + 340 * index));
    }

    protected override void OnShown() => TooltipEventTypes.ALL_TOOLTIP_CLOSED.Raise();

    protected override void WhenActive()
    {
        base.WhenActive();
        RaiseMonetizationImpressionEvent();
        CollectionEventTypes.BONUS_CHEST_OPENED.Raise();
        // The event says that a chest was chosen, not that it was paid for, so closing here spends
        // nothing.
        this.Listen(CollectionEventTypes.CHEST_PURCHASED, OnClickCloseButton);
    }

    protected override void WhenInactive()
    {
        base.WhenInactive();
        CollectionEventTypes.BONUS_CHEST_CLOSED.Raise();
    }
}
