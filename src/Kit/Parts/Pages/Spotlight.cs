namespace UiKit;

/// <summary>Dims and blocks the screen except for one area. The highlight slides when the area changes.</summary>
public sealed partial class Spotlight : Visual, IBackPressed
{
    const float Darkness = 0.62f;
    const float Radius = 44;
    const float GlideSeconds = 0.3f;
    const float FadeSeconds = 0.18f;

    static readonly OuterDimming outerDimming = new(new SKSize(Screen.Width, Screen.Height));

    /// <summary>The highlight keeps its round corners beside the screen's edge, which a wide window shows.</summary>
    static readonly SKRect visible = new(4, 4, Screen.Width - 4, Screen.Height - 4);

    Tween? glide;
    SKRect light;
    Func<SKRect>? place;
    SKRect opened;

    /// <summary>Further capsule-shaped areas that aren't dimmed but take no touches. On the screen, y up.</summary>
    public IReadOnlyList<SKRect> AlsoLit { get; set; } = [];

    /// <summary>Stays on a control that moves, for example with its page.</summary>
    public void ShowAt(IPlaced control, float margin)
    {
        SKRect Place() => SKRect.Inflate(control.ScreenArea(), margin, margin);

        ShowAt(Place());
        place = Place;
    }

    /// <param name="area">In screen units, y up. It takes input at once, before the highlight arrives.</param>
    public void ShowAt(SKRect area)
    {
        place = null;
        glide?.Kill();
        Open(area);
        if (Object.ActiveSelf)
        {
            var from = light;
            glide = Tweens.Value(this, 0, 1, GlideSeconds, share => SetHighlight(Between(from, area, share)));
            return;
        }

        SetHighlight(area);
        Object.SetActive(true);
        group.Alpha = 0;
        group.FadeTo(1, FadeSeconds);
    }

    public void Hide() => Object.SetActive(false);

    /// <summary>Only the lit control reacts.</summary>
    public bool BackPressed() => true;

    protected override void EachFrame()
    {
        if (place?.Invoke() is not { } area || area == opened)
            return;

        glide?.Kill();
        Open(area);
        SetHighlight(area);
    }

    protected override IExtendsPastScreen? ScreenSurround => outerDimming;

    protected override void Draw(Pen pen)
    {
        var size = pen.Size;
        var window = Shape.Box(light.Left, size.Height - light.Bottom, light.Width, light.Height, Radius);
        var alpha = pen.Color.Alpha / 255f;
        pen.Canvas.Save();
        using var hole = new SKRoundRect(window.Rect, Radius);
        pen.Canvas.ClipRoundRect(hole, SKClipOperation.Difference, antialias: true);
        foreach (var area in AlsoLit)
        {
            using var capsule = new SKRoundRect(SKRect.Create(area.Left, size.Height - area.Bottom, area.Width, area.Height), area.Width / 2);
            pen.Canvas.ClipRoundRect(capsule, SKClipOperation.Difference, antialias: true);
        }

        pen.Canvas.Fill(Shape.Box(0, 0, size.Width, size.Height), Palette.Dimming.Fade(Darkness * alpha));
        pen.Canvas.Restore();
        pen.Canvas.Outline(window, 6, Palette.Glow.Fade(0.9f * alpha));
    }

    static SKRect Between(SKRect from, SKRect to, float share) => new(
        float.Lerp(from.Left, to.Left, share), float.Lerp(from.Top, to.Top, share),
        float.Lerp(from.Right, to.Right, share), float.Lerp(from.Bottom, to.Bottom, share));

    static void Place(SceneObject at, float left, float low, float right, float high)
    {
        at.Transform.Size = new Vector2(right - left, high - low);
        at.Transform.AnchoredPosition = new Vector2(left, low);
    }

    void SetHighlight(SKRect area)
    {
        light = SKRect.Intersect(area, visible);
        Redraw();
    }

    void Open(SKRect area)
    {
        opened = area;
        Place(Opening, area.Left, area.Top, area.Right, area.Bottom);
        Place(walls[0], 0, 0, area.Left, Screen.Height);
        Place(walls[1], area.Right, 0, Screen.Width, Screen.Height);
        Place(walls[2], area.Left, 0, area.Right, area.Top);
        Place(walls[3], area.Left, area.Bottom, area.Right, Screen.Height);
    }

    /// <summary>The dimming outside the 9:16 screen.</summary>
    sealed record OuterDimming(SKSize Area) : Art, IExtendsPastScreen
    {
        public override SKSize Size => Area;

        public override float Detail => 0.125f;

        public Art Around(SKSize window) => this with { Area = window };

        public override void Paint(SKCanvas canvas) => canvas.Fill(Shape.Box(0, 0, Area.Width, Area.Height), Palette.Dimming.Fade(Darkness));
    }
}
