namespace UiKit;

/// <summary>A full-screen page with a header and a scrolling list.</summary>
public sealed partial class FullPage : Component
{
    const float SlideSeconds = 0.28f;

    Tween? slide;

    /// <param name="from">The side it enters from: (1, 0) is the right.</param>
    public Tween SlideIn(Vector2? from = null)
    {
        Screen.ShowWhenPainted(Object);
        return Slide(from ?? Vector2.UnitX, Vector2.Zero, Ease.OutCubic);
    }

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
