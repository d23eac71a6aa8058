namespace Quenmarsh.Vellacor.Endless;

/// <summary>The stage by which a level gets its slot elements. It stays as it is until the next level begins.</summary>
[StandIn("elements")]
public static partial class InGameElementStage
{
    /// <summary>A new level has begun, and takes the elements of the checkpoint that the player has come to.</summary>
    public static void StartCurrentLevel() =>
        GetSetPlayerDataValues.SetActiveInGameElementStage(Math.Max(1, GetSetPlayerDataValues.GetCheckPointStage()));

    public static int GetActiveStage()
    {
        if (GlobalVariables.GameData?.Player is not { } player)
            return 1;

        return player.ActiveInGameElementStage > 0 ? player.ActiveInGameElementStage : Math.Max(1, player.CheckPointStage);
    }
}
