namespace UiKit;

/// <summary>A page that covers the whole screen: a maple head with its title, and a list below that scrolls.</summary>
public sealed partial class FullPage : Component
{
    const float SlideSeconds = 0.28f;

    Tween? slide;

    /// <summary>Slides in from the side, or up from below.</summary>
    /// <param name="from">The way it comes: (1, 0) from the right.</param>
    public Tween SlideIn(Vector2? from = null) => Slide(from ?? Vector2.UnitX, Vector2.Zero, Ease.OutCubic);

    /// <summary>Slides away. Whoever hides the page does it when this has ended.</summary>
    public Tween SlideOut(Vector2? to = null) => Slide(Vector2.Zero, to ?? Vector2.UnitX, Ease.InCubic);

    protected override void WhenInactive()
    {
        slide?.Kill(complete: true);
        group.Shift = Vector2.Zero;
    }

    Tween Slide(Vector2 from, Vector2 to, Ease ease)
    {
        slide?.Kill();
        group.Shift = from * Screen.Size;
        return slide = Tweens.Value(this, 0, 1, SlideSeconds, share => group.Shift = Vector2.Lerp(from, to, share) * Screen.Size)
            .With(ease)
            .UntilTap();
    }
}
