using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class CanvasPanelBase
{
    /// <summary>The panel's body, which grows as it opens.</summary>
    protected SceneObject popUpBackground;

    /// <summary>Fades the panel or blocks its input.</summary>
    protected Group popUpCanvasGroup;

    /// <summary>The panel's sheet, if it has one.</summary>
    protected PopupSheet? Popup { get; private set; }

    /// <summary>Creates the panel's sheet. Add content to its <see cref="PopupSheet.Content"/> column.</summary>
    /// <param name="height">0 fits the content.</param>
    /// <param name="closes">False hides the close button.</param>
    protected PopupSheet AddPopup(Phrase title, SKColor? color = null, float width = 920, float height = 0, bool closes = true)
    {
        Popup = Kit.Popup(this, title, color, width, height, closes);
        Popup.Leaving = OnClickCloseButton;
        popUpBackground = Popup.Sheet;
        popUpCanvasGroup = Popup.Group;
        return Popup;
    }
}
