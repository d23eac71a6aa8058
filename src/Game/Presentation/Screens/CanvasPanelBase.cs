namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Base of everything that comes up over a page. Showing its object opens the panel, hiding it closes it, and both are done when the
/// call returns: motions are only seen, nobody waits for them.
/// </summary>
public abstract partial class CanvasPanelBase : Component
{
    protected const float OpeningScale = 0.75f;
    protected const float OpeningSeconds = 0.25f;

    protected Tween? popUpOpenTween;
    protected Tween? popUpCloseTween;

    /// <summary>
    /// Lets the body grow to its full size. A sheet comes up by itself: then this only tells when it is open, as in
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

    /// <summary>Opens or closes the panel. What opens last lies on top.</summary>
    public virtual void ChangeActivation(bool value)
    {
        if (value)
            Object.SetAsLastSibling();

        Object.SetActive(value);
    }

    /// <summary>The player leaves: by the cross, the back button or a tap beside the sheet.</summary>
    public virtual void OnClickCloseButton() => Object.SetActive(false);

    /// <summary>It will open in a moment: the other cores can paint its pictures while the player still looks at something else.</summary>
    public virtual void PaintSoon() =>
        Screen.PaintSoon(Object.AllInChildren<Picture>(hidden: true).Select(static picture => picture.Art).OfType<Art>());

    public void ChangeActivationPopUpBackground(bool value) => popUpBackground.SetActive(value);
}
