/*
 * Runs the save controller in a headless game on a test disk and checks when it writes, when it
 * holds back and what a restart finds. The constructor builds the scene, completes start-up
 * through Begin and drops the writes this caused, so a test starts with an empty list. The tests
 * then change Player or Preferences, let time pass, and look at the names taken from the disk or
 * at the state after Kill, which brings back only what had been written.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Save.Keeping;

public sealed class SaveCadenceTests : IDisposable
{
    readonly TestDisk disk = new();
    readonly HeadlessGame game;

    public SaveCadenceTests()
    {
        game = Stage.Play(scene =>
        {
            scene.Add<GameEventManager>();
            scene.Add<SaveLoadController>(save => save.Facade = new(files: disk));
            scene.Add<GameStateManager>();
        });
        Begin();
        // Count runs through the sequence and so takes the start-up writes off the disk's list;
        // otherwise the first WrittenWithin would report them as its own.
        _ = disk.TakeWritten().Count();
    }

    /// <summary>
    /// Looked up on each use, so that after a reload or restart the tests talk to the current
    /// controller and not to the one before it.
    /// </summary>
    static SaveLoadController Save => SaveLoadController.Instance!;

    static GameData Player => GlobalVariables.GameData;

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_save_is_written_every_half_minute_and_its_backup_a_little_later()
    {
        // The main save comes every 30 seconds, the backup once a minute, 5 seconds after every
        // second main save. Seconds are rounded, so the length of a frame doesn't matter.
        Assert.Equal(
            ["GameData 30", "GameData 60", "BackupGameData 65", "GameData 90", "GameData 120", "BackupGameData 125"],
            WrittenWithin(130).Select(save => $"{save.Name} {save.Second:0}"));
    }

    [Fact]
    public void Important_moments_are_saved_at_once_but_never_half_a_payment()
    {
        GameEventManager.Instance!.Raise(null, EventTypes.CHECKPOINT_REACHED);
        game.Advance(0.05f);
        GameEventManager.Instance.Raise(null, EventTypes.TABLE_CHANGED_SAVE_IT);
        // WrittenWithin starts its clock 0.05 seconds after the first event, so that time is added
        // back. The single entry shows that both events share one write, 0.1 seconds after the
        // first.
        Assert.Equal(["0.1"], WrittenWithin(2).Select(save => $"{save.Second + 0.05:0.0}"));

        GrantInProgress.Run("a claim", () =>
        {
            Save.RequestGameDataSave();
            Assert.Empty(WrittenWithin(2));
            Assert.False(Save.TrySaveGameData());
        });
        // Both attempts during the grant were held back, yet they are made up for by exactly one
        // write once it is over.
        Assert.Single(WrittenWithin(2));
    }

    [Fact]
    public void A_save_that_failed_on_a_full_disk_survives_a_reload_and_is_written_later()
    {
        disk.IsFull = true;
        Player.UserName = "Ada";
        Assert.False(Save.TrySaveGameData());
        // An ordinary save reports the full disk by returning false, while a reward save throws,
        // so its caller can't take the reward for stored.
        Assert.Throws<IOException>(() => Save.SaveRewardData("Test"));

        Scenes.Reload();
        game.Frame();
        // The reloaded controller needs the test disk again before start-up saves anything. The
        // disk is still full at this point.
        Save.Facade = new(files: disk);
        Save.SaveGameDataForStartup();
        Begin();
        // No write has succeeded since the name was set, so it can only have been kept in memory.
        Assert.Equal("Ada", Player.UserName);

        game.Advance(3);
        Assert.True(Save.HasUnwrittenProgress);
        disk.IsFull = false;
        // No new save is asked for: the controller's own retry has to notice the free space within
        // 1.5 seconds.
        game.Advance(1.5f);
        Assert.False(Save.HasUnwrittenProgress);

        game.Kill();
        Assert.Equal("Ada", Player.UserName);
    }

    [Theory]
    [InlineData(false, "Ada")]
    [InlineData(true, "")]
    public void Progress_after_a_start_on_a_full_disk_is_written_once_there_is_room(bool isNew, string known)
    {
        Player.UserName = "Ada";
        Assert.True(Save.TrySaveGameData());
        // Without any files the next start is that of a new player; otherwise it loads the save
        // written above.
        if (isNew)
            Array.ForEach(Directory.GetFiles(game.Host.Folder), File.Delete);

        disk.IsFull = true;
        game.Kill();
        Assert.Equal((false, known), (Save.IsTemporaryRecovery, Player.UserName));

        Begin();
        // Changed while nothing can be written. The test requests no save itself, so the 5 found
        // after Kill shows that the pending progress was written in the two seconds with room.
        Player.Player.CheckPointRealStage = 5;
        game.Advance(3);
        disk.IsFull = false;
        game.Advance(2);
        game.Kill();
        Assert.Equal(5, Player.Player.CheckPointRealStage);
    }

    [Fact]
    public void The_best_copy_is_used_even_if_the_damaged_save_cannot_be_repaired()
    {
        Player.UserName = "Ada";
        Save.SaveRewardData("Test");
        var main = Path.Combine(game.Host.Folder, "GameData.qmar");
        // The first 100 bytes are no complete save, so the name can only come from the backup that
        // SaveRewardData wrote. The full disk then keeps the main file from being repaired, which
        // is what IsTemporaryRecovery reports.
        File.WriteAllBytes(main, File.ReadAllBytes(main)[..100]);
        disk.IsFull = true;

        game.Kill();
        Assert.True(Save.IsTemporaryRecovery);
        Assert.Equal("Ada", Player.UserName);
    }

    [Theory]
    [InlineData("minimised")]
    [InlineData("closed")]
    [InlineData("paid")]
    public void Pause_quit_and_reward_saves_reach_the_disk(string how)
    {
        Player.UserName = "Ada";
        if (how == "minimised")
            game.Runtime.Pause(true);
        else if (how == "closed")
            game.Runtime.Quit();
        else
            Save.SaveRewardData("Test");

        game.Kill();
        Assert.Equal("Ada", Player.UserName);
        // Only the reward save writes the backup at once; pausing and quitting write just the main
        // save.
        Assert.Equal(how == "paid", Save.Facade.FileExists("BackupGameData"));
    }

    /// <summary>As by a backup program that reads the file: Windows then lets others read it, but not replace it.</summary>
    [Fact]
    public void A_save_that_is_refused_at_first_is_written_before_the_program_ends()
    {
        // The condition holds for the first three times it is asked and then no more. No time is
        // advanced between Quit and Kill, so Quit itself has to outlast the refusals.
        var refusals = 3;
        Save.Facade = new(files: new FailingFiles { IsFull = () => refusals-- > 0 });
        Player.UserName = "Ada";
        game.Runtime.Quit();

        game.Kill();
        Assert.Equal("Ada", Player.UserName);
    }

    [Fact]
    public void During_a_change_of_account_nothing_is_written_and_after_a_refused_one_all_is()
    {
        Save.PauseCloudWrites(true);
        Assert.False(SaveLoadController.IsGameDataReady);
        Assert.False(Save.TrySaveGameData());
        // A save refused during the pause doesn't count as unwritten progress. The 40 seconds
        // below include the moment when a timed save would be due.
        Assert.False(Save.HasUnwrittenProgress);
        Assert.Empty(WrittenWithin(40));

        Save.PauseCloudWrites(false);
        // One save follows the release at once and the half-minute rhythm starts anew from there.
        // The window of 64 seconds ends before a backup would be due at 65.
        Assert.Equal(["GameData 0", "GameData 30", "GameData 60"], WrittenWithin(64).Select(save => $"{save.Name} {save.Second:0}"));
    }

    [Theory]
    [InlineData("background")]
    [InlineData("immediate")]
    [InlineData("reward")]
    public void A_failed_preference_flush_is_reported_and_retried(string kind)
    {
        var outcomes = new List<object>();
        Save.SaveHealthSink = report => outcomes.Add(report["Outcome"]);
        // A folder under the name of the temporary file makes the preferences fail to write, while
        // the save file itself still succeeds.
        var blocker = Directory.CreateDirectory(Path.Combine(game.Host.Folder, "preferences.json.tmp"));
        Preferences.SetInt("Hearts", 3);

        if (kind == "background")
            Save.RequestGameDataSave();
        else if (kind == "immediate")
            Assert.False(Save.TrySaveGameData());
        else
            Assert.Throws<IOException>(() => Save.SaveRewardData("Test"));

        game.Advance(2.5f);
        // The save file is on the disk, but progress counts as written only when the preferences
        // are too.
        Assert.True(Save.HasUnwrittenProgress);
        Assert.Contains("FileWrittenPrefsFailed", outcomes);

        blocker.Delete();
        game.Advance(1.5f);
        Assert.False(Save.HasUnwrittenProgress);
        game.Kill();
        Assert.Equal(3, Preferences.GetInt("Hearts"));
    }

    [Fact]
    public void Every_file_is_flushed_to_the_device_before_it_replaces_a_save()
    {
        Save.SaveRewardData("Test");
        Assert.True(Save.TrySaveGameData());

        // The reward save writes the main file and the backup, the ordinary one the main file
        // again: three in all.
        Assert.Equal(3, disk.TakeWritten().Count());
        Assert.Empty(disk.PromotedUnflushed);
    }

    [Fact]
    public void The_real_file_operations_flush_through_to_the_device()
    {
        using var file = new FlushRecorder(Path.Combine(game.Host.Folder, "file"));
        new Quenmarsh.SaveLoadManager.SaveFileOperations().Flush(file);
        Assert.True(file.ReachedDevice);
    }

    [Fact]
    public void Feature_isolation_clears_feature_state_but_keeps_the_root_and_the_settings()
    {
        Player.UserName = "Ada";
        Player.LocalRecoveryNeedsFeatureIsolation = true;
        Preferences.SetInt("mute_vibration", 1);
        Preferences.SetText("collection_save_data", "{}");
        Assert.True(Save.TrySaveGameData());
        var leaderboard = Path.Combine(game.Host.Folder, "leaderboardsaveso.qmar");
        File.WriteAllText(leaderboard, "scores");

        var blocker = Directory.CreateDirectory(Path.Combine(game.Host.Folder, "preferences.json.tmp"));
        Assert.ThrowsAny<IOException>(() => SaveRecoveryFeatures.IsolateAfterConfirmedMissing(game.Host.Folder, "player"));
        // The failed attempt has removed neither the leaderboard file nor the feature's
        // preference, so the isolation can simply be repeated.
        Assert.Equal(("scores", "{}"), (File.ReadAllText(leaderboard), Preferences.GetText("collection_save_data")));

        blocker.Delete();
        SaveRecoveryFeatures.IsolateAfterConfirmedMissing(game.Host.Folder, "player");
        game.Kill();
        Assert.Equal(("Ada", false), (Player.UserName, Player.LocalRecoveryNeedsFeatureIsolation));
        Assert.Equal((true, false, false), (Preferences.Has("mute_vibration"), Preferences.Has("collection_save_data"), File.Exists(leaderboard)));
    }

    [Fact]
    public void The_cloud_gets_exactly_what_is_on_the_disk()
    {
        Player.UserName = "Ada";
        Assert.Equal("Ada", Save.CaptureCloudRoot().UserName);

        var captured = Save.PrepareCloudRoot(out var commit);
        Player.UserName = "Bea";
        // Commits the state captured by PrepareCloudRoot, so the later name Bea must reach neither
        // the cloud copy nor the disk. A commit can be used once; the second call throws.
        commit();
        Assert.Throws<InvalidOperationException>(() => { _ = commit(); });
        game.Frame(2);

        Assert.Equal("Ada", captured().UserName);
        Assert.Equal(captured().SaveRevision, Save.CloudCommittedRevision);
        game.Kill();
        Assert.Equal("Ada", Player.UserName);
    }

    /// <summary>
    /// Supplies level data before completing start-up, then runs one frame. Tests call it again
    /// after a reload or restart when they need the controller to go on saving.
    /// </summary>
    void Begin()
    {
        GlobalVariables.CurrentLevelData = new LevelValuesVirtual();
        Assert.True(Save.CompleteStartupPreparation());
        game.Frame();
    }

    /// <summary>
    /// Empties the disk's list after each frame, so a write is dated to the frame in which it
    /// happened, in seconds since this call.
    /// </summary>
    List<(string Name, double Second)> WrittenWithin(int seconds)
    {
        var start = Time.Real;
        var found = new List<(string, double)>();
        while (Time.Real - start < seconds)
        {
            game.Frame();
            found.AddRange(disk.TakeWritten().Select(name => (name, Time.Real - start)));
        }

        return found;
    }

    sealed class FlushRecorder(string path) : FileStream(path, FileMode.Create)
    {
        public bool ReachedDevice { get; private set; }

        /// <summary>
        /// Only a call that asks for the device sets the flag, and a later call without it doesn't
        /// clear it. The base method isn't called, as just the request matters.
        /// </summary>
        public override void Flush(bool flushToDisk) => ReachedDevice |= flushToDisk;
    }
}
