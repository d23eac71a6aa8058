using Quenmarsh.Tooltip;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Base of the collection's popups: they show at once through the popup queue, and start only once per showing.</summary>
public abstract class CollectionPanel : QueuedPanel
{
    protected const float DarkAlpha = 252 / 255f;

    const float FadeSeconds = 0.2f;
    const float StartScale = 0.85f;

    /// <summary>Long enough for a screen that follows to cover the page, which would flash otherwise.</summary>
    const float CloseSeconds = 0.3f;

    Tween? openSequence;
    CandyButton? leaveButton;

    public override bool IsFullScreen => true;

    public virtual void RequestShowOffer() => UIShowController.Instance?.AddOffer(this, Priority, showNow: true);

    /// <summary>The queue calls this again when a popup on top of this one closes.</summary>
    public override void ShowOffer()
    {
        if (Object.ActiveSelf)
            return;

        leaveButton?.Object.SetActive(false);
        ChangeActivation(true);
        Screen.ShowWhenPainted(Object);
        OnShown();
        OnShowAction?.Invoke();
    }

    /// <summary>Fills the panel and starts its animation.</summary>
    protected abstract void OnShown();

    /// <summary>Says that a claim was refused. The player may try again, or leave and claim later, so the screen is never a dead end.</summary>
    protected void ShowRefusal(CandyButton button, string? actionId = null, Action? onLeft = null)
    {
        var tooltip = button.Object.Get<TextTooltip>() ?? button.Object.Add<TextTooltip>();
        tooltip.Text = Texts.Get("Collection_ClaimRefused");
        if (!tooltip.IsOpen)
            tooltip.ToggleTooltip();

        leaveButton ??= Kit.CloseButton(this, 92).At(964, 24);
        leaveButton.Object.SetActive(true);
        leaveButton.Clicked = () =>
        {
            onLeft?.Invoke();
            Object.SetActive(false);
            if (actionId is not null)
                CollectionUIManager.Instance?.Release(actionId);
        };
    }

    /// <summary>Adds a dark backdrop that catches touches, and the body above it.</summary>
    protected Picture AddBackdrop(float strength = 0.92f)
    {
        popUpCanvasGroup = Kit.Fade(this, CloseSeconds, inSeconds: 0);
        var backdrop = Picture.Add(Object, new DimmingArt(strength), "Backdrop");
        popUpBackground = Object.AddLayer("Body");
        return backdrop;
    }

    protected void PlayOpenAnimation()
    {
        openSequence?.Kill();
        popUpCanvasGroup.Alpha = 0;
        popUpBackground.SetScale(StartScale);
        openSequence = new TweenRow(this)
            .Join(popUpCanvasGroup.FadeTo(1, FadeSeconds).With(Ease.OutQuad))
            .Join(popUpBackground.ScaleTo(1, OpeningSeconds).With(Ease.OutBack))
            .Unscaled()
            .UntilHidden();
    }
}
