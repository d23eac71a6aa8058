namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The splash screen's picture in the configured theme. The configuration arrives after the first frame, so the previous run's theme is
/// used until then.
/// </summary>
public sealed partial class SplashSceneThemeChanger : ThemeChangerBase<SplashThemeProfile>
{
    protected override void WhenActive() => ApplyThemeById(
        GlobalVariables.RemoteConfigRecord is { ActiveTheme: { Length: > 0 } theme }
            ? theme
            : Preferences.GetText(CloudRemoteController.CachedActiveThemeKey, RemoteConfigData.DefaultActiveTheme));

    protected override void ApplyThemeVisuals(SplashThemeProfile profile)
    {
        name.Style = profile.Name;
        foreach (var picture in castle.AllInChildren<Picture>())
            picture.Color = profile.Light;
    }
}
