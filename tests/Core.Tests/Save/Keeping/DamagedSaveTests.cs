/*
 * Plays a whole game, damages, deletes or locks the files in its data folder, and checks what the
 * next start makes of them. Win puts known coins and a level into the save, Damage cuts or deletes
 * files by pattern, Kill or Restart starts the program again, and WaitForTable advances it until
 * the game data is ready. The results are read from the program's own singletons, which belong to
 * the current run and must be fetched again after each start. The order matters: damage is done
 * after the last save and before Kill.
 */
using Quenmarsh.Leaderboard;
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Save.Keeping;

/// <summary>Starts the whole program on what is left of a player's data folder.</summary>
public sealed class DamagedSaveTests : IDisposable
{
    // Without the difficulty engine a restart commits a migration, whose archive is the last source of the level.
    readonly HeadlessGame game = Stage.PlayGame(PreparedSave.NewPlayer.Serve("DDAVersion", 0));

    /// <summary>
    /// Each test therefore begins with a finished start, whose managers and save files it can use
    /// at once.
    /// </summary>
    public DamagedSaveTests() => WaitForTable();

    /// <summary>
    /// The first text names files to cut short, the second files to delete, with patterns separated
    /// by spaces. Each row leaves one usable copy: where GameData.qmar and its .previous are both
    /// hit, BackupGameData.qmar remains, and in the last row the main save does.
    /// </summary>
    public static TheoryData<string, string> Damages => new()
    {
        { "GameData.qmar", "" },
        { "", "GameData.qmar" },
        { "GameData.qmar", "GameData.qmar.previous" },
        { "", "GameData.qmar* PreMigration*" },
        { "GameData.qmar*", "" },
        { "BackupGameData.qmar PreMigration*", "preferences.json" },
    };

    /// <summary>
    /// A property and not a field, since a new start loads a new object.
    /// </summary>
    static GameData Player => GlobalVariables.GameData;

    static float Coins => MoneyManager.Instance!.GetCurrentMoneyAmount();

    /// <summary>
    /// Follows the host, whose folder one test replaces.
    /// </summary>
    string Folder => game.Host.Folder;

    public void Dispose() => game.Dispose();

    [Theory]
    [MemberData(nameof(Damages))]
    public void Nothing_is_lost_while_one_copy_is_whole(string cut, string gone)
    {
        Win(coins: 777, stage: 7);
        Damage(cut, gone);

        // Kill and not Restart, because a regular end could write a whole save over the damage.
        game.Kill();
        WaitForTable();
        Assert.Equal((777, 7), (Coins, Player.Player.CheckPointRealStage));
    }

    [Fact]
    public void Without_a_valid_copy_a_new_save_is_built_and_the_files_are_kept()
    {
        Win(coins: 777, stage: 7);
        // Also hits the saves of features, such as leaderboardsaveso.qmar. The empty second text
        // yields no pattern, so nothing is deleted.
        Damage(cut: "*.qmar*", gone: "");
        var damaged = File.ReadAllBytes(Path.Combine(Folder, "GameData.qmar"));

        game.Kill();
        WaitForTable();
        Assert.NotEqual(777, Coins);
        // Looks through subfolders and compares contents, so the damaged save may have been moved
        // but must still exist byte for byte.
        Assert.Contains(
            Directory.GetFiles(Folder, "GameData.qmar", SearchOption.AllDirectories),
            file => File.ReadAllBytes(file).AsSpan().SequenceEqual(damaged));

        // The new save must work as well: it takes a win and survives a regular restart.
        Win(coins: 888, stage: 2);
        game.Restart();
        WaitForTable();
        Assert.Equal(888, Coins);
    }

    [Fact]
    public void Going_back_to_the_pre_migration_copy_is_logged_and_keeps_the_damaged_files()
    {
        // This restart commits the migration, so the archive is made before the win and still
        // holds level 1. That is why level 1, not 7, is expected after the recovery.
        game.Restart();
        WaitForTable();
        Win(coins: 777, stage: 7);
        Damage(cut: "GameData* BackupGameData*", gone: "");
        // ToDictionary reads the files now, after the cut and before the start that sets them
        // aside under the added ".damaged".
        var damaged = FilesOf("GameData* BackupGameData*").ToDictionary(file => file, File.ReadAllBytes);

        using var errors = new LoggedErrors();
        game.Kill();
        WaitForTable();

        Assert.Equal(1, Player.Player.CheckPointRealStage);
        Assert.Contains(errors, error => error.Contains("pre-migration copy"));
        Assert.All(damaged, file => Assert.Equal(file.Value, File.ReadAllBytes(file.Key + ".damaged")));
    }

    [Fact]
    public void A_lost_board_is_rebuilt_at_the_last_known_level()
    {
        // Here the win comes before the restart, so the migration already sees level 7. Afterwards
        // the archive is cut too, and no whole copy of the board is left.
        Win(coins: 777, stage: 7);
        game.Restart();
        WaitForTable();
        Damage(cut: "GameData* BackupGameData* PreMigration*", gone: "");

        game.Kill();
        WaitForTable();
        game.Frame();
        Assert.True(GamePlayUIController.Instance!.CheckPointBarUIController.badgeText!.Object.IsActive);
        Assert.Equal(7, Player.Player.CheckPointRealStage);
        // Level 7 alone is not enough: the last opened coin must match the balance, and at least
        // one slot must hold coins.
        Assert.Equal(BalancesController.Instance.GameplayLevelUpBalance.GetRealLevelUpPoint(5)!.VudoNumber, GlobalVariables.CurrentLevelData.GetLastOpenedVudoNumber());
        Assert.Contains(GlobalVariables.CurrentLevelData.Slots, slot => slot.PlacedVudoIndexes.Count > 0);
    }

    [Fact]
    public void A_recovery_that_is_killed_at_any_moment_leads_to_the_same_level()
    {
        using var player = new OlderPlayer { Configure = static config => config.DDAVersion = 0 };
        player.Leave(static save => save.Player.CheckPointRealStage = 7);
        Assert.True(player.Start());
        player.Game.Restart();
        Assert.True(player.Start());
        foreach (var file in Directory.GetFiles(player.Folder, "*GameData*"))
            File.WriteAllBytes(file, File.ReadAllBytes(file)[..100]);

        // The recording disk is put in after the damage, so it captures the steps of the recovery
        // and not those before it.
        var moments = new InterruptionPoints(player.Folder);
        (player.Disk, player.Configure) = (moments, null);
        Assert.True(player.Start());
        Assert.Equal(7, Player.Player.CheckPointRealStage);
        // Recording ends before the replays, which would otherwise add moments to the collection
        // being walked.
        player.Disk = null;

        // Fewer than 10 moments would mean that the recording missed the recovery; the upper bound
        // keeps the number of replays in check.
        Assert.InRange(moments.Folders.Count(), 10, 200);
        foreach (var moment in moments.Folders)
        {
            player.Folder = moment;
            Assert.True(player.Start(), moment);
            // The folder is in both tuples only so that a failure names the moment.
            Assert.Equal((moment, 7), (moment, Player.Player.CheckPointRealStage));
        }
    }

    [Fact]
    public void An_unusable_data_folder_does_not_stop_play()
    {
        var file = Path.Combine(Folder, "a file");
        File.WriteAllText(file, "");
        // A path below an ordinary file cannot become a directory, so nothing can be created
        // there.
        game.Host.Folder = Path.Combine(file, "data");
        game.Restart();

        WaitForTable();
        Assert.True(SaveLoadController.Instance!.IsTemporaryRecovery);
        game.Frame();
        // The player must be told which folder is unusable.
        Assert.Contains(Scenes.All<Label>(), label => label.Text.ToString().Contains(game.Host.Folder));
        Win(coins: 555, stage: 2);
        Scenes.Reload();
        game.Frame();
        WaitForTable();
        // Within the same run the progress survives a scene change although the data folder cannot
        // be used.
        Assert.Equal(555, Coins);
    }

    [Fact]
    public void A_save_that_another_program_holds_stays_and_play_goes_on_with_the_backup()
    {
        Win(coins: 777, stage: 7);
        var main = Path.Combine(Folder, "GameData.qmar");
        var held = File.ReadAllBytes(main);
        string temporary;
        // FileShare.None keeps the program from opening the main save until this block ends.
        using (new FileStream(main, FileMode.Open, FileAccess.Read, FileShare.None))
        {
            game.Kill();
            WaitForTable();
            Assert.Equal((true, 777, 7), (SaveLoadController.Instance!.IsTemporaryRecovery, Coins, Player.Player.CheckPointRealStage));
            game.Frame();
            var notice = Assert.Single(Scenes.All<Label>(), static label => label.Text == Texts.Get("Save_Held"));
            // Hides the notice, so that its return after the purchase attempt can be seen.
            notice.Object.Parent!.SetActive(false);
            IAPManager.Instance!.Buy(IAPProductType.coinpack_scaled1, IAPLocation.Unknown);
            game.Frame();
            Assert.True(notice.Object.IsActive);
            // Win asserts that saving succeeds, even in a temporary game. These values must stay
            // out of the held save, which is compared byte for byte below.
            Win(coins: 1, stage: 8);
            temporary = SaveLoadController.Instance!.Facade.DirectoryPath;
        }

        Assert.Equal(held, File.ReadAllBytes(main));
        game.Kill();
        WaitForTable();
        // Once released, the main save counts again: 777 and 7, not the temporary 1 and 8.
        Assert.Equal((false, 777, 7), (SaveLoadController.Instance!.IsTemporaryRecovery, Coins, Player.Player.CheckPointRealStage));
        game.Restart();
        Assert.False(Directory.Exists(temporary));
    }

    [Theory]
    [InlineData("GameData.qmar")]
    [InlineData("leaderboardsaveso.qmar leaderboardsaveso.qmar.copy")]
    [InlineData("savedobjects.key savedobjects.key.copy")]
    public void The_start_waits_for_a_save_that_another_program_holds_for_a_moment(string names)
    {
        Win(coins: 777, stage: 12);
        // Changed after Win and saved once more, so 888 shows that the newest save was read and
        // not what Win left behind.
        MoneyManager.Instance!.SetMoneyAmount(888);
        LeaderboardManager.Instance!.Save.TotalLifetimeScore = 99;
        LeaderboardManager.Instance.Save.SaveManual();
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
        // ToList opens the files now. Select is lazy, and without it they would be opened only in
        // the ForEach that should release them.
        var held = FilesOf(names).Select(static file => new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.None)).ToList();
        game.Kill();
        // The waiting message must appear while the files are still held.
        Assert.True(game.AdvanceUntil(static () => Scenes.All<Label>(hidden: false).Exists(static label => label.Text == Texts.Get("Save_WaitsForHeld"))));
        game.Advance(2);
        held.ForEach(static file => file.Dispose());

        WaitForTable();
        Assert.Equal((false, 888, 99), (SaveLoadController.Instance!.IsTemporaryRecovery, Coins, LeaderboardManager.Instance!.Save.TotalLifetimeScore));
    }

    [Theory]
    [InlineData("leaderboardsaveso.qmar*")]
    [InlineData("savedobjects.key*")]
    public void A_features_file_that_another_program_keeps_leads_to_a_temporary_game(string names)
    {
        Win(coins: 777, stage: 12);
        LeaderboardManager.Instance!.Save.TotalLifetimeScore = 99;
        LeaderboardManager.Instance.Save.SaveManual();
        var held = FilesOf(names).Select(static file => new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.None)).ToList();
        game.Kill();
        WaitForTable();
        // The files are never released during this start, so it gives up waiting. The main save is
        // readable and still supplies the 777.
        Assert.Equal((true, 777), (SaveLoadController.Instance!.IsTemporaryRecovery, Coins));

        held.ForEach(static file => file.Dispose());
        game.Restart();
        WaitForTable();
        Assert.Equal((false, 777, 99), (SaveLoadController.Instance!.IsTemporaryRecovery, Coins, LeaderboardManager.Instance!.Save.TotalLifetimeScore));
    }

    [Fact]
    public void A_save_that_is_held_while_the_scene_changes_costs_nothing()
    {
        Win(coins: 777, stage: 7);
        MoneyManager.Instance!.SetMoneyAmount(888);
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
        using (new FileStream(Path.Combine(Folder, "GameData.qmar"), FileMode.Open, FileAccess.Read, FileShare.None))
        {
            Scenes.Reload();
            game.Frame();
            WaitForTable();
            Assert.Equal((false, 888), (SaveLoadController.Instance!.IsTemporaryRecovery, Coins));
        }

        // With the save free again, the running game gets two seconds to write what it could not
        // before Kill ends it.
        game.Advance(2);
        game.Kill();
        WaitForTable();
        Assert.Equal(888, Coins);
    }

    [Fact]
    public void A_save_that_is_held_for_a_moment_while_the_player_quits_costs_nothing()
    {
        const int HeldMilliseconds = 1500;
        Win(coins: 777, stage: 7);
        MoneyManager.Instance!.SetMoneyAmount(888);
        var held = new FileStream(Path.Combine(Folder, "GameData.qmar"), FileMode.Open, FileAccess.Read, FileShare.None);
        // Task.Delay runs in real time, not game time, and the default scheduler releases the save
        // on a pool thread while Restart occupies this one.
        _ = Task.Delay(HeldMilliseconds).ContinueWith(_ => held.Dispose(), TaskScheduler.Default);

        game.Restart();
        WaitForTable();
        Assert.Equal(888, Coins);
    }

    [Fact]
    public void A_clock_that_was_set_back_changes_nothing()
    {
        Win(coins: 777, stage: 7);
        // From here on new saves carry an earlier time than the old ones. The final 888 shows that
        // the choice of a copy does not rest on the date alone.
        game.Host.Utc = game.Host.Utc.AddYears(-3);
        game.Restart();

        WaitForTable();
        Assert.Equal(777, Coins);
        Win(coins: 888, stage: 8);
        game.Kill();
        WaitForTable();
        Assert.Equal(888, Coins);
    }

    [Fact]
    public void Reset_progress_is_never_restored_by_a_recovery()
    {
        Win(coins: 777, stage: 7);
        SaveLoadController.Instance!.ResetAllProgress();
        Scenes.Reload();
        game.Frame();
        WaitForTable();
        Assert.Equal(1, Player.Player.CheckPointRealStage);

        // Cutting the main save forces the recovery to use another copy, and that one must not
        // hold the 777 from before the reset.
        Damage(cut: "GameData.qmar", gone: "");
        game.Kill();
        WaitForTable();
        Assert.Equal(1, Player.Player.CheckPointRealStage);
        Assert.NotEqual(777, Coins);
    }

    /// <summary>
    /// Sets the values directly instead of playing for them. After one call the copies beside the
    /// main save must hold them too, since the damage tests may leave only one of those.
    /// </summary>
    static void Win(float coins, int stage)
    {
        MoneyManager.Instance!.SetMoneyAmount(coins);
        Player.Player.CheckPointRealStage = stage;
        SaveLoadController.Instance!.SaveRewardData("Test");
        Assert.True(SaveLoadController.Instance.TrySaveGameData());
    }

    /// <summary>
    /// The limit is in game time; a start that needs more fails the test here.
    /// </summary>
    void WaitForTable() => Assert.True(game.AdvanceUntil(() => SaveLoadController.IsGameDataReady, atMost: 15));

    void Damage(string cut, string gone)
    {
        // Cuts files to their first 100 bytes, so they exist but are incomplete. A file with fewer
        // than 100 bytes would make the range throw.
        foreach (var file in FilesOf(cut))
            File.WriteAllBytes(file, File.ReadAllBytes(file)[..100]);

        foreach (var file in FilesOf(gone))
            File.Delete(file);
    }

    /// <summary>
    /// Matches names directly in the data folder, not in subfolders. A pattern covers the whole
    /// name, so "GameData*" leaves BackupGameData.qmar out.
    /// </summary>
    IEnumerable<string> FilesOf(string patterns) =>
        patterns.Split(' ', StringSplitOptions.RemoveEmptyEntries).SelectMany(pattern => Directory.GetFiles(Folder, pattern));
}
