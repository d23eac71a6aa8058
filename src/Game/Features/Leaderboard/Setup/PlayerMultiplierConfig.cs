/*
 * Derives the new week's multiplier and failure count from the last rank and the previous save;
 * the caller must store both for the count to carry on.
 */
namespace Quenmarsh.Leaderboard;

/// <summary>How last week's rank sets the worth of this week's levels.</summary>
public sealed class PlayerMultiplierConfig
{
    public int SuccessRankThreshold = 3;
    public float SuccessMultiplier = 1.3f;
    public int FailureRankThreshold = 5;
    public float MultiplierDecreaseStep = 0.3f;
    public int ConsecutiveFailuresRequired = 2;
    public float MinMultiplierLimit = 0.1f;
    public float DefaultMultiplier = 1;

    /// <param name="previousRank">0 if there was no previous week.</param>
    public (float Multiplier, int Failures) CalculatePlayerMultiplier(int previousRank, WeeklyCompetitionSaveData previous)
    {
        if (previousRank >= 1 && previousRank <= SuccessRankThreshold)
            return (SuccessMultiplier, 0);

        // Also catches rank 0, and clears the failure count.
        if (previousRank <= FailureRankThreshold)
            return (DefaultMultiplier, 0);

        // With the defaults, a first failure gives 1 and a count of 1; a second lowers 1 to 0.7
        // and restarts the count.
        var failures = previous.consecutiveFailures + 1;
        return failures < ConsecutiveFailuresRequired
            ? (DefaultMultiplier, failures)
            : (Math.Max(MinMultiplierLimit, previous.playerMultiplier - MultiplierDecreaseStep), 0);
    }
}
