/*
 * Builds one translucent button at the left edge that asks SettingsPanelController to open; that
 * controller decides whether the state of the game allows it.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The button that opens the developer panel from any screen.</summary>
public sealed class DeveloperOverlay : Component
{
    /// <summary>
    /// DeveloperQuickButtons places its parts by these three numbers too, so a change moves both.
    /// </summary>
    public const float Top = 1492;
    public const float Height = 56;
    public const float ButtonWidth = 100;

    protected override void BuildLook()
    {
        Object.Add<Group>().Alpha = 0.8f;
        var button = DeveloperKit.Button(Object, "DEV", static () => SettingsPanelController.Instance?.OnSettingsButtonClicked(), ButtonWidth, Height);
        button.At(0, Top).Color = Palette.Purple;
        button.Object.Add<DDADebugNotificationView>();
    }
}
