/*
 * Supplies one gallery screen: a level in play with the difficulty debug panel open.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The difficulty engine's screens in the gallery.</summary>
public sealed class DifficultyExhibits : IExhibits
{
    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("difficulty-debug", new PreparedSave(33) { InLevel = true }, static () =>
        {
            // Both instances must exist by now, or the setup throws.
            LevelManager.Instance!.BuildType = BuildTypes.DEVELOPMENT;
            DDAController.Instance!.CycleDifficultyFromDebugButton();
            DDADebugPanelView.Open();
        }),
    ];
}
