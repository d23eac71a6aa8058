namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The splash screen's picture, in the theme of the configuration. That one comes in later than the first picture, so the last
/// start's theme serves until then.
/// </summary>
public sealed partial class SplashSceneThemeChanger : ThemeChangerBase<SplashThemeProfile>
{
    public const string LastThemeKey = "SplashActiveTheme";

    protected override void WhenActive() => ApplyThemeById(
        GlobalVariables.RemoteConfigRecord?.ActiveTheme ?? Preferences.GetText(LastThemeKey, RemoteConfigData.DefaultActiveTheme));

    protected override void ApplyThemeVisuals(SplashThemeProfile profile)
    {
        name.Style = profile.Name;
        foreach (var picture in castle.AllInChildren<Picture>())
            picture.Color = profile.Light;
    }
}
