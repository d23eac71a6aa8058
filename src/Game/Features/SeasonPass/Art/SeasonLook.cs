using SkiaSharp;
using Ramp = UiKit.SceneryColors.Ramp;

namespace Quenmarsh.SeasonPass;

/// <summary>How the treasury looks in one season. Ramps run from top to bottom.</summary>
/// <param name="Wall">Around the arches.</param>
/// <param name="Stone">The rims of the arches.</param>
/// <param name="Sky">Behind the arches.</param>
/// <param name="Light">The rays behind the dragon.</param>
sealed record SeasonLook(Ramp Wall, SKColor Stone, Ramp Sky, SKColor Light)
{
    static readonly SeasonLook goldenPass = new(Of("#2A1468", "#5A2BB4", "#7A3AD0"), SKColor.Parse("#4A22A0"), Of("#B06AF8", "#FF9AD0", "#FFE3A0"), SKColor.Parse("#FFF0B0"))
    {
        Pillars = (5, 19), Left = Icon("gem", 84), Right = Icon("crown", 92),
    };

    static readonly SeasonLook winter = new(Of("#0F2A66", "#2563B8", "#4FA3DC"), SKColor.Parse("#2A6AB0"), Of("#2458B0", "#7CC8EE", "#F2FCFF"), SKColor.Parse("#E0F8FF"))
    {
        Pillars = (2, 14), Left = Card("evergreen-tree", 210), Right = Card("snowman-without-snow", 176), Scattered = Card("snowflake", 40),
    };

    static readonly SeasonLook spring = new(Of("#5A2A8C", "#A850B8", "#F08FC0"), SKColor.Parse("#9A3F9C"), Of("#5CC0F0", "#C4F0F4", "#FFF0F6"), SKColor.Parse("#FFF3F8"))
    {
        Pillars = (8, 12), Left = Card("tulip", 150), Right = Card("rabbit", 160), Scattered = Card("cherry-blossom", 44),
    };

    static readonly SeasonLook summer = new(Of("#0B4E8E", "#1389C0", "#3CC8D8"), SKColor.Parse("#0E74A4"), Of("#2F9CF0", "#8FE0F8", "#FFF4C0"), SKColor.Parse("#FFF6C0"))
    {
        Pillars = (6, 10), Left = Card("palm-tree", 220), Right = Card("umbrella-on-ground", 190), Scattered = Card("hibiscus", 46),
    };

    static readonly SeasonLook autumn = new(Of("#4A1A48", "#A03C34", "#E0762C"), SKColor.Parse("#8A3426"), Of("#7A5BB8", "#F5A070", "#FFE9B0"), SKColor.Parse("#FFE0A0"))
    {
        Pillars = (11, 6), Left = Icon("pumpkin", 150), Right = Card("hedgehog", 160), Scattered = Icon("maple-leaf", 46),
    };

    static readonly SeasonLook stars = new(Of("#0A0E3C", "#1E2A88", "#3A4CC8"), SKColor.Parse("#2A3AA8"), Of("#0B0A3A", "#3A2A8C", "#C070E0"), SKColor.Parse("#B8C8FF"))
    {
        Pillars = (9, 14), Left = Card("telescope", 170), Right = Card("crystal-ball", 150), Scattered = Card("glowing-star", 42),
    };

    static readonly SeasonLook royal = new(Of("#3E0A3C", "#8C1650", "#C8305C"), SKColor.Parse("#8E1848"), Of("#F07A7A", "#FFC08A", "#FFF0C0"), SKColor.Parse("#FFE9A8"))
    {
        Pillars = (3, 10), Left = Card("swan", 160), Right = Card("peacock", 180), Scattered = Card("rose", 44),
    };

    /// <summary>The values of the pillars' coins, in turn. Each fifth is golden.</summary>
    public required (int First, int Second) Pillars { get; init; }

    /// <summary>Stands on the gold at the left edge.</summary>
    public required IconArt Left { get; init; }

    /// <summary>Stands on the gold at the right edge.</summary>
    public required IconArt Right { get; init; }

    /// <summary>Lies about on the gold; null for nothing.</summary>
    public IconArt? Scattered { get; init; }

    public static SeasonLook Of(SeasonPassThemeType theme) => theme switch
    {
        SeasonPassThemeType.Winter => winter,
        SeasonPassThemeType.Spring => spring,
        SeasonPassThemeType.Summer => summer,
        SeasonPassThemeType.Autumn => autumn,
        SeasonPassThemeType.Special_1 => stars,
        SeasonPassThemeType.Special_2 => royal,
        _ => goldenPass,
    };

    static Ramp Of(string top, string middle, string bottom) => new(SKColor.Parse(top), SKColor.Parse(middle), SKColor.Parse(bottom));

    static IconArt Icon(string name, float length) => new(name, length);

    static IconArt Card(string name, float length) => new($"../cards/{name}", length);
}
