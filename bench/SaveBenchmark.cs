/*
 * Fills a headless game with a large late-game state, saves it once and reads the file back, so
 * that a plain write of the same bytes can serve as the yardstick. Each round then times that
 * plain write, a background save, a blocking save and a reward save, and the medians go to the
 * report. The game has to be built before SaveLoadController.Instance is read, as its scene adds
 * that controller.
 */
using System.Diagnostics;
using System.Globalization;
using Quenmarsh.Vellacor.Endless;

namespace Bench;

/// <summary>Measures background and blocking saves at stage 500 against a bare write with flush.</summary>
static class SaveBenchmark
{
    /// <summary>
    /// These rounds run but don't count: of the 40 + 60 = 100 samples in a list, the medians take
    /// those from index 40 on.
    /// </summary>
    const int WarmUps = 40;
    const int Rounds = 60;
    const int Slots = 15;
    const int CoinValues = 60;
    const int Chapters = 120;
    const int BareWritesAtMost = 6;
    const float FrameLength = 1 / 60f;

    public static void Run()
    {
        using var game = new HeadlessGame(new GameDefinition("Benchmark", [new("Save", scene => scene.Add<SaveLoadController>())]));
        var save = SaveLoadController.Instance!;
        FillLateGame(GlobalVariables.GameData);
        save.CompleteStartupPreparation();
        save.SaveGameData();

        var folder = game.Host.Folder;
        // Relies on the blocking save above having written the file by the time it returns.
        var bytes = File.ReadAllBytes(Path.Combine(folder, "GameData.qmar"));
        var bare = new List<double>();
        var background = new List<double>();
        var blocking = new List<double>();
        var reward = new List<double>();
        for (var round = 0; round < WarmUps + Rounds; round++)
        {
            // Taking all four samples in the same round spreads a slow spell of the disk over all
            // of them, instead of spoiling one list.
            bare.Add(Milliseconds(() => WriteAndFlush(Path.Combine(folder, "bare"), bytes)));
            background.Add(SaveInBackground(game));
            blocking.Add(Milliseconds(() => save.SaveGameData()));
            reward.Add(Milliseconds(() => save.SaveRewardData("Benchmark")));
        }

        Report.Print("size of a save at stage 500", string.Create(CultureInfo.InvariantCulture, $"{bytes.Length / 1024.0:0.#} KB"), "", "", "");
        Report.Check("frames that save background play", Report.Median(background[WarmUps..]), "ms", 2);
        Report.Compare("save that is blocking for", Report.Median(blocking[WarmUps..]), Report.Median(bare[WarmUps..]), "ms", BareWritesAtMost);
        Report.Compare("  with the backup, for a reward", Report.Median(reward[WarmUps..]), Report.Median(bare[WarmUps..]), "ms", BareWritesAtMost);
    }

    /// <summary>Main-thread time of the frames that start and complete a background save.</summary>
    static double SaveInBackground(HeadlessGame game)
    {
        SaveLoadController.Instance!.RequestGameDataSave();
        game.Host.Pass(1);
        var begun = Milliseconds(() => game.Runtime.Frame(FrameLength));
        // Lets the job finish between the two timed frames, so that its own time isn't counted and
        // the second frame finds it done.
        game.Host.FinishJobs();
        return begun + Milliseconds(() => game.Runtime.Frame(FrameLength));
    }

    static double Milliseconds(Action work)
    {
        var start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    static void WriteAndFlush(string path, byte[] bytes)
    {
        using var file = File.Create(path);
        file.Write(bytes);
        // Without flushToDisk the time would cover little more than a copy into the system's
        // cache, too low a yardstick for a save.
        file.Flush(flushToDisk: true);
    }

    static void FillLateGame(GameData player)
    {
        player.Player.CheckPointRealStage = 500;
        // Each call of FullSlots builds new objects with new GUIDs, so the save holds 3 × 15 = 45
        // separate slots.
        player.Player.SetCurrentLevelValuesVirtual(new LevelValuesVirtual
        {
            Slots = FullSlots(),
            SlotInitialDatas = FullSlots(),
            SlotInitialDatasForCheckpoint = FullSlots(),
            VudoInfos = [.. Enumerable.Range(0, CoinValues).Select(coin => new VudoInfo { vudoIndex = coin })],
        });
        for (var chapter = 0; chapter < Chapters; chapter++)
            player.DDAData.chapterPerfById[chapter] = new ChapterPerformance(chapter);

        player.CheckNewFields();
    }

    static List<SlotVirtual> FullSlots() => [.. Enumerable.Range(0, Slots).Select(_ => new SlotVirtual
    {
        slotType = SlotType.SlotOpened,
        PlacedVudoIndexes = [.. Enumerable.Range(0, UiKit.SlotPlan.Places)],
        VudoUsageTypes = [.. new VudoUsageType[UiKit.SlotPlan.Places]],
        GUIDList = [.. Enumerable.Range(0, UiKit.SlotPlan.Places).Select(_ => Guid.NewGuid().ToString())],
    })];
}
