/*
 * Hangs a golden pass card under a popup's sheet, draws it when it becomes active and on season
 * pass events, hides it while the pass can't be bought, and opens the purchase page on a tap.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>The golden pass's card below the popup of a player without hearts.</summary>
public sealed class SeasonPassLifesaver : Component
{
    public const string OfferLocation = "HeartScreen";

    const float Gap = 24;

    GoldenPassCard card = null!;

    public static void AddBelow(PopupSheet popup)
    {
        var holder = popup.Sheet.AddChild("Golden pass");
        // Otherwise the sheet's layout would place the holder among its own children and override
        // the anchor set below.
        holder.Add<LayoutElement>(static element => element.IgnoresLayout = true);
        holder.Add<SeasonPassLifesaver>();
        holder.Transform.SetAnchor(0.5f, 0);
        // The holder's top edge is tied to the sheet's bottom edge, so the card hangs below it by
        // the gap whatever the height of either.
        holder.Transform.Pivot = new Vector2(0.5f, 1);
        holder.Transform.AnchoredPosition = new Vector2(0, -Gap);
    }

    protected override void BuildLook()
    {
        card = GoldenPassCard.Add(Object);
        Object.Transform.Size = card.Object.Transform.Size;
        card.Clicked = static () => SeasonPassUiController.Instance?.ShowBuy(OfferLocation);
    }

    protected override void WhenActive()
    {
        this.Listen([SeasonPassEventTypes.RewardClaimed, SeasonPassEventTypes.StateChanged], Refresh);
        Refresh();
    }

    void Refresh()
    {
        // Only the card is switched, not this component's own object, so the component stays
        // active and can show the card again.
        card.Object.SetActive(SeasonPassController.Instance is { CanPurchaseGoldenPass: true });
        card.Refresh(
            (new IconArt(Icon.Heart, 92), Texts.Get("SeasonPass_HeartsFormat", HeartController.GoldenPassCap)),
            (new IconArt(Icon.Gift, 86), Texts.Get("SeasonPass_GiftsFormat", SeasonPassController.Instance?.RewardSet?.Steps.Count ?? 0)),
            (new IconArt(Icon.Crown, 84), Texts.Get("SeasonPass_NewLook")));
    }
}
