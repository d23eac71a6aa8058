using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class CanvasPanelBase
{
    /// <summary>The panel's body, which grows as it opens.</summary>
    protected SceneObject popUpBackground;

    /// <summary>Fades the whole panel, or takes it out of play.</summary>
    protected Group popUpCanvasGroup;

    /// <summary>The panel's sheet, if it has one.</summary>
    protected PopupSheet? Popup { get; private set; }

    /// <summary>
    /// Gives the panel its sheet with a title. What is added to its <see cref="PopupSheet.Content"/> stands one below the other.
    /// </summary>
    /// <param name="height">0 = as high as its content needs.</param>
    /// <param name="closes">False: the player must choose one of its buttons.</param>
    protected PopupSheet AddPopup(Phrase title, SKColor? color = null, float width = 920, float height = 0, bool closes = true)
    {
        Popup = Kit.Popup(this, title, color, width, height, closes);
        Popup.Leaving = OnClickCloseButton;
        popUpBackground = Popup.Sheet;
        popUpCanvasGroup = Popup.Group;
        return Popup;
    }
}
