namespace Races.RaceEngineModule.Scripts.Data;

/// <summary>The rules of one race. A run keeps those that it started with.</summary>
public sealed class RaceConfiguration
{
    const int DefaultOpponentCount = 4;

    public string raceID = "race_01";
    public string displayName = "Big Race";

    /// <summary>The length of a run, from the player's first stage on.</summary>
    public float durationSeconds = 86400;

    public float cooldownSeconds = 1800;

    /// <summary>What follows the last stage once it is won.</summary>
    public LoopBehavior eventLoopBehavior;

    /// <summary>The text that the setup has for it.</summary>
    public string loopBehavior = "";

    public RaceFailureBehavior failureBehavior;
    public float retryLockoutPercentage;
    public List<StageData> stages = [];
    public int activationLevel = 15;
    public bool isRaceActiveRemote = true;

    /// <summary>Stages end only by time.</summary>
    public bool isUnlimitedScoreRace;

    public bool snapScoreToInteger;
    public bool playerStreakEnabled = true;
    public int classicCurveIndex;

    /// <summary>For stages that have none of their own.</summary>
    public List<BotConfig> botConfigs = [];

    public float pacingCatchUpThreshold = 1.5f;
    public float pacingBigLossLeadLimit = 3;

    /// <summary>Of the stage's target, as are the other percentages.</summary>
    public float pacingCatchUpThresholdPercentage = 8;

    public float pacingBigLossLeadLimitPercentage = 15;
    public float offlineSimulationCapPercentage = 60;

    /// <summary>The share of a bot's progress that is removed above the cap.</summary>
    public float offlineSimulationCapSlowingPercentage = 50;

    public float GetCatchUpThreshold(float stageTargetGoal) =>
        Share(stageTargetGoal, pacingCatchUpThresholdPercentage) ?? (pacingCatchUpThreshold > 0 ? pacingCatchUpThreshold : 1);

    public float GetBigLossLeadLimit(float stageTargetGoal) =>
        Share(stageTargetGoal, pacingBigLossLeadLimitPercentage) ?? (pacingBigLossLeadLimit > 0 ? pacingBigLossLeadLimit : 2);

    public int GetOpponentCountForStage(int stageIndex) =>
        stages.Count == 0 ? DefaultOpponentCount : stages[Math.Clamp(stageIndex, 0, stages.Count - 1)].opponentCount;

    /// <summary>Null outside the list.</summary>
    public StageData? StageAt(int index) => index >= 0 && index < stages.Count ? stages[index] : null;

    static float? Share(float target, float percentage) => target > 0 && percentage > 0 ? percentage / 100 * target : null;
}

public enum LoopBehavior { None, RestartFromFirstStage, LoopLastStage, EndEvent }

public enum RaceFailureBehavior { EndEvent, RestartCurrentStage, RestartFromFirstStage }
