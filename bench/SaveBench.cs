/*
 * Benchmarks preparing, writing and loading a large save beside a plain flushed write, using
 * BenchmarkDotNet. SetUp builds the player, opens a store in a temporary folder and saves once;
 * the benchmarks then reuse that player, store and folder until CleanUp deletes the folder.
 */
using Quenmarsh.SaveLoadManager;
using Quenmarsh.Vellacor.Endless;

namespace Bench;

/// <summary>
/// What a save costs a player at stage 500. Preparing is all that the main thread does for a save in the background; it must
/// stay below 2 ms. The bare write is the least that any safe save costs.
/// </summary>
[ShortRunJob, MemoryDiagnoser]
public class SaveBench
{
    const string Name = "GameData";
    const int Slots = 15;
    const int CoinsInSlot = 10;
    const int Chapters = 120;

    readonly string folder = Directory.CreateTempSubdirectory("savebench").FullName;
    readonly HeadlessGame game = new(new GameDefinition("Bench", [new SceneRecipe("Empty", _ => { })]));
    GameData player = null!;
    DataManager store = null!;
    byte[] bytes = null!;

    [GlobalSetup]
    public void SetUp()
    {
        player = Player();
        store = new DataManager(folder);
        // The cache is enabled before the first save and gets the same preparation step as the
        // later saves and loads.
        store.EnableVerifiedSourceCache<GameData>(GameDataValidation.PrepareForLoad);
        // Load needs a record under this name, so one is written before any measurement.
        Save();
        // The bare write uses this player's serialized bytes, so it writes real save content
        // without the store's work.
        bytes = SaveRecordTypes.Format.Write(player);
        Console.WriteLine($"The save takes {bytes.Length} bytes.");
    }

    [GlobalCleanup]
    public void CleanUp()
    {
        game.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Benchmark(Baseline = true)]
    public void BareWriteAndFlush()
    {
        // Create truncates the file, so each run writes the same length; the flush then asks the
        // system to pass its buffers on to the disk.
        using var file = File.Create(Path.Combine(folder, "bare"));
        file.Write(bytes);
        file.Flush(flushToDisk: true);
    }

    /// <summary>
    /// Returning the result lets BenchmarkDotNet consume it, so that the work is not optimized
    /// away.
    /// </summary>
    [Benchmark]
    public object Prepare() => store.PrepareBackgroundSave(player, Name, GameDataValidation.ValidateForSave, GameDataValidation.PrepareForLoad);

    [Benchmark]
    public void Save() => store.Save(player, Name, GameDataValidation.ValidateForSave, GameDataValidation.PrepareForLoad);

    [Benchmark]
    public GameData Load() => store.Load<GameData>(Name, GameDataValidation.PrepareForLoad);

    static GameData Player()
    {
        var player = new GameData(1, 1, default, default, 1, default, default, 1, 1);
        player.Player.CheckPointRealStage = 500;
        // Each call builds its own lists, so the three sets share no objects. Together they hold 3
        // x 15 x 10 = 450 coins, each with a GUID string of its own.
        player.Player.SlotVirtuals[PlayerData.CurrentLevelKey] = new LevelValuesVirtual
        {
            Slots = FullSlots(),
            SlotInitialDatas = FullSlots(),
            SlotInitialDatasForCheckpoint = FullSlots(),
            VudoInfos = [.. Enumerable.Range(0, 60).Select(coin => new VudoInfo { vudoIndex = coin })],
        };
        for (var chapter = 0; chapter < Chapters; chapter++)
            player.DDAData.chapterPerfById[chapter] = new ChapterPerformance(chapter);

        player.CheckNewFields();
        return player;
    }

    /// <summary>
    /// The three lists of a slot must stay equally long, here ten entries each; the usage types all
    /// keep the enum's default value.
    /// </summary>
    static List<SlotVirtual> FullSlots() => [.. Enumerable.Range(0, Slots).Select(_ => new SlotVirtual
    {
        PlacedVudoIndexes = [.. Enumerable.Range(0, CoinsInSlot)],
        VudoUsageTypes = [.. new VudoUsageType[CoinsInSlot]],
        GUIDList = [.. Enumerable.Range(0, CoinsInSlot).Select(_ => Guid.NewGuid().ToString())],
    })];
}
