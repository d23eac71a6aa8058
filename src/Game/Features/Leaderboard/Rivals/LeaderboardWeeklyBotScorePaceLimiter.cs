using System.Globalization;
using Quenmarsh.Leaderboard;
using Quenmarsh.Vellacor.Endless.Timer;
using static Quenmarsh.Vellacor.Endless.LeaderboardWeeklyBotScoreRules;

namespace Quenmarsh.Vellacor.Endless.Leaderboard;

/// <summary>
/// Moves the weekly rivals. Each gains points at its own daily rate since a baseline kept in the preferences, whether the game was
/// open or not, and stays below a ceiling that rises through the week.
/// </summary>
public sealed class LeaderboardWeeklyBotScorePaceLimiter(WeeklyContestSettingsSO settings, LeaderboardSaveSO save)
{
    const string TicksKeyPrefix = "LeaderboardWeeklyBotPaceLimiter_v2_Ticks_";
    const string ScoreKeyPrefix = "LeaderboardWeeklyBotPaceLimiter_v2_Score_";

    /// <summary>Returns true if a score changed. Rivals play on until the week's end, however much later that is noticed.</summary>
    public bool ApplyPacedBotProgress(ContestWeek week)
    {
        var now = new DateTime(Math.Min(LeaderboardClock.Now.Ticks, week.End.Ticks));
        if (now < week.Start)
            return false;

        var competition = save.WeeklyCompetition;
        var scoredAt = Dates.TryRead(competition.lastSimulationTime, out var last) ? last : now;
        var (hasScored, hasStored, isNewWeek) = (false, false, false);
        foreach (var (index, bot) in competition.bots.Index())
        {
            var key = $"{week.Id}_{(bot.id == "" ? $"index:{index}" : bot.id)}";
            var stored = TryReadBotBaseline(key);
            var baseline = Advance(bot, stored ?? new Baseline(scoredAt, bot.score), week, now);
            hasScored |= bot.score != baseline.Score;
            bot.score = baseline.Score;
            if (baseline == stored)
                continue;

            StoreBotBaseline(key, baseline);
            hasStored = true;
            isNewWeek |= stored is null;
        }

        if (isNewWeek)
            ForgetOtherWeeks(week);

        if (hasStored && !Preferences.Flush())
            Log.Warning("[Leaderboard] The rivals' baselines could not be written; they go out with the next flush.");

        if (hasScored)
            (competition.lastSimulationTime, save.HasChanges) = (Dates.Write(now), true);

        return hasScored;
    }

    /// <summary>Each week has new rivals, so what is kept of them would only grow.</summary>
    static void ForgetOtherWeeks(ContestWeek week)
    {
        foreach (var prefix in new[] { TicksKeyPrefix, ScoreKeyPrefix })
        {
            foreach (var key in Preferences.Keys.Keys.Where(key => key.StartsWith(prefix, StringComparison.Ordinal) && !key.StartsWith($"{prefix}{week.Id}_", StringComparison.Ordinal)))
                Preferences.Delete(key);
        }
    }

    static Baseline? TryReadBotBaseline(string key) =>
        long.TryParse(Preferences.GetText(TicksKeyPrefix + key), CultureInfo.InvariantCulture, out var ticks) && ticks >= 0 && ticks <= DateTime.MaxValue.Ticks
        && long.TryParse(Preferences.GetText(ScoreKeyPrefix + key), CultureInfo.InvariantCulture, out var score)
            ? new Baseline(new DateTime(ticks), score)
            : null;

    static void StoreBotBaseline(string key, Baseline baseline)
    {
        Preferences.SetText(TicksKeyPrefix + key, baseline.Time.Ticks.ToString(CultureInfo.InvariantCulture));
        Preferences.SetText(ScoreKeyPrefix + key, baseline.Score.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// The baseline moves by whole points only, so the time towards the next point carries over. One that lies ahead comes from another
    /// time zone, and the rival waits; or the clock was wrong, and the rival's points of that time are taken back.
    /// </summary>
    Baseline Advance(BotData bot, Baseline from, ContestWeek week, DateTime now)
    {
        var (dailyLevels, bracket) = (settings.Competition.BaseDailyLevels, settings.Competition.GetBracket(bot.assignedBracketIndex));
        long CeilingAt(DateTime time) =>
            CalculateMaximumScore(dailyLevels, ResolveMaximumMultiplier(bracket), settings.WeeklyDurationDays, (time - week.Start).TotalDays);

        var since = new DateTime(Math.Clamp(from.Time.Ticks, week.Start.Ticks, week.End.Ticks));
        var score = Math.Clamp(from.Score, 0, CeilingAt(since));
        var dailyRate = ResolveDeterministicMultiplier(bracket, bot.id) * dailyLevels;
        var gained = since <= now || StoredTime.IsImpossible(since, now) ? (long)Math.Floor((now - since).TotalDays * dailyRate) : 0;
        return gained == 0
            ? new Baseline(since, score)
            : new Baseline(since.AddDays(gained / (double)dailyRate), Math.Clamp(score + gained, 0, CeilingAt(now)));
    }

    readonly record struct Baseline(DateTime Time, long Score);
}
