using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Gives each level the backdrop of its theme, also beside the page in a wide window.</summary>
public sealed class ThemeManager : Component
{
    Theme? theme;
    BackdropArt? beside;

    public static ThemeManager? Instance => The<ThemeManager>();

    /// <summary>Covers the page behind the board.</summary>
    public Picture? Backdrop { get; set; }

    /// <summary>The same picture as long as nothing changes, for it is asked in every frame.</summary>
    public static Art BackdropBeside(SKSize size)
    {
        if (Instance is not { theme: { } theme } themes)
            return new BackdropArt(size.Width, size.Height);

        return themes.beside is { } known && known.Size == size ? known : themes.beside = theme.Backdrop(size);
    }

    /// <param name="themeNumber">From 1 on.</param>
    public void ChangeTheme(int themeNumber)
    {
        theme = Assets.Find<ThemeList>("themes")?.Themes.ElementAtOrDefault(themeNumber - 1) ?? new Theme();
        beside = null;
        Backdrop?.Art = theme.Backdrop(new SKSize(Screen.Width, Screen.Height));
    }
}
