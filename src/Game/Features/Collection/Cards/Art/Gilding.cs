/*
 * Holds the metal colours and gradients in one place, so that the art which shares them, such as a
 * card's face and back, matches.
 */
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>The metals of cards, coins and badges.</summary>
public static class Gilding
{
    public static readonly SKColor Bronze = SKColor.Parse("#9A5508");
    public static readonly SKColor Steel = SKColor.Parse("#8C93B8");
    public static readonly SKColor Ruby = SKColor.Parse("#D8304A");

    /// <summary>
    /// The stops run from top to bottom; the lighter one at 0.75, below a darker one, makes the
    /// glint of metal.
    /// </summary>
    public static readonly Brush Gilt = Brush.Down(
        (SKColor.Parse("#FFF6C2"), 0), (Palette.Gold, 0.3f), (SKColor.Parse("#F0A018"), 0.55f), (SKColor.Parse("#FFE070"), 0.75f), (Palette.DeepGold, 1));

    public static readonly Brush Silver = Brush.Down(
        (SKColors.White, 0), (SKColor.Parse("#E9EFF8"), 0.5f), (SKColors.White, 0.72f), (SKColor.Parse("#CBD6E8"), 1));
}
