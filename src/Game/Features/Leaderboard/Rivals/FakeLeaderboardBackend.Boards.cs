/*
 * Builds each board on request from the saved rivals and a freshly made row for the player, so no
 * ranked list is kept here. Both fetch methods go through BuildBoard, which picks the rivals and
 * the matching player score by the id's prefix, and then Ranked, which merges and ranks them. The
 * fetches differ only in which rows they cut out, and they log the result if the developer switch
 * is on.
 */
namespace Quenmarsh.Leaderboard;

/// <summary>Builds the boards. The start of an id tells which board it names.</summary>
partial class FakeLeaderboardBackend
{
    const string GlobalIdPrefix = "global";
    const string CountryIdPrefix = "country_";

    /// <summary>A developer switch: logs every fetch with its rows.</summary>
    public static bool LogsOperations { get; set; }

    /// <summary>A developer switch: logs every new rival.</summary>
    public static bool LogsBotCreation { get; set; }

    /// <summary>The first rows of a board.</summary>
    public List<LeaderboardEntry> FetchLeaderboard(string boardId, int limit = int.MaxValue)
    {
        // The cut comes after ranking, so the player's row is missing if it lies beyond the limit.
        // A limit above the board's size returns all rows.
        List<LeaderboardEntry> entries = [.. BuildBoard(boardId).Take(limit)];
        LogFetch(boardId, entries, $"FetchLeaderboard [{boardId}] returned {entries.Count} entries");
        return entries;
    }

    /// <summary>The player's row, with up to <paramref name="halfWindow"/> rows on each side.</summary>
    public List<LeaderboardEntry> FetchAroundPlayer(string boardId, int halfWindow)
    {
        var board = BuildBoard(boardId);
        // Ranked appends the player to every board, which is why First can do without a fallback.
        var rank = board.First(static entry => entry.IsLocalPlayer).Rank;
        // Compares ranks instead of slicing by index, so the ends need no bounds check: rank 10
        // with a half window of 3 keeps ranks 7 to 13, and rank 1 keeps 1 to 4.
        var entries = board.FindAll(entry => Math.Abs(entry.Rank - rank) <= halfWindow);
        LogFetch(boardId, entries, $"FetchAroundPlayer [{boardId}] returned {entries.Count} entries around rank {rank}");
        return entries;
    }

    static void LogOperation(string line)
    {
        if (LogsOperations)
            Log.Info($"[Leaderboard] {line}");
    }

    static void LogFetch(string boardId, List<LeaderboardEntry> entries, string summary)
    {
        // Leaves before the loop, so the rows aren't walked through while logging is off.
        if (!LogsOperations)
            return;

        foreach (var entry in entries)
            LogOperation($"[{boardId}] Rank:{entry.Rank} Name:{entry.DisplayName} Score:{entry.Score} {entry.Visuals}");

        LogOperation(summary);
    }

    static void LogCreation(BotData bot)
    {
        if (LogsBotCreation)
        {
            Log.Info($"[Leaderboard] Bot Created: {bot.name} ({bot.id}) | Country: {bot.country} | Score: {bot.score} | "
                + $"Avatar: {bot.avatarId} | Frame: {bot.frameId} | Badge: {bot.badgeId} | TextDisplay: {bot.textDisplayId}");
        }
    }

    /// <summary>Every id that names neither the world nor a country shows the one saved weekly competition.</summary>
    List<LeaderboardEntry> BuildBoard(string boardId)
    {
        // Prefixes match in any letter case, and whatever follows "global" is ignored.
        var isCountry = boardId.StartsWith(CountryIdPrefix, StringComparison.OrdinalIgnoreCase);
        if (!isCountry && !boardId.StartsWith(GlobalIdPrefix, StringComparison.OrdinalIgnoreCase))
            return Ranked(save.WeeklyCompetition.bots, save.CurrentWeeklyPoints);

        // Both the world and the country boards read the same saved rivals, so these must be set
        // up before either is ranked.
        InitializeGlobalCountryBoards();
        if (!isCountry)
            return Ranked(save.GlobalBoard.bots, save.TotalLifetimeScore);

        // "country_de" gives "DE". The upper case matters, as the filter below compares the
        // rivals' country codes exactly.
        var country = boardId[CountryIdPrefix.Length..].ToUpperInvariant();
        TopUpCountry(country);
        // The filter runs after the top-up, so newly added rivals of the country are included. The
        // player is ranked here with the lifetime score, as on the world board.
        return Ranked(save.GlobalBoard.bots.Where(bot => bot.country == country), save.TotalLifetimeScore);
    }

    /// <summary>
    /// The caller chooses the player's score to suit the board: this week's points for the weekly
    /// one, the lifetime total for the others. The player's row joins the rivals before the ranks
    /// are assigned, so it takes part in the ranking like theirs.
    /// </summary>
    List<LeaderboardEntry> Ranked(IEnumerable<BotData> bots, long localScore)
    {
        var player = new LeaderboardEntry
        {
            PlayerId = LeaderboardEntry.LocalPlayerId,
            DisplayName = settings.LocalPlayerName,
            CountryCode = save.LastCountryCode,
            Score = localScore,
            Visuals = LocalVisuals,
        };
        return LeaderboardEntry.ReassignRanks(bots.Select(ToEntry).Append(player));
    }

    /// <summary>
    /// Leaves the rank unset; ReassignRanks gives it once all rows are together.
    /// </summary>
    LeaderboardEntry ToEntry(BotData bot) =>
        new() { PlayerId = bot.id, DisplayName = bot.name, CountryCode = bot.country, Score = bot.score, Visuals = VisualsOf(bot) };
}
