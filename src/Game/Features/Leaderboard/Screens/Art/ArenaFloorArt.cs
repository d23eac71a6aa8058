using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>Continues the <see cref="ArenaArt"/>'s floor to the bottom of the screen.</summary>
public sealed record ArenaFloorArt : Art
{
    /// <summary>It starts under the arena, so that no gap opens between them.</summary>
    public const float Top = ArenaArt.Height - 10;

    public static readonly SKColor Color = SKColor.Parse("#3F2A86");

    public override SKSize Size => new(Screen.Width, Screen.Height - Top);

    public override float Detail => 0.125f;

    public override void Paint(SKCanvas canvas) => canvas.Clear(Color);
}
