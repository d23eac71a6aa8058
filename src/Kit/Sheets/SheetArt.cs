namespace UiKit;

/// <summary>The cream sheet in a maple frame, the body of every popup. Its lip reaches 16 below its height.</summary>
public sealed record SheetArt(float Width, float Height) : Art
{
    const float Radius = 60;
    const float Frame = 18;

    /// <summary>A sliced version that is cached once and drawn at any size.</summary>
    public static readonly SheetArt OfAnySize = new(320, 760);

    public override SKSize Size => new(Width, Height);

    /// <summary>Other sizes aren't sliced, so that the window can upload them in strips.</summary>
    public override SKRect Middle => this == OfAnySize ? SKRect.Inflate(base.Middle, 1 - Width / 2, -Height / 4) : base.Middle;

    public override SKRect Bounds => Grown(64, below: 36);

    public override void Paint(SKCanvas canvas)
    {
        MapleWood.Paint(canvas, Width, Height, Radius, grained: false);
        var sheet = Shape.Box(Frame, Frame, Width - 2 * Frame, Height - 2 * Frame, Radius - 16);
        canvas.Fill(Shape.Box(15, 14, Width - 30, Height - 30, Radius - 14), Palette.DeepMapleLip.Fade(0.35f));
        canvas.Fill(sheet, Brush.Down(Palette.LightCream, Palette.Cream, Palette.DeepCream));
        canvas.InnerShadow(sheet, 5, 6, SKColor.Parse("#B98450").Fade(0.35f));
    }
}
