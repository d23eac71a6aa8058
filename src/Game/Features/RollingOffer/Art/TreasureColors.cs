using SkiaSharp;

namespace Quenmarsh.RollingOffer;

/// <summary>The colours of one scene. Each layout has two: players with the high chain see the second.</summary>
/// <param name="Ground">The water or the cave.</param>
/// <param name="Creature">The octopus or the dragon.</param>
/// <param name="Trim">Its hat or its wings.</param>
/// <param name="FreeCard">A locked free step.</param>
/// <param name="PaidCard">A locked paid step.</param>
/// <param name="Ink">The creature's outline.</param>
/// <param name="Title">The title's outline.</param>
public sealed record TreasureColors(
    GroundColors Ground, SKColor Light, SKColor Creature, SKColor Trim, SKColor FreeCard, SKColor PaidCard, SKColor Ink, SKColor Title)
{
    const float ThemeStrength = 0.45f;

    static readonly SKColor violet = SKColor.Parse("#7C50DC");

    /// <summary>What a served theme number mixes into the ground. Numbers without an entry leave it as it is.</summary>
    static readonly SKColor?[] themes = [null, SKColor.Parse("#1B2470")];

    public static TreasureColors Sea { get; } = new(
        GroundColors.Of("#6FF0EC", "#22B4E6", "#1C74CC", "#1A3C96", "#132A6E"), SKColor.Parse("#D8FFF4"),
        SKColor.Parse("#FF6A94"), SKColor.Parse("#4A58C8"), SKColor.Parse("#2C7FD6"), violet, SKColor.Parse("#6E1548"), SKColor.Parse("#14306E"));

    /// <summary>The sea at sunset, with a golden octopus.</summary>
    public static TreasureColors HighSea { get; } = new(
        GroundColors.Of("#FFD58A", "#F08AB4", "#A04CC8", "#56259A", "#2C1466"), SKColor.Parse("#FFF3C8"),
        SKColor.Parse("#FFB02E"), SKColor.Parse("#C8324E"), SKColor.Parse("#8A4CD0"), SKColor.Parse("#D23C78"), SKColor.Parse("#7A3410"),
        SKColor.Parse("#4A1A70"));

    public static TreasureColors Cave { get; } = new(
        GroundColors.Of("#1E8C7A", "#14705E", "#0E5E5C", "#0E4E58", "#0B3A44"), SKColor.Parse("#4CB878"),
        SKColor.Parse("#F4503F"), SKColor.Parse("#FFB04A"), SKColor.Parse("#1F9A78"), violet, SKColor.Parse("#5A1030"), SKColor.Parse("#5A1030"));

    /// <summary>A cave of amethyst, with a green dragon.</summary>
    public static TreasureColors HighCave { get; } = new(
        GroundColors.Of("#8A4CC4", "#6A34A4", "#522C8E", "#3E2178", "#28145A"), SKColor.Parse("#C06AD8"),
        SKColor.Parse("#2FB07E"), SKColor.Parse("#FFD84A"), SKColor.Parse("#7440B8"), SKColor.Parse("#D23C78"), SKColor.Parse("#123E3C"),
        SKColor.Parse("#3C1466"));

    public static TreasureColors Of(RollingOfferGameConfig config)
    {
        var colors = (config.ActiveLayoutType, config.ActiveSegmentType) switch
        {
            (RollingOfferLayoutType.RowThree, RollingOfferSegmentType.Low) => Sea,
            (RollingOfferLayoutType.RowThree, _) => HighSea,
            (_, RollingOfferSegmentType.Low) => Cave,
            _ => HighCave,
        };
        return themes.ElementAtOrDefault(config.VisualThemeId) is { } theme
            ? colors with { Ground = colors.Ground.Mix(theme, ThemeStrength), Light = colors.Light.Mix(theme, ThemeStrength) }
            : colors;
    }
}

/// <summary>From the top of the screen to its foot.</summary>
public readonly record struct GroundColors(SKColor Top, SKColor Upper, SKColor Middle, SKColor Lower, SKColor Foot)
{
    public static GroundColors Of(string top, string upper, string middle, string lower, string foot) =>
        new(SKColor.Parse(top), SKColor.Parse(upper), SKColor.Parse(middle), SKColor.Parse(lower), SKColor.Parse(foot));

    public GroundColors Mix(SKColor color, float share) =>
        new(Top.Mix(color, share), Upper.Mix(color, share), Middle.Mix(color, share), Lower.Mix(color, share), Foot.Mix(color, share));
}
