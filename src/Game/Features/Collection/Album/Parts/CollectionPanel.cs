using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Base of the collection's popups: they show at once through the popup queue, and start only once per showing.</summary>
public abstract class CollectionPanel : QueuedPanel
{
    protected const float DarkAlpha = 252 / 255f;

    const float FadeSeconds = 0.2f;
    const float StartScale = 0.85f;

    Tween? openSequence;

    public override bool IsFullScreen => true;

    public virtual void RequestShowOffer() => UIShowController.Instance?.AddOffer(this, Priority, showNow: true);

    /// <summary>The queue calls this again when a popup on top of this one closes.</summary>
    public override void ShowOffer()
    {
        if (Object.ActiveSelf)
            return;

        ChangeActivation(true);
        OnShown();
        OnShowAction?.Invoke();
    }

    /// <summary>Fills the panel and starts its animation.</summary>
    protected abstract void OnShown();

    /// <summary>Adds a dark backdrop that catches touches, and the body above it.</summary>
    protected Picture AddBackdrop(float strength = 0.92f)
    {
        popUpCanvasGroup = Object.Add<Group>();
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
