using System.IO.Enumeration;
using Composition;
using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless.Leaderboard;

namespace Bench;

/// <summary>Opens each screen in a new game with the screen's own save, and measures the longest frame of opening and of scrolling.</summary>
static class ScreenBenchmark
{
    /// <summary>About as long as a player takes to the first tap.</summary>
    const int StartFrames = 90;
    const int OpeningFrames = 20;
    const int BareFramesAtMost = 3;
    const int ScrollFrames = 60;

    /// <summary>Units per second: a quick swipe.</summary>
    const float ScrollSpeed = 2400;

    /// <summary>The longest lists, by the name of their screen.</summary>
    static readonly Dictionary<string, Func<ScrollView>> lists = new()
    {
        ["ranks-world"] = static () => The<LeaderboardTabsUI>()!.WorldList.Scroll,
        ["album"] = static () => CollectionMainCanvas.Instance!.List!,
    };

    public static List<Exhibit> Screens => [.. Exhibit.OfFeatures().Where(static exhibit => exhibit.Open is not null)];

    /// <param name="names">The screens to open and list, with * as a wildcard. Without names it opens all and lists the slow ones.</param>
    public static void Run(MeasuredGame game, double bareFrame, string[] names)
    {
        var screens = Screens.FindAll(screen => names is [] || names.Any(name => FileSystemName.MatchesSimpleExpression(name, screen.Name)));
        if (screens is [])
            throw new ArgumentException($"No screen is named {string.Join(" or ", names)}", nameof(names));

        var longest = new List<(string Name, double Milliseconds)>();
        foreach (var screen in screens)
        {
            longest.Add((screen.Name, LongestOpeningFrame(game, screen)));
            if (lists.TryGetValue(screen.Name, out var list))
                Report.Compare($"scrolling {screen.Name}", LongestScrollFrame(game, list()), bareFrame, "ms", BareFramesAtMost);
        }

        longest.Sort(static (a, b) => b.Milliseconds.CompareTo(a.Milliseconds));
        Report.Compare($"opening a screen, median of {screens.Count}", longest[longest.Count / 2].Milliseconds, bareFrame, "ms", BareFramesAtMost);
        foreach (var (name, milliseconds) in longest.Where((screen, place) => place == 0 || names is not [] || screen.Milliseconds > BareFramesAtMost * bareFrame))
            Report.Compare($"  {name}", milliseconds, bareFrame, "ms", BareFramesAtMost);
    }

    static double LongestOpeningFrame(MeasuredGame game, Exhibit screen)
    {
        game.StartAnew(screen.Save);
        game.Skip(StartFrames);
        game.DrawUntilPainted();
        List<double> frames = [game.Play(screen.Open)];

        // Frames in which the screen still waits for its art count, but not towards its opening animation.
        frames.AddRange(game.DrawUntilPainted());
        frames.AddRange(Enumerable.Range(0, OpeningFrames).Select(_ => game.Play()));
        return frames.Max();
    }

    static double LongestScrollFrame(MeasuredGame game, ScrollView list)
    {
        var direction = list.PositionY > 0.5f ? 1 : -1;
        return Enumerable.Range(0, ScrollFrames).Max(_ => game.Play(() => list.Velocity = new(0, direction * ScrollSpeed)));
    }
}
