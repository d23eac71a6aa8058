/*
 * Creates the rivals in the save and moves their scores on as time passes. For a new week,
 * InitializeWeeklyCompetition builds a record, stores it, assigns brackets and only then simulates
 * the progress of a late start. For the world and country boards, InitializeGlobalCountryBoards
 * adds missing rivals, applies the growth of the days gone by, repairs names and tops up the
 * player's country. World scores and growth use a generator seeded by the day; ids, names and lazy
 * start scores use the factory's.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Leaderboard;

/// <summary>
/// Simulates the boards on the device. Every board is built from the save when it is asked for, so it always shows the saved scores.
/// It changes the save's record; the manager writes the file.
/// </summary>
public sealed partial class FakeLeaderboardBackend(FakeLeaderboardSettingsSO settings, WeeklyContestSettingsSO weeklySettings, LeaderboardSaveSO save)
{
    const int DailySeedFactor = 1000;
    const int LazyUserStartScoreMaxExclusive = 3;

    /// <summary>One in this many rivals added for a country is as strong as those of the world board.</summary>
    const int StrongCountryRivalOdds = 5;

    static readonly TimeSpan lateJoinAfter = TimeSpan.FromHours(1);

    readonly RivalFactory factory = new(settings);
    /// <summary>
    /// The same day gives the same sequence: day 32 of the year 2000 seeds 2000032. The factor
    /// exceeds the days in a year, so no two days share a seed. The draws still depend on the order
    /// of calls, as the methods here share the generator.
    /// </summary>
    readonly RandomSource dailyRandom = new((ulong)(LeaderboardClock.Now.Year * DailySeedFactor + LeaderboardClock.Now.DayOfYear));
    bool arePersistentBoardsReady;

    public FakeLeaderboardSettingsSO Settings => settings;

    CompetitionConfig Competition => weeklySettings.Competition;

    /// <summary>Stores the player's country, or the default one if it isn't supported.</summary>
    public void OnCountryDetected(string code)
    {
        var supported = settings.SupportedCountries.ConvertAll(static config => config.CountryCode);
        string[] wanted = [code.Trim().ToUpperInvariant(), CountryDetector.DefaultFallbackCountryCode];
        // The detected code wins if it is supported, then the default country, then the first
        // supported one. The bare default is left for an empty list.
        save.LastCountryCode = wanted.FirstOrDefault(supported.Contains) ?? supported.FirstOrDefault() ?? CountryDetector.DefaultFallbackCountryCode;
    }

    /// <summary>Replaces the weekly rivals, and sets the player's multiplier from last week's rank.</summary>
    public void InitializeWeeklyCompetition(int playerPreviousRank, DateTime startTime)
    {
        // The save still holds last week's record here, and the multiplier below is calculated
        // from it, so the new record may replace it only afterwards.
        var competition = new WeeklyCompetitionSaveData { lastSimulationTime = Dates.Write(LeaderboardClock.Now) };
        (competition.playerMultiplier, competition.consecutiveFailures) =
            weeklySettings.PlayerMultiplier.CalculatePlayerMultiplier(playerPreviousRank, save.WeeklyCompetition);

        var usedNames = RivalFactory.NamesOf([]);
        for (var index = 0; index < settings.WeeklyBotCount; index++)
            competition.bots.Add(factory.CreateBot(index, country: null, usedNames));

        save.WeeklyCompetition = competition;
        // Reads the rivals from the save, so the new record must be stored first. The late-join
        // simulation then needs the bracket indexes and lazy flags set here.
        AssignBrackets();
        SimulateLateJoinProgress(LeaderboardClock.Now - startTime);
        foreach (var bot in competition.bots.Where(static bot => bot.isLazyUser))
            bot.score = GetLazyUserStartScore();

        competition.bots.ForEach(LogCreation);
    }

    /// <summary>Aims the n-th weekly rival at rank n. Also moves saved rivals when the brackets have changed.</summary>
    public void AssignBrackets()
    {
        HashSet<int> withLazyBot = [];
        foreach (var (position, bot) in save.WeeklyCompetition.bots.Index())
        {
            var index = Competition.ResolveBracketIndexForTargetRank(position + 1);
            // Add returns true only the first time a bracket is seen, so a lazy bracket gets one
            // lazy rival, the one with the best target rank.
            var isLazy = Competition.Brackets[index].IsLazyUser && withLazyBot.Add(index);
            // A rival that turns lazy with 3 or more points falls back to 0, 1 or 2. One that was
            // lazy already keeps its score.
            if (isLazy && !bot.isLazyUser && bot.score >= LazyUserStartScoreMaxExclusive)
                bot.score = GetLazyUserStartScore();

            // Must compare before the next line overwrites the old values.
            save.HasChanges |= (index, isLazy) != (bot.assignedBracketIndex, bot.isLazyUser);
            (bot.assignedBracketIndex, bot.isLazyUser) = (index, isLazy);
        }
    }

    int GetLazyUserStartScore() => factory.Random.Range(0, LazyUserStartScoreMaxExclusive);

    void SimulateLateJoinProgress(TimeSpan elapsed)
    {
        if (elapsed <= lateJoinAfter)
            return;

        foreach (var bot in save.WeeklyCompetition.bots.Where(static bot => !bot.isLazyUser))
        {
            var bracket = Competition.Brackets[bot.assignedBracketIndex];
            var multiplier = float.Lerp(bracket.MinMultiplier, bracket.MaxMultiplier, dailyRandom.Value());
            // With a multiplier of 1.5, 20 base levels a day and 2.5 days elapsed, the rival gains
            // 75 points.
            bot.score += (int)MathF.Round(multiplier * Competition.BaseDailyLevels * (float)elapsed.TotalDays);
        }
    }

    /// <summary>Creates the world's rivals, or lets them catch up with the days that have passed.</summary>
    void InitializeGlobalCountryBoards()
    {
        if (arePersistentBoardsReady)
            return;

        arePersistentBoardsReady = true;
        var board = save.GlobalBoard;
        if (board.bots.Count == 0)
        {
            AddWorldBots(settings.GlobalBotCount, country: null, () => settings.GlobalScoreBaseRange);
            board.lastSimulationTime = "";
        }

        SimulateDailyGrowth(board);
        // The single | runs both calls. With || the weekly names would go unchecked whenever a
        // world name had changed.
        save.HasChanges |= factory.EnsureUniquePersistedBotNames(board.bots) | factory.EnsureUniquePersistedBotNames(save.WeeklyCompetition.bots);
        TopUpCountry(save.LastCountryCode);
    }

    void SimulateDailyGrowth(PersistentBoardData board)
    {
        var now = LeaderboardClock.Now;
        if (Dates.TryRead(board.lastSimulationTime, out var last))
        {
            var isCorrected = StoredTime.IsImpossible(last, now) && TryUndoGrowth(board, now, ref last);
            var days = (now - last).Days;
            // Days drops the fraction, so after 23 hours this returns without moving the stored
            // time, and the hours add up until a whole day has passed.
            if (days < 1 && !isCorrected)
                return;

            if (days > 1)
                KeepScores(board, last, now);

            // Each rival gets a separate draw for each day. After a corrected clock days can be
            // negative, which Enumerable.Range would reject, hence the Math.Max.
            foreach (var bot in board.bots)
                bot.score += Enumerable.Range(0, Math.Max(0, days)).Sum(_ => settings.GlobalDailyIncreaseRange.Draw(dailyRandom));
        }

        board.lastSimulationTime = Dates.Write(now);
        save.HasChanges = true;
    }

    /// <summary>
    /// Passes the shortfall as the count: 30 wanted and 12 present add 18, and a count of zero or
    /// less adds nothing.
    /// </summary>
    void TopUpCountry(string country) => AddWorldBots(
        settings.CountryBotCount - save.GlobalBoard.bots.Count(bot => bot.country == country), country,
        () => dailyRandom.Range(0, StrongCountryRivalOdds) == 0 ? settings.GlobalScoreBaseRange : settings.CountryScoreBaseRange);

    void AddWorldBots(int count, string? country, Func<ScoreRange> scoreRange)
    {
        if (count <= 0)
            return;

        var bots = save.GlobalBoard.bots;
        var usedNames = RivalFactory.NamesOf(bots);
        for (var i = 0; i < count; i++)
        {
            var bot = factory.CreateBot(bots.Count, country, usedNames);
            // The range is asked for again for each rival, so in a country top-up every newcomer
            // has its own one in five chance of the world range.
            bot.score = scoreRange().Draw(dailyRandom);
            bots.Add(bot);
            LogCreation(bot);
        }

        save.HasChanges = true;
    }
}
