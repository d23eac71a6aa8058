using Quenmarsh.Vellacor.Endless;

namespace LavaQuest;

/// <summary>The coins of one stage, or of the final share, of a lava quest.</summary>
public sealed class LavaQuestClaim : IClaim
{
    public string Id = "";
    public string CycleDate = "";
    public string EventEndTime = "";

    /// <summary>The mission week the player was in; none outside of one.</summary>
    public string? MissionEventId;

    public int MissionId;
    public int Attempt;
    public int StageIndex;
    public int Amount;
    public int NextSequentialIndex;
    public bool FinalReward;
    public bool Applied;
    public List<int> GoldTargets = [];

    bool IClaim.Applied
    {
        get => Applied;
        set => Applied = value;
    }
}
