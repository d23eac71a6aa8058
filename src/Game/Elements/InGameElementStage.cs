namespace Quenmarsh.Vellacor.Endless;

/// <summary>The stage by which a level gets its slot elements. It stays as it is until the next level begins.</summary>
public static partial class InGameElementStage
{
    public static int GetActiveStage()
    {
        if (GlobalVariables.GameData?.Player is not { } player)
            return 1;

        return player.ActiveInGameElementStage > 0 ? player.ActiveInGameElementStage : Math.Max(1, player.CheckPointStage);
    }
}
