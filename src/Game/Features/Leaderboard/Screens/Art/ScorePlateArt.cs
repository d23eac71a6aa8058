/*
 * Paints a rounded plate in three layers: a white copy 3 lower that shows as a light rim, the
 * coloured fill over it, and an inner shadow that makes it look sunken. Bounds grows by the same 3
 * below to hold the rim.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>The hollow behind a row's score: purple, or orange on the player's row.</summary>
public sealed record ScorePlateArt(bool IsLocal) : Art
{
    public override SKSize Size => new(146, 92);

    public override SKRect Bounds => Grown(0, below: 3);

    public override void Paint(SKCanvas canvas)
    {
        var hollow = Shape.Box(0, 0, Size.Width, Size.Height, 26);
        canvas.Fill(hollow.Lower(3), SKColors.White.Fade(0.8f));
        canvas.Fill(hollow, IsLocal ? Brush.Down(SKColor.Parse("#E27D10"), Palette.Orange) : Brush.Down(SKColor.Parse("#6A45B8"), SKColor.Parse("#8A62D6")));
        canvas.InnerShadow(hollow, 4, 4, Palette.Shadow.Fade(0.35f));
    }
}
