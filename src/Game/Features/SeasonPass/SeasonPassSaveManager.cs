namespace Quenmarsh.SeasonPass;

/// <summary>Stores the player's season. It is in no scene yet.</summary>
[StandIn("season pass")]
public sealed class SeasonPassSaveManager : Component
{
    public static SeasonPassSaveManager? Instance => The<SeasonPassSaveManager>();

    public SeasonPassSaveData? Data => null;

    public bool CanStartNewCycle() => false;

    public bool TryPrepareNewCycle() => false;

    public void ResetData(bool preserveIntroShowed) { }

    public void SaveData() { }
}
