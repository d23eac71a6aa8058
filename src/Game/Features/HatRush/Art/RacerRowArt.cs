using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The still parts of a row of the standings: its plate, the disc behind the rank and the hat counter.</summary>
/// <param name="Medal">The rank for the first three, which get a tint and a medal; otherwise 0.</param>
public sealed record RacerRowArt(bool IsPlayer, int Medal) : Art
{
    public const float Width = 952;
    public const float Height = 108;
    public const float RankX = 64;

    const float PlayerOverhang = 16;

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(PlayerOverhang + 24, below: 8);

    public override void Paint(SKCanvas canvas)
    {
        PaintPlate(canvas);
        if (Medal > 0)
            canvas.DrawCentred(new MedalArt(Medal, 78), RankX, Height / 2 - 2);
        else
            canvas.Fill(Shape.Disc(RankX, Height / 2, 33), IsPlayer ? Palette.DeepGold : Palette.Track.Fade(0.6f));

        var pill = IsPlayer ? SKColor.Parse("#B8640E") : Palette.EventPill;
        canvas.Fill(Shape.Pill(754, Height / 2 - 32, 176, 64), Brush.Down(pill.Dark(0.25f), pill, pill.Light(0.08f)));
        canvas.Fill(Shape.Disc(762, Height / 2, 43), IsPlayer ? SKColors.White : Palette.LightCream);
        canvas.DrawCentred(HatArt.Token(76), 762, Height / 2);
    }

    void PaintPlate(SKCanvas canvas)
    {
        if (IsPlayer)
        {
            canvas.Draw(new RowArt(Width + 2 * PlayerOverhang, Height, Mine: true), -PlayerOverhang, 0);
            canvas.Outline(Shape.Box(-PlayerOverhang - 2, -2, Width + 2 * PlayerOverhang + 4, Height + 7, 36), 6, Palette.Orange);
            return;
        }

        canvas.Draw(new RowArt(Width, Height), 0, 0);
        if (Medal == 0)
            return;

        var tint = Medal switch { 1 => TileArt.Lilac, 2 => TileArt.Rose, _ => TileArt.Sky };
        canvas.Fill(Shape.Box(4, 4, Width - 8, Height - 6, 30), Brush.Down(tint.Light(0.5f), tint));
    }
}
