namespace Quenmarsh.Vellacor.Endless;

/// <summary>Chooses the theme of each table and shows its backdrop.</summary>
public sealed class ThemeManager : Component
{
    public static ThemeManager? Instance => The<ThemeManager>();

    public Picture? Backdrop { get; set; }

    static List<Theme> Themes => Assets.Find<ThemeList>("themes")?.Themes ?? [];

    /// <summary>The tables take the themes in turn, counted from the level's theme value.</summary>
    public static int NumberFor(LevelValuesVirtual level) =>
        (int)((Math.Max(1L, level.LevelThemeValue) + Math.Max(1, level.CurrentTableIndex) - 2) % Math.Max(1, Themes.Count)) + 1;

    /// <param name="themeNumber">Starts at 1.</param>
    public static Theme Find(int themeNumber) => Themes.ElementAtOrDefault(themeNumber - 1) ?? new Theme();

    public void ChangeTheme(int themeNumber, float fadeSeconds = 0)
    {
        if (Backdrop is null)
            return;

        if (fadeSeconds > 0 && Backdrop.Art is { } previous)
        {
            var fading = Kit.Picture(Backdrop, previous);
            fading.FadeTo(0, fadeSeconds).OnKill(() => fading.Object.Destroy());
        }

        var look = Find(themeNumber).ToLook();
        Backdrop.Art = new BackdropArt(Screen.Width, Screen.Height)
        {
            Colors = (look.Backdrop.Top, look.Backdrop.Middle, look.Backdrop.Bottom),
            Motif = look.Motif,
        };
        TheCreated<TopShadowUIPanel>()?.Execute();
    }
}
