/*
 * Carries the outcome of a run to the OnRaceFinalized listeners, and waits in
 * RaceSaveData.pendingFinishInfo until they know of it, so that an unannounced end can outlast a
 * restart.
 */
namespace Races.RaceEngineModule.Scripts.Data;

/// <summary>How a run ended.</summary>
public sealed class RaceFinishInfo
{
    public string RunId = "";
    public int FinalStageIndex;
    public int FinalRank;
    public int TotalStagesCompleted;
    public bool PlayerQualified;
    public RaceCompletionReason CompletionReason;
    public bool IsTournamentWon;
    public bool IsRaceCompletelyFinished;

    /// <summary>UTC. Not saved.</summary>
    public DateTime CooldownEndTime { get; set; }
}

public enum RaceCompletionReason { FinalStageWon, Failed, TimeExpired, Abandoned, ForcedFinalize }
