/*
 * Shared base of the store's message popups: it builds the look and keeps the label, while derived
 * panels supply the illustration and the text.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The look of the store's messages, which lie above the shop and all popups.</summary>
public abstract class StoreMessagePanel : CanvasPanelBase, IBackPressed
{
    /// <summary>
    /// Null until BuildLook has run, so set the text only after that.
    /// </summary>
    public Label Message { get; private set; } = null!;

    /// <summary>
    /// Read once while the look is built; a later change would not show.
    /// </summary>
    protected abstract Icon Illustration { get; }

    public bool BackPressed()
    {
        OnClickCloseButton();
        return true;
    }

    protected override void BuildLook()
    {
        Object.Add<Canvas>(static canvas => (canvas.OverridesOrder, canvas.Order) = (true, CanvasLayers.PurchaseResult));
        var popup = AddPopup(Texts.Get("Shop_Title"), Palette.Blue);
        var hero = Kit.Picture(popup.Content, new SunburstArt(812, 280, Palette.Teal));
        Kit.Picture(hero, new IconArt(Illustration, 210));
        // Drawn after the illustration, as a badge towards its lower right.
        Kit.Picture(hero, new IconArt(Icon.Warning, 110)).CentredAt(510, 200);
        Message = Kit.Sentence(popup.Content, size: 42);
        Kit.Button(popup.Content, Texts.Get("Store_Ok")).Clicked = OnClickCloseButton;
    }
}
