namespace Races.RaceEngineModule.Scripts.Data;

/// <summary>One run of a race, stored as JSON under "RaceEngine_" and the race's id. Times are UTC; 0 means none.</summary>
public sealed class RaceSaveData
{
    public const int CurrentSchemaVersion = 3;

    public int schemaVersion = CurrentSchemaVersion;
    public string raceID = "";

    /// <summary>Recreated when a run starts or loops.</summary>
    public string runId = "";

    /// <summary>The calendar cycle of the run that <see cref="runCycleRunId"/> names.</summary>
    public string runCycleId = "";

    public string runCycleRunId = "";

    /// <summary>The analytics events already sent for this run.</summary>
    public List<string> dispatchedTelemetryEvents = [];

    /// <summary>The end of the run, until the listeners know of it.</summary>
    public RaceFinishInfo? pendingFinishInfo;

    /// <summary>The result of the current stage, while its reward is unclaimed.</summary>
    public RaceStageResultSnapshot? pendingStageResult;

    public RaceEngineState state;
    public int currentStageIndex;
    public List<ParticipantData> participants = [];
    public long endTimeUtcTicks;
    public long cooldownEndUtcTicks;
    public long lastSessionTimeUtcTicks;

    /// <summary>The start of the stage whose offline progress has been added.</summary>
    public long offlineSettledStageStartTimeUtcTicks;

    public int totalStagesCompleted;
    public bool playerAdvancedLastStage;
    public int savedActivationLevel;
    public float savedDurationSeconds;
    public float savedCooldownSeconds;
    public string savedLoopBehavior = "";
    public bool savedIsRaceActiveRemote;

    /// <summary>The <see cref="RaceConfiguration"/> that the run started with.</summary>
    public string savedConfigJson = "";

    public LoopBehavior postCooldownBehavior;
    public int postCooldownStageIndex;

    /// <summary>At most one per stage.</summary>
    public List<RaceStageSaveData> stageRecords = [];

    /// <summary>The stored result, if it belongs to the current stage.</summary>
    public RaceStageResultSnapshot? CurrentStageResult =>
        pendingStageResult is { rank: > 0 } result && result.stageIndex == currentStageIndex ? result : null;

    public ParticipantData? Player => participants.Find(static racer => racer.isPlayer);

    /// <summary>The start of the current stage; 0 if it hasn't started.</summary>
    public long StageStartUtcTicks => stageRecords.Find(record => record.stageIndex == currentStageIndex)?.startTimeUtcTicks ?? 0;

    public static string CreateRunId() => Guid.NewGuid().ToString("N");
}

/// <summary>When the player accepted a stage.</summary>
public sealed class RaceStageSaveData
{
    public int stageIndex;
    public long startTimeUtcTicks;
}

public enum RaceEngineState
{
    Idle,

    /// <summary>A run or its next stage waits for the player to start it.</summary>
    InOffer,

    Active,

    /// <summary>A stage has ended, and its result waits for the player.</summary>
    PendingClaim,

    Cooldown,
}
