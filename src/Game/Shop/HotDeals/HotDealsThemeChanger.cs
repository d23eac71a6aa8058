using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Applies the configured theme to a hot deal's popup.</summary>
public sealed class HotDealsThemeChanger : ThemeChangerBase<HotDealsThemeProfile>
{
    static readonly (string?, HotDealsThemeProfile?)[] themes =
    [
        ("halloween", new(new SunburstArt(OfferPack.Width, OfferPack.Height, SKColor.Parse("#4B2A7B")), Palette.Orange)),
    ];

    Picture? background;
    TitleRibbon? title;
    HotDealsThemeProfile? defaultProfile;

    protected override HotDealsThemeProfile? ThemeProfile => defaultProfile;

    protected override IReadOnlyList<(string? ThemeId, HotDealsThemeProfile? Profile)> ThemeProfiles => themes;

    public void SetUp(Picture hero, TitleRibbon ribbon, HotDealsThemeProfile profile) => (background, title, defaultProfile) = (hero, ribbon, profile);

    protected override void ApplyThemeVisuals(HotDealsThemeProfile profile)
    {
        background?.Art = profile.Background;
        title?.RibbonColor = profile.Title;
    }
}

/// <summary>What a theme changes on a hot deal's popup.</summary>
/// <param name="Title">The colour of the title ribbon.</param>
public sealed record HotDealsThemeProfile(Art Background, SKColor Title);
