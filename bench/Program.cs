using Bench;
using BenchmarkDotNet.Running;

// Without a word: how the busiest page and the start stand against bare loops. With --filter '*': the parts measured alone.
switch (args)
{
    case []:
        Report.Print("", "ours", "bare", "ratio", "target");
        FrameRace.Run();
        StartRace.Run();
        break;
    case [StartRace.Bare]:
        BareWindow.ShowOnce();
        break;
    case [StartRace.Game, var folder]:
        StartRace.PlayUntilFirstTap(folder);
        break;
    default:
        BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args);
        break;
}
