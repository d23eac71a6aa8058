using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>Base of the close-ups: a card or coin flies from its place on the page to the middle of the screen, and back.</summary>
public abstract class CloseUpCanvas : CollectionPanel, IBackPressed
{
    const float FlightSeconds = 0.35f;
    const float FooterDelaySeconds = 0.15f;
    const float FooterSeconds = 0.25f;
    const float FooterDrop = 1250;
    const float SubjectY = 760;

    Picture backdrop = null!;
    SceneObject subject = null!;
    SceneObject footer = null!;
    Label lockedText = null!;
    Tween? animationSequence;
    bool isClosing;

    public override bool IsFullScreen => false;

    public bool ShowsLockedText => lockedText.Object.ActiveSelf;

    protected Vector3 StartPosition { get; set; }

    /// <summary>The size on the page as a share of the size of the close-up.</summary>
    protected abstract float PageScale { get; }

    /// <summary>A close-up belongs to the page below it, so it doesn't go through the popup queue.</summary>
    public override void RequestShowOffer() => ShowOffer();

    public override void OnClickCloseButton()
    {
        if (isClosing)
            return;

        (isClosing, popUpCanvasGroup.Interactable) = (true, false);
        MarkAsSeen();
        animationSequence?.Kill();
        animationSequence = new TweenRow(this)
            .Join(backdrop.FadeTo(0, FlightSeconds))
            .Join(footer.SlideYTo(-FooterDrop, FlightSeconds / 2).With(Ease.InQuad))
            .Join(subject.MoveTo(StartPosition, FlightSeconds).With(Ease.InBack))
            .Join(subject.ScaleTo(PageScale, FlightSeconds).With(Ease.InBack))
            .OnComplete(() => Object.SetActive(false));
    }

    public bool BackPressed()
    {
        OnClickCloseButton();
        return true;
    }

    protected abstract void AddSubject(SceneObject parent);

    /// <returns>The text that says how to get the subject, or null if the player has it.</returns>
    protected abstract Phrase? ShowSubject();

    protected abstract void MarkAsSeen();

    protected override void BuildLook()
    {
        backdrop = AddBackdrop();
        backdrop.Object.Add<Button>().Clicked = OnClickCloseButton;
        subject = popUpBackground.AddChild("Subject");
        AddSubject(subject);
        footer = popUpBackground.AddLayer("Footer");
        lockedText = Kit.Sentence(footer, size: 46, color: SKColors.White).At(540, 1400, 860);
        AlbumKit.MainButton(footer, Texts.Get("Collection_Continue"), OnClickCloseButton).CentredAt(540, 1640);
    }

    protected override void OnShown()
    {
        (isClosing, popUpCanvasGroup.Interactable) = (false, true);
        var locked = ShowSubject();
        lockedText.Object.SetActive(locked is not null);
        lockedText.Text = locked ?? default;

        animationSequence?.Kill();
        backdrop.Color = backdrop.Color.WithAlpha(0);
        subject.Transform.Position = StartPosition;
        subject.SetScale(PageScale);
        footer.Transform.AnchoredPosition = new Vector2(0, -FooterDrop);
        animationSequence = new TweenRow(this)
            .Join(backdrop.FadeTo(DarkAlpha, FlightSeconds))
            .Join(subject.SlideTo(new Vector2(0, Screen.Height / 2 - SubjectY), FlightSeconds).With(Ease.OutBack))
            .Join(subject.ScaleTo(1, FlightSeconds).With(Ease.OutBack))
            .Insert(FooterDelaySeconds, footer.SlideYTo(0, FooterSeconds).With(Ease.OutBack));
    }
}
