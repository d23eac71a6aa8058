using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Tooltip;

/// <summary>
/// A speech bubble attached to the component's object. It closes after a delay or when another tooltip opens. Its animations use
/// unscaled time.
/// </summary>
public abstract partial class BaseTooltip : Component
{
    const float OpenSeconds = 0.3f;
    const float CloseSeconds = 0.2f;

    Tween? animation;
    Tween? autoClose;
    bool isClosing;

    /// <summary>Seconds of game time until it closes by itself.</summary>
    public float AutoCloseTime { get; set; } = 3;

    /// <summary>True if it is shown and not closing.</summary>
    public bool IsOpen => Bubble.Object.ActiveSelf && !isClosing;

    public virtual void CloseTooltip()
    {
        if (!IsOpen)
            return;

        isClosing = true;
        StopAutoCloseTimer();
        KillAllAnimations();
        animation = Bubble.ScaleTo(0, CloseSeconds).With(Ease.InBack).Unscaled().OnComplete(CloseImmediate);
    }

    public virtual void CloseImmediate()
    {
        if (!Bubble.Object.ActiveSelf)
            return;

        StopAutoCloseTimer();
        KillAllAnimations();
        isClosing = false;
        Bubble.Hide();
        OnCloseCompleted();
    }

    public void StartAutoCloseTimer()
    {
        StopAutoCloseTimer();
        autoClose = Tweens.Later(this, AutoCloseTime, CloseTooltip);
    }

    public void StopAutoCloseTimer() => autoClose?.Kill();

    public void KillAllAnimations() => animation?.Kill();

    protected virtual void OpenTooltipBase()
    {
        isClosing = false;
        KillAllAnimations();
        Bubble.StandAt(this);
        Bubble.Object.Transform.Scale = Vector3.Zero;
        animation = Bubble.ScaleTo(1, OpenSeconds).With(Ease.OutBack, Motions.Overshoot).Unscaled();
        Kit.SoundPlayer(this, "item-pops");
        TooltipEventTypes.ANY_TOOLTIP_OPENED.Raise(this);
        StartAutoCloseTimer();
    }

    /// <summary>Called after the bubble is hidden, with or without animation.</summary>
    protected virtual void OnCloseCompleted() { }

    protected override void WhenCreated() => CloseImmediate();

    protected override void WhenActive()
    {
        this.Listen(TooltipEventTypes.ANY_TOOLTIP_OPENED, OnAnyTooltipOpened);
        this.Listen(TooltipEventTypes.ALL_TOOLTIP_CLOSED, OnAllTooltipsClosed);

        // A bubble is drawn above popups, so it must not outlast the opening of one.
        this.Listen(EventTypes.UI_ACTIVATION, CloseImmediate);
    }

    protected override void WhenInactive() => CloseImmediate();

    protected virtual void OnAnyTooltipOpened(object? sender)
    {
        if (sender != this)
            CloseTooltip();
    }

    protected virtual void OnAllTooltipsClosed(object? sender) => CloseImmediate();
}
