using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The ladder between two step plates, with one rung for each win. The lit form is laid over the dark one.</summary>
/// <param name="Wins">The wins from the lower plate to the upper.</param>
public sealed record RungsArt(int Wins, bool IsLit) : Art
{
    /// <summary>The length that a plate covers at either end.</summary>
    const float Covered = 56;

    const float Height = TowerStoreyArt.Height;
    const float Axis = 70;
    const float HalfTrack = 46;
    const int MaxRungs = 20;

    static readonly SKColor heat = SKColor.Parse("#FF5A1F");

    public override SKSize Size => new(2 * Axis, Height);

    /// <summary>The share of the height that is lit at a progress from 0 to 1; it ends just above a rung.</summary>
    public static float FillOf(float progress) => progress <= 0 ? 0 : (Covered + 6 + (Height - 2 * Covered) * progress) / Height;

    public override void Paint(SKCanvas canvas)
    {
        var (side, centre) = IsLit ? (heat, SKColor.Parse("#FFE04A")) : (Palette.DeepVelvet, Palette.LightVelvet);
        canvas.Fill(Shape.Box(Axis - HalfTrack, 0, 2 * HalfTrack, Height), Brush.Across((side, 0), (centre, 0.5f), (side, 1)));
        var rungs = Math.Min(Wins, MaxRungs);
        for (var rung = 1; rung < rungs; rung++)
        {
            var y = Height - Covered - (Height - 2 * Covered) * rung / rungs;
            canvas.Line(Axis - HalfTrack, y + 3, Axis + HalfTrack, y + 3, 10, IsLit ? SKColor.Parse("#D9580F") : Palette.DeepVelvet);
            canvas.Line(Axis - HalfTrack, y, Axis + HalfTrack, y, 7, IsLit ? SKColors.White : Palette.DeepMaple);
        }

        canvas.DrawMirrored(Axis, () =>
        {
            canvas.Line(52, 0, 52, Height, 24, Palette.OnMaple);
            canvas.Line(52, 0, 52, Height, 17, Palette.Maple);
            canvas.Line(50, 0, 50, Height, 5, Palette.LightCream);
        });
    }
}
