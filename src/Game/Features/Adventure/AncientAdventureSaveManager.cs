namespace Quenmarsh.Vellacor.Endless;

/// <summary>The ancient adventure's save. It is in no scene yet.</summary>
[StandIn("adventure")]
public sealed class AncientAdventureSaveManager : Component
{
    public static AncientAdventureSaveManager? Instance => The<AncientAdventureSaveManager>();

    public SaveData? CurrentData { get; set; }

    public sealed class SaveData
    {
        public int CurrentStageIndex;
    }
}
