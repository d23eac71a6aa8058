/*
 * Turns a rival's bracket, its id and the time elapsed in the week into a daily rate and a score
 * ceiling. These are pure functions without state, so the same input gives the same result.
 * Multipliers from the settings pass through ClampDailyMultiplier before they are used or returned
 * as a rate, which keeps them between 0 and 5.
 */
using Quenmarsh.Leaderboard;
using Quenmarsh.Vellacor.Endless.Leaderboard;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>How fast a weekly rival scores, and the most it can have.</summary>
public static class LeaderboardWeeklyBotScoreRules
{
    public const float DefaultDailyMultiplier = 1;
    public const float MaximumDailyMultiplier = 5;
    public const int MaximumStartingScore = 2;
    public const int MaximumWeekDurationDays = 7;
    public const int MaximumWeeklyScore = 500;

    public static float ClampDailyMultiplier(float multiplier) =>
        float.IsFinite(multiplier) ? Math.Clamp(multiplier, 0, MaximumDailyMultiplier) : DefaultDailyMultiplier;

    public static long CalculateMaximumScore(int baseDailyLevels, float maximumDailyMultiplier, int configuredDurationDays, double elapsedDays)
    {
        // With 20 levels a day, a multiplier of 1.5, a 7-day week and 2.5 days elapsed, the
        // ceiling is 75 + 2 = 77. Before the start it is 2.
        var days = double.IsFinite(elapsedDays) ? Math.Clamp(elapsedDays, 0, Math.Clamp(configuredDurationDays, 0, MaximumWeekDurationDays)) : 0;
        var levels = Math.Ceiling(days * Math.Max(0, baseDailyLevels) * ClampDailyMultiplier(maximumDailyMultiplier));
        return (long)Math.Min(MaximumWeeklyScore, levels + MaximumStartingScore);
    }

    public static float ResolveMaximumMultiplier(PlacementBracket? bracket) =>
        bracket is null ? DefaultDailyMultiplier : Math.Max(bracket.MinMultiplier, bracket.MaxMultiplier);

    /// <summary>A multiplier within the bracket that depends only on the rival's id.</summary>
    public static float ResolveDeterministicMultiplier(PlacementBracket? bracket, string botId)
    {
        var high = ResolveMaximumMultiplier(bracket);
        if (bracket is null || high <= 0)
            return DefaultDailyMultiplier;

        // The low 16 bits of the hash become a fraction from 0 to 1: a quarter of the way through
        // a bracket of 0.5 to 1.5 gives 0.75.
        var unit = botId == "" ? 0.5f : (LeaderboardSnapshotSanitizer.ComputeStableHash(botId) & ushort.MaxValue) / (float)ushort.MaxValue;
        var low = Math.Min(bracket.MinMultiplier, bracket.MaxMultiplier);
        return ClampDailyMultiplier(low + (high - low) * unit);
    }
}
