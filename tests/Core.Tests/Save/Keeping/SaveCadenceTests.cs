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
        _ = disk.TakeWritten().Count();
    }

    static SaveLoadController Save => SaveLoadController.Instance!;

    static GameData Player => GlobalVariables.GameData;

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_save_is_written_every_half_minute_and_its_backup_a_little_later()
    {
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
        Assert.Equal(["0.1"], WrittenWithin(2).Select(save => $"{save.Second + 0.05:0.0}"));

        GrantInProgress.Run("a claim", () =>
        {
            Save.RequestGameDataSave();
            Assert.Empty(WrittenWithin(2));
            Assert.False(Save.SaveGameData());
        });
        Assert.Single(WrittenWithin(2));
    }

    [Fact]
    public void What_a_full_disk_refuses_is_carried_through_the_scenes_and_written_when_there_is_room()
    {
        disk.IsFull = true;
        Player.UserName = "Ada";
        Assert.False(Save.SaveGameData());
        Assert.Throws<IOException>(() => Save.SaveRewardData("Test"));

        Scenes.Reload();
        game.Frame();
        Save.Facade = new(files: disk);
        Save.SaveGameDataForStartup();
        Begin();
        Assert.Equal("Ada", Player.UserName);

        game.Advance(3);
        Assert.True(Save.HasUnwrittenProgress);
        disk.IsFull = false;
        game.Advance(1.5f);
        Assert.False(Save.HasUnwrittenProgress);

        game.Kill();
        Assert.Equal("Ada", Player.UserName);
    }

    [Theory]
    [InlineData(false, "Ada")]
    [InlineData(true, "")]
    public void Who_starts_on_a_full_disk_keeps_what_is_won_once_there_is_room(bool isNew, string known)
    {
        Player.UserName = "Ada";
        Assert.True(Save.SaveGameData());
        if (isNew)
            Array.ForEach(Directory.GetFiles(game.Host.Folder), File.Delete);

        disk.IsFull = true;
        game.Kill();
        Assert.Equal((false, known), (Save.IsTemporaryRecovery, Player.UserName));

        Begin();
        Player.Player.CheckPointRealStage = 5;
        game.Advance(3);
        disk.IsFull = false;
        game.Advance(2);
        game.Kill();
        Assert.Equal(5, Player.Player.CheckPointRealStage);
    }

    [Fact]
    public void A_damaged_save_is_played_on_from_its_best_copy_even_where_nothing_can_be_repaired()
    {
        Player.UserName = "Ada";
        Save.SaveRewardData("Test");
        var main = Path.Combine(game.Host.Folder, "GameData.qmar");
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
    public void What_the_player_leaves_is_there_the_next_time(string how)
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
        Assert.Equal(how == "paid", Save.Facade.FileExists("BackupGameData"));
    }

    [Fact]
    public void Saves_held_back_for_the_cloud_go_on_afterwards()
    {
        Save.PauseCloudWrites(true);
        Assert.False(SaveLoadController.IsGameDataReady);
        Assert.Empty(WrittenWithin(40));

        Save.PauseCloudWrites(false);
        Assert.Equal([30], WrittenWithin(40).Select(save => Math.Round(save.Second)));
    }

    [Fact]
    public void The_cloud_gets_exactly_what_is_on_the_disk()
    {
        Player.UserName = "Ada";
        Assert.Equal("Ada", Save.CaptureCloudRoot().UserName);

        var captured = Save.PrepareCloudRoot(out var commit);
        Player.UserName = "Bea";
        commit();
        Assert.Throws<InvalidOperationException>(() => { _ = commit(); });
        game.Frame(2);

        Assert.Equal("Ada", captured().UserName);
        Assert.Equal(captured().SaveRevision, Save.CloudCommittedRevision);
        game.Kill();
        Assert.Equal("Ada", Player.UserName);
    }

    void Begin()
    {
        GlobalVariables.CurrentLevelData = new LevelValuesVirtual();
        Assert.True(Save.CompleteStartupPreparation());
        game.Frame();
    }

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
}
