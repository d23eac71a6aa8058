/*
 * Opens the settings in three states for the gallery: the panel alone, the panel with its language
 * list open, and the menu inside a level.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Gallery exhibits of the settings.</summary>
public sealed class SettingsExhibits : IExhibits
{
    static readonly PreparedSave player = new(3);

    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("settings", player, static () => Open()),
        Exhibit.InGame("settings-language", player, static () => Open().LanguageSpinner.OpenPopup()),
        Exhibit.InGame("settings-in-level", player with { InLevel = true }, static () =>
            AccordionSettingsUIController.Instance?.ActivationAccordionMenu(true)),
    ];

    static SettingsPanel Open()
    {
        // The panel must already be obtainable here, since the next call has no null check.
        var panel = SettingsPanel.Instance!;
        panel.ChangeActivation(true);
        return panel;
    }
}
