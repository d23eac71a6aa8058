namespace Races.RaceEngineModule.Scripts.Data;

// What the engine tells its listeners. Times are UTC; racers are ordered by rank.

public sealed record RaceAvailableInfo(string RaceID, string RaceName, float DurationSeconds, int TotalStages);

/// <param name="EndTime">Of the whole run.</param>
public sealed record RaceStartInfo(
    DateTime StartTime, DateTime EndTime, int InitialOpponentCount, float StageTarget, int CurrentStageIndex, List<ParticipantData> AllParticipants);

public sealed record ProgressInfo(
    float PlayerScore, int CurrentRank, float RemainingToGoal, int CurrentStageIndex, int TotalStages, List<ParticipantData> AllParticipants);

/// <param name="NextStageTarget">0 after the last stage.</param>
public sealed record StageResult(
    int StageIndex, int Rank, List<RewardData> Rewards, bool IsLastStage, float NextStageTarget, bool PlayerAdvanced, bool IsTournamentWon);

/// <summary>The stage was left behind. The race's economy pays by itself: listeners must not.</summary>
public sealed record RewardClaimInfo(string RaceID, int StageIndex, List<RewardData> Rewards);
