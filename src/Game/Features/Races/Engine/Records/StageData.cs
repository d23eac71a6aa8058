namespace Races.RaceEngineModule.Scripts.Data;

/// <summary>The rules of one stage of a race.</summary>
public sealed class StageData(float target, int opponents, List<StageRewardData>? rewards, int duration, bool enableStreakFails, int advancingRankCount)
{
    /// <summary>The score that ends the stage.</summary>
    public float targetGoal = target;

    public int opponentCount = opponents;

    /// <summary>0 lets the stage run until the run ends.</summary>
    public int stageDurationSeconds = duration;

    public List<StageRewardData> rewards = rewards ?? [];
    public List<BotConfig> botConfigs = [];

    /// <summary>Bots may lose their streak.</summary>
    public bool enableBotStreakFails = enableStreakFails;

    /// <summary>The last rank that reaches the next stage.</summary>
    public int advancingRankCount = Math.Max(1, advancingRankCount);

    public StageData() : this(0, 0, null, 0, enableStreakFails: true, 1) { }

    /// <summary>What a rank wins; empty for nothing.</summary>
    public List<RewardData> RewardsOf(int rank) => rewards.Find(entry => entry.rank == rank)?.rewards ?? [];
}

/// <summary>What one final rank pays.</summary>
public sealed class StageRewardData
{
    public int rank = 1;
    public List<RewardData> rewards = [];
}

/// <summary>A group of bots that behave alike.</summary>
public sealed class BotConfig
{
    /// <summary>Any number below 1 counts as 1.</summary>
    public int count;

    public BotArchetype archetype;
    public float startDelaySeconds;

    /// <summary>The share of the stage's target that the group aims at; 0 means 100.</summary>
    public float targetCompletionPercentage;
}

public enum BotArchetype
{
    SteadyRival, LeaderThreat, StrongThreat, SlowStarter, EarlySprinter, WeakRival, ComebackRival, ChaoticRival, StalkerRival, SprintingStaller,
    RubberbandRacer, BurstRacer, PanicRival, EarlyBurnout, StuntedStart, SluggishFalter,
}
