using Composition;

namespace Bench;

/// <summary>Visits every screen in one running game and measures the memory afterwards.</summary>
static class MemoryBenchmark
{
    const int DrawnFrames = 3;
    const int FramesBetween = 10;

    /// <summary>The round ends on the home page, after this many frames there.</summary>
    const int RestFrames = 180;

    const double Megabyte = 1 << 20;

    /// <summary>Undrawn rounds through all screens that look for leaks.</summary>
    const int LeakRounds = 3;

    /// <summary>The heap varies by less than this without a leak.</summary>
    const double HeapNoiseMegabytes = 1;

    public static void Run(MeasuredGame game)
    {
        var screens = ScreenBenchmark.Screens;
        var peak = 0L;
        foreach (var screen in screens)
        {
            Visit(game, screen, isDrawn: true);
            peak = Math.Max(peak, Environment.WorkingSet);
        }

        game.Reload(inLevel: false);
        for (var i = 0; i < RestFrames; i++)
            game.Play();

        Report.Check("memory after all screens", Environment.WorkingSet / Megabyte, "MB", 300);
        Report.Print("  most during the round", $"{peak / Megabyte:0} MB", "", "", "");
        Console.WriteLine($"  including the renderer: {game.Surface.Name}");
        var heap = HeapAfterRound(game, screens);
        var growth = Enumerable.Range(0, LeakRounds).Select(_ => HeapAfterRound(game, screens)).ToList()[^1] - heap;
        Report.Check($"  heap growth in {LeakRounds} more rounds", growth, "MB", HeapNoiseMegabytes);
    }

    static void Visit(MeasuredGame game, Exhibit screen, bool isDrawn)
    {
        game.Reload(screen.Save.InLevel);
        var survivors = game.Runtime.World.Survivors.Roots.ToList();
        screen.Prepare?.Invoke();
        screen.Open!();
        for (var i = 0; i < DrawnFrames; i++)
        {
            game.Skip(FramesBetween);
            if (isDrawn)
                game.DrawUntilPainted();
        }

        // A notice that outlasts the scene would stop and cover all later screens.
        foreach (var notice in game.Runtime.World.Survivors.Roots.Except(survivors).Where(static root => root.Get<Canvas>() is not null).ToList())
            notice.Destroy();

        Time.Scale = 1;
    }

    static double HeapAfterRound(MeasuredGame game, List<Exhibit> screens)
    {
        foreach (var screen in screens)
            Visit(game, screen, isDrawn: false);

        return GC.GetTotalMemory(forceFullCollection: true) / Megabyte;
    }
}
