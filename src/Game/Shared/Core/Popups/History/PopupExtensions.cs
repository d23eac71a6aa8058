/*
 * Popup calls the two Play methods from Show and Hide and passes what must follow. Each prepares
 * the view, turns the configured layers into tweens through CreateTween and joins them in one row.
 * When the row completes, the view is reset before the caller's callback runs.
 */
namespace Quenmarsh.Quibb;

/// <summary>The open and close animations of popups, composed of layers.</summary>
public static class PopupExtensions
{
    public static Tween PlayOpenPopupAnimation(this Popup popup, Action? onComplete = null)
    {
        popup.UI.CanvasGroup.CatchesTouches = true;
        Screen.ShowWhenPainted(popup.Object);
        popup.Sheet?.Unfold().UntilTap();
        return popup.Play(popup.Config.OpenAnimations, reverse: false, onComplete);
    }

    public static Tween PlayClosePopupAnimation(this Popup popup, Action? onComplete = null)
    {
        // Closing starts from full size and opacity, with touches still caught until the animation
        // ends.
        popup.ResetPopupView(blocksRaycasts: true);
        return popup.Play(popup.Config.CloseAnimations, reverse: true, onComplete);
    }

    /// <returns>Null for an unsupported animation type.</returns>
    public static Tween? CreateTween(this Popup popup, PopupAnimationLayer layer, bool reverse)
    {
        switch (layer.Type)
        {
            case PopupAnimationType.Fade:
                // The start value is set at once: opening fades from 0 to 1, closing from 1 to 0.
                popup.UI.CanvasGroup.Alpha = reverse ? 1 : 0;
                return popup.UI.CanvasGroup.FadeTo(reverse ? 0 : 1, layer.Duration);

            case PopupAnimationType.Scale when reverse:
                return popup.UI.Bounds.ScaleTo(PopupSheet.ClosedSheet, layer.Duration);

            case PopupAnimationType.Scale:
                popup.UI.Bounds.Transform.Scale = new Vector3(PopupSheet.SmallSheet);
                return popup.UI.Bounds.ScaleTo(1, layer.Duration).With(Ease.OutBack, Motions.Overshoot);

            default:
                Log.Warning($"Unsupported animation type: {layer.Type}");
                return null;
        }
    }

    public static void ResetPopupView(this Popup popup, bool blocksRaycasts)
    {
        (popup.UI.CanvasGroup.Alpha, popup.UI.CanvasGroup.CatchesTouches) = (1, blocksRaycasts);
        popup.UI.Bounds.Transform.Scale = Vector3.One;
    }

    static Tween Play(this Popup popup, IReadOnlyList<PopupAnimationLayer> layers, bool reverse, Action? onComplete)
    {
        var row = new TweenRow(popup);
        foreach (var layer in layers)
        {
            // An unsupported layer is skipped and the others still play.
            if (popup.CreateTween(layer, reverse) is { } tween)
                row.Join(tween);
        }

        row.UntilTap().OnComplete(() =>
        {
            // After closing, the view is back at full size and opacity but lets touches through;
            // the callback from Popup then switches the canvas off.
            popup.ResetPopupView(blocksRaycasts: !reverse);
            onComplete?.Invoke();
        });

        // Without layers the row is completed here, after its handler is attached, so the callback
        // still runs.
        if (layers.Count == 0)
            row.Kill(complete: true);

        return row;
    }
}
