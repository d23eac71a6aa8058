namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Base class of panels. Activating the object opens the panel and deactivating it closes it, both synchronously; animations are only
/// visual.
/// </summary>
public abstract partial class CanvasPanelBase : Component
{
    protected const float OpeningScale = 0.75f;
    protected const float OpeningSeconds = 0.25f;

    protected Tween? popUpOpenTween;
    protected Tween? popUpCloseTween;

    /// <summary>
    /// Scales the body in. A sheet animates itself, so for one the tween only signals the end:
    /// <c>OpenPopUpSequence().OnComplete(Count)</c>
    /// </summary>
    public virtual Tween OpenPopUpSequence(float startScale = OpeningScale, float duration = OpeningSeconds)
    {
        if (Popup is not null)
            return popUpOpenTween = Tweens.Later(this, duration, static () => { });

        popUpBackground.Transform.Scale = new Vector3(startScale);
        return popUpOpenTween = popUpBackground.ScaleTo(1, duration);
    }

    public virtual Tween ClosePopUpSequence(float endScale, float duration, Action? closeAction = null)
    {
        popUpBackground.Transform.Scale = Vector3.One;
        return popUpCloseTween = popUpBackground.ScaleTo(endScale, duration).OnComplete(() => closeAction?.Invoke());
    }

    /// <summary>Opens the panel on top of its siblings, or closes it.</summary>
    public virtual void ChangeActivation(bool value)
    {
        if (value)
            Object.SetAsLastSibling();

        Object.SetActive(value);
    }

    /// <summary>Called for the close button, the back button and a tap outside the sheet.</summary>
    public virtual void OnClickCloseButton() => Object.SetActive(false);

    /// <summary>Starts caching the panel's art on worker threads, shortly before it opens.</summary>
    public virtual void PaintSoon() =>
        Screen.PaintSoon(Object.AllInChildren<Picture>(hidden: true).Select(static picture => picture.Art).OfType<Art>());

    public void ChangeActivationPopUpBackground(bool value) => popUpBackground.SetActive(value);
}
