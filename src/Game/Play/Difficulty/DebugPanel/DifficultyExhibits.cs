/*
 * Offers one gallery screen: a prepared save inside a level, where development mode is switched on
 * and the difficulty stepped once before the debug panel opens.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The difficulty engine's screens in the gallery.</summary>
public sealed class DifficultyExhibits : IExhibits
{
    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("difficulty-debug", new PreparedSave(33) { InLevel = true }, static () =>
        {
            Preferences.SetInt(LevelManager.DevelopmentModeKey, 1);
            LevelManager.Instance!.ChangeBuildType();
            DDAController.Instance!.CycleDifficultyFromDebugButton();
            DDADebugPanelView.Open();
        }),
    ];
}
