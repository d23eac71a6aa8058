namespace Quenmarsh.Vellacor.Endless;

// Payloads of the level, target and checkpoint events.

public sealed record GameInitializationCompleteEventParameters;

/// <summary>Raised with every newly opened coin value, not at a checkpoint.</summary>
public sealed record LevelStartEventParameters(int LevelIndex);

/// <inheritdoc cref="LevelStartEventParameters"/>
public sealed record LevelCompleteEventParameters(int LevelIndex);

public sealed record TargetReachEventParameters(
    bool HasUITargetReached, int DealCount, int MergeCount, int ComboCount, int ExtraVudoCount, int LevelEnd2xCount,
    int VudoMoved, int VudoWrongMove, int NewTarget, int TargetDisplayMode);

/// <summary>The payload shared by the three events of a checkpoint step.</summary>
public sealed record LevelUpEParams
{
    public LevelUpEParams(int checkPointStage, int checkPointRealStage, bool isRealCheckPoint, int attemptCount, bool isNormalCheckpointCompletion = false)
    {
        CheckPointStage = checkPointStage;
        CheckPointRealStage = checkPointRealStage;
        IsRealCheckPoint = isRealCheckPoint;
        AttemptCount = attemptCount;
        IsNormalCheckpointCompletion = isRealCheckPoint && isNormalCheckpointCompletion;
    }

    public int CheckPointStage { get; }

    public int CheckPointRealStage { get; }

    /// <summary>The level that this step completed, or the one still being played.</summary>
    public int CompletedRealCheckPointStage => IsRealCheckPoint ? CheckPointRealStage - 1 : CheckPointRealStage;

    public int CurrentRealCheckPointStage => CheckPointRealStage;

    /// <summary>The step completed a level.</summary>
    public bool IsRealCheckPoint { get; }

    public int AttemptCount { get; }

    public bool IsNormalCheckpointCompletion { get; }
}

/// <summary>The player is stuck, or has given up.</summary>
/// <param name="CheckpointReal">The level.</param>
/// <param name="SubCheckpoint">The next checkpoint.</param>
public sealed record LevelFailEParams(int CheckpointReal, int SubCheckpoint)
{
    public static LevelFailEParams Now => new(GetSetPlayerDataValues.GetCheckPointRealStage(), GetSetPlayerDataValues.GetCheckPointStage());
}

public sealed record RestartEventParameters(bool CanSendInsterstitialEvent, string InterLocation, int InterCount, RestartLocation RestartLocation);

/// <param name="TutorialState">The class of the section that ended.</param>
public sealed record TutorialStateChangeEventParameters(Type TutorialState);

public sealed record HapticChangedEventParameters(bool IsHapticOpen);

/// <param name="PlayOnStep">The section of the no-more-moves panel in which the player decided.</param>
/// <param name="MissionTarget">The level progress at that moment.</param>
public sealed record PlayOnEventParameters(PlayOnTypes PlayOnType, NMMSections PlayOnStep, MissionTargetSnapshot MissionTarget);

public enum PlayOnTypes : byte { None, Free, Purchased, NotEnoughMoney, LifeSaver }
