namespace Quenmarsh.Vellacor.Endless;

/// <summary>Tells the game which settings panel is in use.</summary>
public sealed class SettingsController : Component
{
    public static SettingsController? Instance => The<SettingsController>();

    /// <summary>Built on first use.</summary>
    public SettingsPanel? SelectedSettingsPanel => field ??= SettingsPanel.Instance;
}
