using Quenmarsh.Vellacor.Endless;

namespace Races.RaceEngineModule.Scripts.Data;

/// <summary>One run of a race, stored as JSON under "RaceEngine_" and the race's id. Times are UTC; 0 means none.</summary>
public sealed class RaceSaveData
{
    public const int CurrentSchemaVersion = 3;

    public int schemaVersion = CurrentSchemaVersion;
    public string raceID = "";

    /// <summary>Made anew when a run starts or loops.</summary>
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
}

/// <summary>When the player accepted a stage.</summary>
public sealed class RaceStageSaveData
{
    public int stageIndex;
    public long startTimeUtcTicks;
}
