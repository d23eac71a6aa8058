/*
 * Opens the developer panel inside a running level and turns it to the page with the given title.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The developer panel in the gallery.</summary>
public sealed class DeveloperExhibits : IExhibits
{
    public IEnumerable<Exhibit> All =>
        [Page("developer", null), Page("developer-elements", "Elements"), Page("developer-camera", "Camera"), Page("developer-languages", "Languages")];

    static Exhibit Page(string name, string? title) => Exhibit.InGame(name, new PreparedSave(12) { InLevel = true }, () =>
    {
        SettingsPanelController.Instance?.Object.SetActive(true);
        // Titles must match those in DeveloperPages. Without a match, ShowPage receives null.
        SettingsPanelController.Instance?.ShowPage(SettingsPanelController.Sections.FirstOrDefault(section => section.Title == title));
    });
}
