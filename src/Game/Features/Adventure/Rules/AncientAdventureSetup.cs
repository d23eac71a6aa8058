using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.AncientAdventure;

/// <summary>The stages of the ancient adventure and what they pay.</summary>
public sealed class AncientAdventureSetup
{
    /// <summary>The setup in force. Without a configuration record the adventure is off, and pays by a table of its own.</summary>
    public static AncientAdventureSetup Current => GlobalVariables.RemoteConfigRecord?.AncientAdventureSetup
        ?? new() { StageRewards = [new(500, 600, 700), new(800, 900, 1000), new(1500, 2000, 3000)] };

    public bool IsActive;
    public int UnlockLevel = 15;

    /// <summary>The wins in a row that each stage needs.</summary>
    public List<int> StageLevelTargets = [5, 7, 10];

    public List<AncientAdventureStageRewardConfig> StageRewards = [new(100, 150, 200), new(100, 200, 500), new(200, 500, 1000)];

    public int StageCount => StageLevelTargets.Count;

    public int GetReward(int stageIndex, AncientAdventureTileTypes tileType) => StageRewards.ElementAtOrDefault(stageIndex)?.GetReward(tileType) ?? 0;

    public int GetHighestReward(int stageIndex) => StageRewards.ElementAtOrDefault(stageIndex)?.HighestReward ?? 0;

    /// <summary>The wins in a row that the stage needs. A stage without a target never completes.</summary>
    public int GetTarget(int stageIndex) => stageIndex >= 0 && stageIndex < StageCount ? StageLevelTargets[stageIndex] : int.MaxValue;

    /// <summary>The text that is frozen into the player's record while they play by this table.</summary>
    public string ToLayout() => new JObject
    {
        [nameof(IsActive)] = IsActive,
        [nameof(UnlockLevel)] = UnlockLevel,
        [nameof(StageLevelTargets)] = new JArray(StageLevelTargets),
        [nameof(StageRewards)] = new JArray(StageRewards.Select(static row => new JObject
        {
            [nameof(row.VudoReward)] = row.VudoReward,
            [nameof(row.BagReward)] = row.BagReward,
            [nameof(row.CrownReward)] = row.CrownReward,
            [nameof(row.HighestReward)] = row.HighestReward,
        })),
        [nameof(StageCount)] = StageCount,
    }.ToString(Formatting.None);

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

    public int HighestReward => Math.Max(Math.Max(0, VudoReward), Math.Max(BagReward, CrownReward));

    public int GetReward(AncientAdventureTileTypes tileType) => tileType switch
    {
        AncientAdventureTileTypes.Vudo => Math.Max(0, VudoReward),
        AncientAdventureTileTypes.Bag => Math.Max(0, BagReward),
        AncientAdventureTileTypes.Crown => Math.Max(0, CrownReward),
        _ => 0,
    };
}
