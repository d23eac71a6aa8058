using Quenmarsh.Vellacor.Endless;
using Races.LegacyRace.Runtime;

namespace Races.LegacyRace.Integration;

/// <summary>The car race's standings in a level.</summary>
public static class LegacyRaceGameplay
{
    /// <summary>Opens the standings in a level, unless the table is changing.</summary>
    public static void OpenRacePanel()
    {
        if (GameStateManager.Instance?.CheckGameState(GameStates.TABLE_CHANGING) != true && RacePanelUIController.Instance is { } panel)
            UIShowController.Instance?.AddOffer(panel, panel.Priority, showNow: true);
    }
}
