namespace Quenmarsh.Vellacor.Endless;

/// <summary>Holds the player's save while the game runs.</summary>
public static class SaveLoadController
{
    /// <summary>The save is loaded and may be used. It has no start-up steps yet that could hold it back.</summary>
    public static bool IsGameDataReady => GlobalVariables.GameData is not null;
}
