using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The ground of the small track beside a home button, with its chequered goal.</summary>
public sealed record RaceMiniBarArt(SKColor Color) : Art
{
    public const float Width = 390;

    const float Goal = 44;

    public override SKSize Size => new(Width, 96);

    public override SKRect Bounds => Grown(16, below: 8);

    public override void Paint(SKCanvas canvas)
    {
        var bar = Shape.Box(-60, 0, Width + 60, 96, 40);
        canvas.Shadow(bar, 8, 8, 0.4f);
        canvas.Fill(bar.Inset(-5), SKColors.White);
        canvas.Fill(bar, Brush.Down(Color.Dark(0.35f), Color));
        using (canvas.Within(bar))
            canvas.PaintChequers(Width - Goal, 0, Goal, 96, 16);

        canvas.Line(16, 74, Width - Goal - 12, 74, 8, SKColors.White.Fade(0.45f));
    }
}

/// <summary>A racer on the small track; the player stands on gold.</summary>
public sealed record MiniRacerArt(string Animal, bool IsPlayer) : Art
{
    public override SKSize Size => new(76, 76);

    public override SKRect Bounds => Grown(4);

    public override void Paint(SKCanvas canvas)
    {
        if (IsPlayer)
            canvas.Fill(Shape.Disc(38, 38, 37), Palette.Gold);

        canvas.DrawCentred(new IconArt(Animal, IsPlayer ? 66 : 54), 38, 38);
    }
}
