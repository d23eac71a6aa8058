namespace Quenmarsh.Vellacor.Endless;

/// <summary>A tile with an icon and a toggle. The icon is struck out while the switch is off.</summary>
sealed partial class SettingsSwitch : Component
{
    public void Show(bool isAvailable, bool isOn)
    {
        Object.SetActive(isAvailable);
        toggle.SetSilently(isOn);
        strikeOut.SetActive(!isOn);
    }
}
