namespace Races.RaceEngineModule.Scripts.Data;

/// <summary>One stage of a race: its goal, time limit, bots and rewards.</summary>
public sealed class RaceStageSetup
{
    public int targetGoal;
    public List<RaceBotSetup>? opponents;
    public List<RaceRankRewardSetup>? rewards;

    /// <summary>0 means no limit of its own.</summary>
    public int stageDurationSeconds;

    public int advancingRankCount;
    public bool resetScoreOnLose;

    public bool enableBotStreakFails { get => resetScoreOnLose; set => resetScoreOnLose = value; }

    public int OpponentCount => opponents?.OfType<RaceBotSetup>().Sum(static group => Math.Max(1, group.count)) ?? 0;
}

public sealed class RaceLeagueSetup(List<RaceStageSetup>? stages)
{
    public List<RaceStageSetup> stages = stages ?? [];

    public RaceLeagueSetup() : this(null) { }
}

/// <summary>A group of bots that behave alike.</summary>
public sealed class RaceBotSetup(int count, string? archetype, float startDelayPercentage, float targetCompletionPercentage)
{
    public int count = count;
    public string? archetype = archetype;
    public float startDelayPercentage = startDelayPercentage;
    public float targetCompletionPercentage = targetCompletionPercentage;

    public RaceBotSetup() : this(0, null, 0, 0) { }
}

public sealed class RaceRankRewardSetup
{
    public int rank;
    public List<RaceRewardItemSetup> rewards = [];
}

/// <param name="rewardType">The name of a <see cref="RaceRewardTypes"/> member.</param>
public sealed class RaceRewardItemSetup(string? rewardType, int count)
{
    public string? rewardType = rewardType;
    public int count = count;

    public RaceRewardItemSetup() : this(null, 0) { }
}
