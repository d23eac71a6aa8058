namespace Quenmarsh.Vellacor.Endless;

/// <summary>The lava quest's save. It is in no scene yet.</summary>
[StandIn("lava quest")]
public sealed class LavaQuestManagerSaveLoad : Component
{
    public static LavaQuestManagerSaveLoad? Instance => The<LavaQuestManagerSaveLoad>();

    public LavaQuestSaveData? LavaQuestSave { get; set; }

    public sealed class LavaQuestSaveData
    {
        public string? cycleMode;
        public int currentStage;
    }
}
