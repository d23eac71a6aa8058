using Quenmarsh.Vellacor.Endless;

namespace Races.LegacyRace.Runtime;

/// <summary>How far the player is, down to the coins on the board.</summary>
public static class RaceStaticCalculations
{
    const int MaxTenths = 10;

    /// <summary>The player's level, plus a tenth for each coin of the newest value after the first one.</summary>
    public static float GetLevelTarget() =>
        GetSetPlayerDataValues.GetCheckPointRealStage() + 0.1f * (Math.Min(GetLastOpenedVudoCount(), MaxTenths) - 1);

    /// <summary>The coins of the newest value on the board, or in the saved level while there is no board.</summary>
    public static int GetLastOpenedVudoCount()
    {
        if (GlobalVariables.CurrentLevelData is not { } level)
            return 0;

        return BoardVudoCounter.TryGetBoardVudoCount(level.LastOpenedVudoNumber, out var count)
            ? count
            : level.Slots?.Where(static slot => slot.slotType == SlotType.SlotOpened)
                .Sum(slot => slot.PlacedVudoIndexes?.Count(index => index == level.LastOpenedVudoNumber - 1) ?? 0) ?? 0;
    }
}
