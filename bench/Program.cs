using Bench;

// Benchmarks frames, start-up and saving against bare baselines. With an argument it runs as one of the compared programs.
switch (args)
{
    case [StartBenchmark.Bare]:
        BareWindow.ShowOnce();
        break;
    case [StartBenchmark.Game, var folder]:
        StartBenchmark.PlayUntilFirstTap(folder);
        break;
    default:
        Report.Print("", "ours", "bare", "ratio", "target");
        FrameBenchmark.Run();
        StartBenchmark.Run();
        SaveBenchmark.Run();
        break;
}
