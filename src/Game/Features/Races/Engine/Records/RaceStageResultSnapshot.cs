namespace Races.RaceEngineModule.Scripts.Data;

/// <summary>The result of a stage whose reward is unclaimed.</summary>
public sealed class RaceStageResultSnapshot
{
    /// <summary>The rank of a result without a player.</summary>
    public const int NoRank = 999;

    public int stageIndex;

    /// <summary>The player's final rank, or <see cref="NoRank"/>.</summary>
    public int rank;

    public List<RewardData> rewards = [];
    public bool isLastStage;

    /// <summary>0 after the last stage.</summary>
    public float nextStageTarget;

    public bool playerAdvanced;

    /// <summary>The stage ended by time in a race without a target.</summary>
    public bool isUnlimitedScoreTimeout;

    public bool isTournamentWon;
    public long resolvedAtUtcTicks;
}
