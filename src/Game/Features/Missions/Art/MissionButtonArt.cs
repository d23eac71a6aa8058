using SkiaSharp;

namespace MissionCenter.Controllers;

/// <summary>The face of a mission event's home button: a ring that fills with the player's progress, around the target or the magnifier.</summary>
/// <param name="Steps">The filled part of the ring, in steps of <see cref="RingSteps"/>.</param>
/// <param name="Arrows">Center only: one for each finished stage.</param>
public sealed record MissionButtonArt(MissionVariant Variant, float Side, int Steps, int Arrows, bool IsGrey) : Art
{
    public const int RingSteps = 40;

    const float DrawnSide = 140;
    const float RingRadius = 59;

    static readonly (int X, int Y, int Turn, SKColor Feather)[] arrows =
        [(-6, -2, 52, Palette.Blue), (8, 8, 122, Palette.Pink), (-22, 14, -4, Palette.Green), (4, -4, 176, Palette.Gold)];

    public override SKSize Size => new(Side, Side);

    public override SKRect Bounds => Grown(0.25f * Side);

    SKColor Theme => IsGrey ? Palette.Disabled : MissionLook.ColorOf(Variant);

    SKColor Night => IsGrey ? Palette.DisabledLip : MissionLook.NightOf(Variant);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Side / 2, Side / 2, Side / DrawnSide);
        canvas.Fill(Shape.Disc(0, 0, 69), Brush.Down(Night.Light(0.12f), Night));
        canvas.Fill(Shape.Disc(0, 0, 50), Brush.Down(Theme.Light(0.12f), Theme.Dark(0.12f)));
        if (!IsGrey)
            PaintRing(canvas);

        if (Variant == MissionVariant.Pursuit)
            canvas.DrawCentred(new IconArt(Icon.Magnifier, 92) { IsGrey = IsGrey }, 4, 4);
        else
            PaintTarget(canvas);
    }

    void PaintRing(SKCanvas canvas)
    {
        // A short stretch is always filled.
        var sweep = Math.Max(20, 360f * Steps / RingSteps);
        using var arc = new SKPathBuilder();
        arc.AddArc(new SKRect(-RingRadius, -RingRadius, RingRadius, RingRadius), -90, Math.Min(sweep, 359.9f));
        using var path = arc.Detach();
        canvas.Outline(path, 12, Brush.Down(Palette.Glow, Palette.Gold));
    }

    void PaintTarget(SKCanvas canvas)
    {
        foreach (var (index, radius) in ((int[])[44, 34, 24, 13]).Index())
        {
            var color = index % 2 == 0 ? Palette.Cream : IsGrey ? Palette.DisabledLip : Palette.Red;
            canvas.Fill(Shape.Disc(0, 0, radius), Brush.Down(color.Light(0.2f), color.Dark(0.08f)));
        }

        foreach (var (x, y, turn, color) in arrows.Take(Arrows))
        {
            using var spot = canvas.Moved(x, y, 0.44f, turn);
            ArrowArt.PaintAtTip(canvas, color);
        }
    }
}
