using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The still parts of a row of the standings: its plate, the disc behind the rank and the counter with its token.</summary>
/// <param name="Medal">The rank for the first three, which get a medal; otherwise 0.</param>
/// <param name="Tint">The colour of a row with a medal.</param>
public sealed record RacerRowArt(float Width, bool IsPlayer, int Medal, SKColor Tint, Art Token, bool HasTokenDisc) : Art
{
    public const float FullWidth = 952;
    public const float Height = 108;
    public const float RankX = 64;

    /// <summary>The distance of the score's middle from the right edge.</summary>
    public const float ScoreInset = 88;

    const float TokenInset = 190;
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
        canvas.Fill(Shape.Pill(Width - 198, Height / 2 - 32, 176, 64), Brush.Down(pill.Dark(0.25f), pill, pill.Light(0.08f)));
        if (HasTokenDisc)
            canvas.Fill(Shape.Disc(Width - TokenInset, Height / 2, 43), IsPlayer ? SKColors.White : Palette.LightCream);

        canvas.DrawCentred(Token, Width - TokenInset, Height / 2);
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
        if (Medal > 0)
            canvas.Fill(Shape.Box(4, 4, Width - 8, Height - 6, 30), Brush.Down(Tint.Light(0.5f), Tint));
    }
}
