using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>The lit ground under the podium. It isn't part of the <see cref="ArenaArt"/>, which goes on beside the screen without a podium.</summary>
public sealed record ArenaStageArt : Art
{
    /// <summary>Where it lies in the arena.</summary>
    public static readonly SKRect Place = SKRect.Create(20, 820, 1040, 140);

    public override SKSize Size => Place.Size;

    public override void Paint(SKCanvas canvas)
    {
        var pink = SKColor.Parse("#F58AD8");
        canvas.Fill(Shape.Oval(Size.Width / 2, Size.Height / 2, Size.Width / 2, Size.Height / 2), Brush.Outwards((pink.Fade(0.8f), 0.7f), (pink.Fade(0), 1)));
    }
}
