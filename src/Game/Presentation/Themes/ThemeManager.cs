namespace Quenmarsh.Vellacor.Endless;

/// <summary>Gives each level the backdrop of its theme.</summary>
public sealed class ThemeManager : Component
{
    public static ThemeManager? Instance => The<ThemeManager>();

    public Picture? Backdrop { get; set; }

    /// <param name="themeNumber">Starts at 1.</param>
    public void ChangeTheme(int themeNumber)
    {
        var theme = Assets.Find<ThemeList>("themes")?.Themes.ElementAtOrDefault(themeNumber - 1) ?? new Theme();
        Backdrop?.Art = theme.Backdrop;
    }
}
