using SkiaSharp;

namespace Quenmarsh.Quibb;

partial class Popup
{
    static readonly PopupAnimationLayer[] sheetOpenLayers = [new(PopupAnimationType.Scale, 0.32f), new(PopupAnimationType.Fade, 0.18f)];
    static readonly PopupAnimationLayer[] sheetCloseLayers = [new(PopupAnimationType.Scale, 0.15f), new(PopupAnimationType.Fade, 0.15f)];

    public PopupUI UI { get; protected set; }

    public PopupConfig Config { get; protected set; } = new();

    /// <summary>The popup's sheet, if it has one.</summary>
    public PopupSheet? Sheet { get; private set; }

    /// <summary>Adds the popup's titled sheet. Children of its <see cref="PopupSheet.Content"/> are stacked vertically.</summary>
    /// <param name="height">0 fits the content.</param>
    /// <param name="closes">False removes the close button, so that the player must press one of the popup's own.</param>
    protected PopupSheet AddSheet(Phrase title, SKColor? color = null, float width = 920, float height = 0, bool closes = true)
    {
        Sheet = Kit.Popup(this, title, color, width, height, closes);
        Sheet.OpensWhenShown = false;
        Sheet.Leaving = () => Sheet.CloseButton.Clicked?.Invoke();
        (Sheet.CloseButton.Clicked, Sheet.Beside.Clicked) = (null, null);
        UI = new PopupUI
        {
            Canvas = Object.Add<Canvas>(),
            CanvasGroup = Sheet.Group,
            Bounds = Sheet.Sheet,
            CloseButton = closes ? Sheet.CloseButton : null,
            BackgroundCloseButton = closes ? Sheet.Beside : null,
        };
        (Config.IsAnimating, Config.OpenAnimations, Config.CloseAnimations) = (true, sheetOpenLayers, sheetCloseLayers);
        return Sheet;
    }
}
