using System.Text;
using Quenmarsh.SaveLoadManager;
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests;

/// <summary>Runs the game on a real save that is edited to look like one from an older release.</summary>
public sealed class OlderPlayer : IDisposable
{
    const string MainFile = "GameData";

    readonly HeadlessGame game;

    public OlderPlayer(Action<BalancesController>? balance = null)
    {
        game = new PreparedSave().Start(new GameDefinition("Test", [new("Level", scene =>
        {
            GlobalVariables.RemoteConfigRecord = RemoteConfigController.Load();
            Configure?.Invoke(GlobalVariables.RemoteConfigRecord);
            balance?.Invoke(BalancesController.Instance);
            LevelScene.Build(scene);
            if (Disk is not null)
                scene.Roots.Select(root => root.Get<SaveLoadController>()).OfType<SaveLoadController>().Single().Facade = new(files: Disk);
        })], typeof(VellacorGame).Assembly));
        Assert.True(game.AdvanceUntil(() => SaveLoadController.IsGameDataReady, atMost: 2));
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
    }

    /// <summary>Changes the configuration of each start from now on.</summary>
    public Action<RemoteConfigData>? Configure { get; set; }

    /// <summary>Replaces the file operations from the next start on.</summary>
    public SaveFileOperations? Disk { get; set; }

    public static GameData Save => GlobalVariables.GameData;

    public HeadlessGame Game => game;

    public string Folder { get => game.Host.Folder; set => game.Host.Folder = value; }

    /// <summary>Edits the main save and deletes all other save files.</summary>
    public void Leave(Action<GameData> leave)
    {
        var store = new DataManager(Folder);
        var save = store.Load<GameData>(MainFile);
        leave(save);
        foreach (var file in Directory.GetFiles(Folder, "*.qmar*"))
            File.Delete(file);

        store.Save(save, MainFile, GameDataValidation.ValidateForSave);
    }

    /// <summary>Removes fields that the older release didn't have.</summary>
    public void LeaveWithout(params string[] laterFields)
    {
        var file = Path.Combine(Folder, MainFile + ".qmar");
        File.WriteAllBytes(file, Without(laterFields, File.ReadAllBytes(file)));
    }

    /// <summary>Starts the game as after a crash; true when it can be played.</summary>
    public bool Start()
    {
        game.Kill();
        return game.AdvanceUntil(() => SaveLoadController.IsGameDataReady, atMost: 1);
    }

    /// <summary>Reads the save from disk.</summary>
    public GameData Read() => new DataManager(Folder).Load<GameData>(MainFile);

    public void Dispose() => game.Dispose();

    /// <summary>Renames fields in a saved file, so that this version ignores them.</summary>
    public static byte[] Without(string[] laterFields, byte[] file)
    {
        var content = Encoding.Latin1.GetString(file.AsSpan(8));
        foreach (var name in laterFields)
            content = content.Replace(name, new string('x', name.Length));

        return RecordFormat.Seal(Encoding.Latin1.GetBytes(content));
    }
}
