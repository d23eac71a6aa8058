namespace Quenmarsh.Vellacor.Endless;

/// <summary>The lava quest's stages. None are configured yet, so all rank as the easiest.</summary>
[StandIn("lava quest")]
public static class LavaQuestStepCountProvider
{
    public static int GetStageDifficultyRank(int stage) => 1;
}
