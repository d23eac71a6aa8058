using Composition;

namespace Bench;

/// <summary>Opens every screen in one running game: the longest frame of each opening, and the memory afterwards.</summary>
static class ScreenBenchmark
{
    const int OpeningFrames = 20;
    const int BareFramesAtMost = 3;
    const double Megabyte = 1 << 20;

    /// <summary>Undrawn rounds through all screens that look for leaks.</summary>
    const int LeakRounds = 3;

    /// <summary>The heap varies by less than this without a leak.</summary>
    const double HeapNoiseMegabytes = 1;

    public static void Run(MeasuredGame game, double bareFrame)
    {
        var screens = Exhibit.OfFeatures().Where(static exhibit => exhibit.Open is not null).ToList();
        var longest = screens.ConvertAll(screen => (screen.Name, Milliseconds: LongestFrame(game, screen)));
        longest.Sort(static (a, b) => b.Milliseconds.CompareTo(a.Milliseconds));
        Report.Compare($"opening a screen, median of {screens.Count}", longest[longest.Count / 2].Milliseconds, bareFrame, "ms", BareFramesAtMost);
        foreach (var (name, milliseconds) in longest.TakeWhile((screen, place) => place == 0 || screen.Milliseconds > BareFramesAtMost * bareFrame))
            Report.Compare($"  {name}", milliseconds, bareFrame, "ms", BareFramesAtMost);

        Report.Check("memory after all screens", Environment.WorkingSet / Megabyte, "MB", 300);
        var heap = HeapAfterRound(game, screens);
        var growth = Enumerable.Range(0, LeakRounds).Select(_ => HeapAfterRound(game, screens)).ToList()[^1] - heap;
        Report.Check($"  heap growth in {LeakRounds} more rounds", growth, "MB", HeapNoiseMegabytes);
    }

    static double LongestFrame(MeasuredGame game, Exhibit screen)
    {
        game.Reload(screen.Save.InLevel);
        game.Draw();
        var first = MeasuredGame.Repeat(1, () =>
        {
            screen.Open!();
            game.Draw();
        });
        return first.Concat(MeasuredGame.Repeat(OpeningFrames, () => game.Draw())).Max();
    }

    static double HeapAfterRound(MeasuredGame game, List<Exhibit> screens)
    {
        foreach (var screen in screens)
        {
            game.Reload(screen.Save.InLevel);
            screen.Open!();
            game.Skip(OpeningFrames);
        }

        return GC.GetTotalMemory(forceFullCollection: true) / Megabyte;
    }
}
