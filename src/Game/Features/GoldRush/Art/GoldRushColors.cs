using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The colours of the gold mine.</summary>
static class GoldRushColors
{
    public static readonly SKColor Earth = SKColor.Parse("#8A4420");
    public static readonly SKColor Rock = SKColor.Parse("#4B2B72");
    public static readonly SKColor Night = SKColor.Parse("#24123F");
    public static readonly SKColor Timber = SKColor.Parse("#C07A3E");
    public static readonly SKColor Sandstone = SKColor.Parse("#FFC66A");

    /// <summary>The upper end of golden letters.</summary>
    public static readonly SKColor Lettering = SKColor.Parse("#FFF9C4");

    /// <summary>The carts of each tier, by <see cref="DrillOfferTier"/>.</summary>
    static readonly SKColor[] metals =
        [SKColor.Parse("#B5713E"), SKColor.Parse("#4F74B8"), SKColor.Parse("#1F9A78"), SKColor.Parse("#9A4BE8"), SKColor.Parse("#E5383E")];

    public static SKColor MetalOf(DrillOfferTier tier) => metals[(int)tier];

    /// <summary>The rock walls around the gold.</summary>
    public static Brush Walls => Brush.Down(SKColor.Parse("#7A4FB4"), SKColor.Parse("#5A3590"), SKColor.Parse("#42246E"));

    /// <summary>A round body, lit from the upper left.</summary>
    public static Brush Round(SKColor color) =>
        Brush.Across((color.Dark(0.16f), 0), (color.Light(0.3f), 0.3f), (color, 0.62f), (color.Dark(0.34f), 1));
}
