using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the settings of the home page and of a level to the level scene.</summary>
public static class SettingsInstaller
{
    public static void Install(Scene scene)
    {
        scene.Part<UIManager>().AccordionSettingsCanvas = scene.Popups.AddHidden<AccordionSettingsUIController>();
        scene.AddPanel<SettingsPanel>();
        scene.Add<SettingsController>();
    }
}
