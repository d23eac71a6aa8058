using Quenmarsh.Vellacor.Endless;

namespace Races.LegacyRace.Integration;

/// <summary>When the car race is open to the player.</summary>
public static class LegacyRaceActivation
{
    /// <summary>The race is switched on, and the player has come far enough.</summary>
    public static bool IsUnlocked =>
        GlobalVariables.RemoteConfigRecord is { RaceActive: true } && GetSetPlayerDataValues.GetCheckPointRealStage() >= UnlockLevel;

    public static int UnlockLevel => GlobalVariables.RemoteConfigRecord.RaceFirstStartTarget + 1;
}
