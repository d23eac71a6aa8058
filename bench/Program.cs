using Bench;

// Benchmarks frames, screens, start-up and saving against bare baselines. It publishes itself and measures that build, as players
// get it. With an argument it runs one measurement, or one of the compared programs. "screens album* ranks" opens only those.
switch (args)
{
    case [StartBenchmark.Bare]:
        BareWindow.ShowOnce();
        break;
    case [StartBenchmark.Game, var folder]:
        StartBenchmark.PlayUntilFirstTap(folder);
        break;
    case [ScreenBenchmark.Opening or ScreenBenchmark.Scrolling, var name]:
        ScreenBenchmark.Measure(args[0], name);
        break;
    case ["frames"]:
        using (var game = new MeasuredGame())
        {
            FrameBenchmark.Run(game);
            RestBenchmark.Run(game);
            MemoryBenchmark.Run(game);
            var bareFrame = FrameBenchmark.MeasurePacedBareFrame(game);
            CaptureBenchmark.Run(game, bareFrame);
            ScreenBenchmark.Run(game, bareFrame, names: []);
        }

        break;
    case ["screens", .. var names]:
        using (var game = new MeasuredGame())
            ScreenBenchmark.Run(game, FrameBenchmark.MeasurePacedBareFrame(game), names);
        break;
    case ["backup"]:
        using (var game = new MeasuredGame())
            CaptureBenchmark.Run(game, FrameBenchmark.MeasurePacedBareFrame(game));
        break;
    case ["memory"]:
        using (var game = new MeasuredGame())
            MemoryBenchmark.Run(game);
        break;
    case ["rest"]:
        using (var game = new MeasuredGame())
            RestBenchmark.Run(game);
        break;
    case ["save"]:
        SaveBenchmark.Run();
        break;
    case ["start"]:
        StartBenchmark.Run(PublishedBuild.Create());
        break;
    default:
        var build = PublishedBuild.Create();
        Report.Print("", "ours", "bare", "ratio", "target");
        Console.Write(build.Run("frames"));
        StartBenchmark.Run(build);
        Console.Write(build.Run("save"));
        break;
}
