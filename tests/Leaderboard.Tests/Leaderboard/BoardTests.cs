/*
 * Checks how the leaderboards keep, repair and present their data: rivals' scores over time, the
 * country picked from the device language, damaged saves, unreadable times, visuals, display names
 * and avatars. The tests that need a running game build a PlayedLevel from a prepared player,
 * change the clock, the language or the files, and restart the game so that it has to load its
 * state again. They read the result through Manager, which looks up the current instance at each
 * use. The last two tests call the name and avatar helpers directly and need no game.
 */
using Newtonsoft.Json.Linq;
using Quenmarsh.Core.SaveSystem;
using Quenmarsh.Leaderboard;
using Quenmarsh.Vellacor.Endless.Leaderboard;
using static Game.Tests.Leaderboards.Ranks;

namespace Game.Tests.Leaderboards;

public sealed class BoardTests
{
    const string FileName = "leaderboardsaveso.qmar";

    /// <summary>
    /// World rivals gain points for completed days only, and the unused part of a day carries over.
    /// After 0.9 days nothing moves; 2.3 more make 3.2 days, so each rival gains three days' worth,
    /// 54 to 75 points.
    /// </summary>
    [Fact]
    public void Rivals_stay_from_run_to_run_and_grow_by_whole_days()
    {
        using var level = new PlayedLevel(Player(12, "Monday 12:00"));
        var before = Scores();
        Assert.All(before.Values, static score => Assert.InRange(score, 1000, 25000));
        level.StayAway(0.9);
        Assert.Equal(before, Scores());

        level.StayAway(2.3);
        Assert.Equal(before.Count, Scores().Count);
        Assert.All(Scores(), rival => Assert.InRange(rival.Value - before[rival.Key], 3 * 18, 3 * 25));

        // Keyed by display name, so a rival who was swapped for another between two readings makes
        // the lookup in before fail instead of passing unnoticed.
        static Dictionary<string, long> Scores() => Manager.LastGlobalSnapshot!.Entries
            .Where(static entry => !entry.IsLocalPlayer).ToDictionary(static entry => entry.DisplayName, static entry => entry.Score);
    }

    /// <summary>
    /// The three jumps add up to zero, for example 400 + 2 - 402, so the clock ends where it began
    /// and no score may differ. The 2.1 days that follow must count from that point as two whole
    /// days, 36 to 50 points.
    /// </summary>
    [Theory]
    [InlineData(400)]
    [InlineData(31)]
    [InlineData(-6000)]
    public void A_session_on_a_wrong_clock_moves_no_rival(int days)
    {
        using var level = new PlayedLevel(Player(12, "Monday 12:00"));
        var before = Scores();
        level.StayAway(days);
        level.StayAway(2);
        level.StayAway(-days - 2);
        Assert.Equal(before, Scores());

        level.StayAway(2.1);
        Assert.All(Scores().Zip(before), static score => Assert.InRange(score.First - score.Second, 2 * 18, 2 * 25));

        // Reads the saved rivals in their stored order, because the test pairs old and new scores
        // by position.
        static List<long> Scores() => Manager.Save.GlobalBoard.bots.ConvertAll(static bot => bot.score);
    }

    [Fact]
    public void The_device_language_picks_a_country_whose_board_has_its_own_names()
    {
        using var level = new PlayedLevel(Player(12, "Monday 12:00"));
        foreach (var (language, country) in ((string, string)[])[("ko", "KR"), ("pt", "BR"), ("fi", "US")])
        {
            // The language is changed before the restart, so the new session meets it at start.
            // Finnish is expected to lead to the US board, which covers a language without a board
            // of its own.
            level.Host.Machine = level.Host.Machine with { Language = language };
            level.Restart();
            var board = Manager.LastCountrySnapshot!;
            var names = Assets.Load<string>($"leaderboard/names/{country}").Split('\n');
            Assert.Equal(($"country_{country}", 50), (board.BoardId, board.Entries.Count));
            Assert.All(board.Entries.Where(static entry => !entry.IsLocalPlayer), entry => Assert.Contains(entry.DisplayName, names));
        }

        Assert.All(Manager.Backend.Settings.SupportedCountries, static config => Assert.True(Texts.Has($"Leaderboard_CountryName_{config.CountryCode}")));
    }

    /// <summary>
    /// The first case is written as plain text, the others through the normal encrypted save, so
    /// they decrypt well and fail only on their content: cut-off JSON, an impossible week id, a
    /// null rival and negative points.
    /// </summary>
    [Theory]
    [InlineData("not encrypted", false)]
    [InlineData("{ \"lastWeeklyId\": ", true)]
    [InlineData("{ \"lastWeeklyId\": \"weekly_soon\" }", true)]
    [InlineData("{ \"weeklyCompetition\": { \"bots\": [ null ] } }", true)]
    [InlineData("{ \"currentWeeklyPoints\": -4 }", true)]
    public void A_damaged_file_is_set_aside_and_the_boards_start_fresh(string text, bool isEncrypted)
    {
        using var level = new PlayedLevel(Player(45, "Monday 12:00"));
        WinLevels(2);
        var saved = SavedObject<JRaw>.OnPath(Path.Combine(level.Host.Folder, FileName));
        // JRaw passes its text to the JSON writer unchanged, which lets the test store even
        // incomplete JSON.
        saved.data = new JRaw(text);
        if (isEncrypted)
            saved.SaveJson();
        else
            saved.WriteAtomically(text);

        // The copy beside the save goes too, so that the restart can't fall back on it.
        File.Delete(Files.CopyOf(saved.FilePath));
        var damaged = File.ReadAllText(saved.FilePath);
        level.Restart();

        // The two levels won earlier would show as points if the old state had survived. A fresh
        // weekly board has 16 entries, the player among them.
        Assert.Equal((0, 16), (Manager.CurrentWeeklyPoints, Manager.LastWeeklySnapshot!.Entries.Count));
        // Compares contents, not names, so the file that was set aside may have any name that
        // begins like the save.
        Assert.Contains(Directory.GetFiles(level.Host.Folder, "leaderboardsaveso*"), file => File.ReadAllText(file) == damaged);
    }

    [Fact]
    public void Unreadable_times_and_baselines_are_replaced()
    {
        using var level = new PlayedLevel(Player(45, "Tuesday 12:00"));
        var (weekly, world) = (RivalScores[0], Manager.Save.GlobalBoard.bots[0].score);
        Manager.Save.GlobalBoard.lastSimulationTime = Manager.Save.WeeklyCompetition.lastSimulationTime = "yesterday";
        Manager.Save.SaveManual();
        // ToList copies the keys first, since writing preferences while their collection is
        // enumerated could break the loop.
        foreach (var key in Preferences.Keys.Keys.Where(static key => key.StartsWith("LeaderboardWeeklyBotPaceLimiter", StringComparison.Ordinal)).ToList())
            Preferences.SetText(key, "-1");

        level.Restart();
        Assert.Equal(weekly, RivalScores[0]);
        // Just over one day, because world rivals move by whole days only.
        level.StayAway(1.01);
        Assert.True(RivalScores[0] > weekly && Manager.Save.GlobalBoard.bots[0].score > world);
    }

    [Fact]
    public void A_window_around_the_player_stops_at_the_boards_end_and_only_stored_visuals_survive_a_restart()
    {
        using var level = new PlayedLevel(Player(45, "Friday 12:00"));
        // A player without points is last of 16, so a window of five to both sides has nothing
        // below and holds ranks 11 to 16.
        var window = Manager.Backend.FetchAroundPlayer(Manager.CurrentWeeklyId, halfWindow: 5);
        Assert.Equal(Enumerable.Range(11, 6), window.Select(static entry => entry.Rank));

        var (stored, unsaved, visuals) = (window[0].PlayerId, window[1].PlayerId, new PlayerVisuals(3, 2, 1, 0));
        Manager.Backend.SetWeeklyBotVisuals(stored, visuals);
        Manager.Backend.SetBotVisuals(unsaved, visuals);
        // Within the session both ways of setting visuals work alike; they differ only after the
        // restart.
        Assert.Equal(2, Manager.Backend.FetchLeaderboard(Manager.CurrentWeeklyId).Count(entry => entry.Visuals == visuals));

        level.Pass(0);
        level.Restart();
        Assert.Equal((visuals, PlayerVisuals.Unchosen), (Manager.Backend.GetPlayerVisuals(stored), Manager.Backend.GetPlayerVisuals(unsaved)));
    }

    [Fact]
    public void Missing_and_repeated_names_are_made_unique_and_the_player_keeps_theirs()
    {
        (string Id, string Name)[] rows = [("b1", "Alex"), ("b2", "alex "), ("b3", "ALEX"), ("abc", "---"), ("b4", "Sam"), ("local", "Sam")];
        var board = new LeaderboardSnapshot(
            LeaderboardType.Global, "global", [.. rows.Select(static row => new LeaderboardEntry { PlayerId = row.Id, DisplayName = row.Name })], default);
        // Names are compared without regard to case or outer spaces, and repeats take the first
        // spelling with a number. A name without letters gives way to a generated one. Only the id
        // "local" marks the last row as the player's, which keeps "Sam" although a rival had it
        // first.
        LeaderboardSnapshotSanitizer.EnsureUniqueDisplayNames(board);
        Assert.Equal(["Alex", "Alex 2", "Alex 3", "Player2331", "Sam 2", "Sam"], board.Entries.Select(static entry => entry.DisplayName));
    }

    /// <summary>
    /// A pick other than the player's index 2 is kept. A clash is resolved by rank: pick 2 becomes
    /// 0 at rank 3 and 3 at rank 5.
    /// </summary>
    [Theory]
    [InlineData(1, 3, 1)]
    [InlineData(2, 3, 0)]
    [InlineData(2, 5, 3)]
    public void A_rival_never_wears_the_players_avatar(int pick, int rank, int expected) =>
        Assert.Equal(expected, LeaderboardIdentities.RivalIndex(pick, playerIndex: 2, count: 5, rank, "seed"));
}
