/*
 * Builds the success popup on its own canvas layer, with a heading that stays empty until Prepare
 * sets the product title; the continue button closes through OnClickCloseButton, which also runs
 * the pending callback.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class IAPSuccessUI
{
    Label title;

    protected override void BuildLook()
    {
        Object.Add<Canvas>(static canvas => (canvas.OverridesOrder, canvas.Order) = (true, CanvasLayers.PurchaseResult));
        var popup = AddPopup(Texts.Get("Store_SuccessTitle"), Palette.Purple, closes: false);
        popup.Celebrate();
        Kit.Picture(popup.Prize, new ChestArt(400, ChestTier.Gold, true));

        title = Kit.Heading(popup.Content, size: 76, on: Palette.Orange);
        Kit.Sentence(popup.Content, Texts.Get("Store_SuccessText"), 40);
        Kit.Button(popup.Content, Texts.Get("System_Continue"), width: 520, height: 142).Clicked = OnClickCloseButton;
    }
}
