using SkiaSharp;

namespace Quenmarsh.RollingOffer;

/// <summary>The colours of one scene. Each layout has two: players with the high chain see the second.</summary>
/// <param name="Ground">The sea or the cave, from top to bottom.</param>
/// <param name="Creature">The octopus or the dragon.</param>
/// <param name="Trim">Its hat or its wings.</param>
/// <param name="FreeCard">A locked free step.</param>
/// <param name="PaidCard">A locked paid step.</param>
/// <param name="Ink">Outlines of the creature and of the title.</param>
public sealed record TreasureColors(
    SKColor[] Ground, SKColor Light, SKColor Creature, SKColor Trim, SKColor FreeCard, SKColor PaidCard, SKColor Ink, SKColor Title)
{
    static readonly SKColor violet = SKColor.Parse("#7C50DC");

    public static TreasureColors Sea { get; } = new(
        Colors("#6FF0EC", "#22B4E6", "#1C74CC", "#1A3C96", "#132A6E"), SKColor.Parse("#D8FFF4"),
        SKColor.Parse("#FF6A94"), SKColor.Parse("#4A58C8"), SKColor.Parse("#2C7FD6"), violet, SKColor.Parse("#6E1548"), SKColor.Parse("#14306E"));

    /// <summary>The sea at sunset, with a golden octopus.</summary>
    public static TreasureColors HighSea { get; } = new(
        Colors("#FFD58A", "#F08AB4", "#A04CC8", "#56259A", "#2C1466"), SKColor.Parse("#FFF3C8"),
        SKColor.Parse("#FFB02E"), SKColor.Parse("#C8324E"), SKColor.Parse("#8A4CD0"), SKColor.Parse("#D23C78"), SKColor.Parse("#7A3410"),
        SKColor.Parse("#4A1A70"));

    public static TreasureColors Cave { get; } = new(
        Colors("#1E8C7A", "#14705E", "#0E4E58", "#0B3A44"), SKColor.Parse("#4CB878"),
        SKColor.Parse("#F4503F"), SKColor.Parse("#FFB04A"), SKColor.Parse("#1F9A78"), violet, SKColor.Parse("#5A1030"), SKColor.Parse("#5A1030"));

    /// <summary>A cave of amethyst, with a green dragon.</summary>
    public static TreasureColors HighCave { get; } = new(
        Colors("#8A4CC4", "#6A34A4", "#3E2178", "#28145A"), SKColor.Parse("#C06AD8"),
        SKColor.Parse("#2FB07E"), SKColor.Parse("#FFD84A"), SKColor.Parse("#7440B8"), SKColor.Parse("#D23C78"), SKColor.Parse("#123E3C"),
        SKColor.Parse("#3C1466"));

    public static TreasureColors Of(RollingOfferLayoutType layout, RollingOfferSegmentType segment) => (layout, segment) switch
    {
        (RollingOfferLayoutType.RowThree, RollingOfferSegmentType.Low) => Sea,
        (RollingOfferLayoutType.RowThree, _) => HighSea,
        (_, RollingOfferSegmentType.Low) => Cave,
        _ => HighCave,
    };

    static SKColor[] Colors(params string[] colors) => Array.ConvertAll(colors, SKColor.Parse);
}
