namespace Quenmarsh.AncientAdventure;

/// <summary>The stages of the ancient adventure and what they pay.</summary>
public sealed class AncientAdventureSetup
{
    public bool IsActive;
    public int UnlockLevel = 15;

    /// <summary>The wins in a row that each stage needs.</summary>
    public List<int> StageLevelTargets = [5, 7, 10];

    public List<AncientAdventureStageRewardConfig> StageRewards = [new(100, 150, 200), new(100, 200, 500), new(200, 500, 1000)];

    public int StageCount => StageLevelTargets.Count;

    public int GetReward(int stageIndex, AncientAdventureTileTypes tileType) => StageRewards.ElementAtOrDefault(stageIndex)?.GetReward(tileType) ?? 0;

    public int GetHighestReward(int stageIndex) => StageRewards.ElementAtOrDefault(stageIndex)?.HighestReward ?? 0;

    /// <summary>Replaces empty lists with the built-in ones.</summary>
    public void Normalize()
    {
        var defaults = new AncientAdventureSetup();
        if (StageLevelTargets.Count == 0)
            StageLevelTargets = defaults.StageLevelTargets;
        if (StageRewards.Count == 0)
            StageRewards = defaults.StageRewards;
    }
}

/// <summary>The gold that one stage pays for each tile of the mini game.</summary>
public sealed class AncientAdventureStageRewardConfig(int vudoReward, int bagReward, int crownReward)
{
    public int VudoReward = vudoReward;
    public int BagReward = bagReward;
    public int CrownReward = crownReward;

    public AncientAdventureStageRewardConfig() : this(0, 0, 0) { }

    public int HighestReward => Math.Max(VudoReward, Math.Max(BagReward, CrownReward));

    public int GetReward(AncientAdventureTileTypes tileType) => tileType switch
    {
        AncientAdventureTileTypes.Vudo => VudoReward,
        AncientAdventureTileTypes.Bag => BagReward,
        AncientAdventureTileTypes.Crown => CrownReward,
        _ => 0,
    };
}
