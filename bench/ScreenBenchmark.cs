using System.Globalization;
using System.IO.Enumeration;
using Composition;
using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless.Leaderboard;

namespace Bench;

/// <summary>Opens each screen in a new game with the screen's own save, and measures the longest frame of opening and of scrolling.</summary>
static class ScreenBenchmark
{
    /// <summary>Arguments with which the benchmark launches itself, followed by the screen's name.</summary>
    public const string Opening = "opening";

    /// <inheritdoc cref="Opening"/>
    public const string Scrolling = "scrolling";

    /// <summary>By then the start's own work is done; the last of it is the analytics backlog, after two seconds.</summary>
    const int StartFrames = 150;

    /// <summary>The player looks at the home page or the table for a moment.</summary>
    const int RestFrames = 25;
    const int OpeningFrames = 40;
    const int BareFramesAtMost = 3;
    const int ScrollFrames = 60;
    const int Repetitions = 3;

    /// <summary>Units per second: a quick swipe.</summary>
    const float ScrollSpeed = 2400;

    /// <summary>The longest lists, by the name of their screen.</summary>
    static readonly Dictionary<string, Func<ScrollView>> lists = new()
    {
        ["ranks-world"] = static () => The<LeaderboardTabsUI>()!.WorldList.Scroll,
        ["album"] = static () => CollectionMainCanvas.Instance!.List!,
        ["season-pass"] = static () => Quenmarsh.SeasonPass.SeasonPassMainCanvas.Instance!.List,
    };

    public static List<Exhibit> Screens => [.. Exhibit.OfFeatures().Where(static exhibit => exhibit.Open is not null)];

    /// <param name="names">The screens to open and list, with * as a wildcard. Without names it opens all and lists the slow ones.</param>
    public static void Run(MeasuredGame game, double bareFrame, string[] names)
    {
        var screens = Screens.FindAll(screen => names is [] || names.Any(name => FileSystemName.MatchesSimpleExpression(name, screen.Name)));
        if (screens is [])
            throw new ArgumentException($"No screen is named {string.Join(" or ", names)}", nameof(names));

        var openings = new List<OpenedScreen>();
        foreach (var screen in screens)
        {
            openings.Add(Open(game, screen));
            if (lists.TryGetValue(screen.Name, out var list))
                ReportFrame($"scrolling {screen.Name}", LongestScrollFrame(game, list()), bareFrame, Scrolling, screen.Name);
        }

        openings.Sort(static (a, b) => b.LongestFrame.CompareTo(a.LongestFrame));
        Report.Compare($"opening a screen, median of {screens.Count}", openings[openings.Count / 2].LongestFrame, bareFrame, "ms", BareFramesAtMost);
        foreach (var opening in openings.Where((opening, place) => place == 0 || names is not [] || opening.LongestFrame > BareFramesAtMost * bareFrame))
            ReportFrame($"  {opening.Screen.Name}", opening.LongestFrame, bareFrame, Opening, opening.Screen.Name);

        PrintWait("wait for a page's art", openings, static opening => opening.Waited);
        PrintWait("last picture kept", openings, static opening => opening.Held);
    }

    /// <summary>Opens a screen, and prints the milliseconds of its longest frame or, if asked, of the longest while its list is scrolled.</summary>
    public static void Measure(string motion, string name)
    {
        using var game = new MeasuredGame();
        var frame = Open(game, Screens.Single(screen => screen.Name == name)).LongestFrame;
        Console.WriteLine((motion == Scrolling ? LongestScrollFrame(game, lists[name]()) : frame).ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// A shared machine takes a processor away for up to 50 ms now and then, which hits a few of the thousands of frames. So a long frame
    /// is measured again. That takes new processes, as a cost that a process pays only once wouldn't come again in this one.
    /// </summary>
    static void ReportFrame(string what, double milliseconds, double bareFrame, string motion, string screen)
    {
        if (milliseconds <= BareFramesAtMost * bareFrame)
        {
            Report.Compare(what, milliseconds, bareFrame, "ms", BareFramesAtMost);
            return;
        }

        Report.Compare(what, milliseconds, bareFrame, "ms");
        var program = new PublishedBuild(Environment.ProcessPath!);
        var again = Enumerable.Range(0, Repetitions)
            .Select(_ => double.Parse(program.Run(motion, screen), CultureInfo.InvariantCulture)).ToList();
        Report.Compare($"    median of {Repetitions} new processes", Report.Median(again), bareFrame, "ms", BareFramesAtMost);
    }

    /// <summary>Short frames come at the cost of these waits, so they are shown too.</summary>
    static void PrintWait(string what, List<OpenedScreen> openings, Func<OpenedScreen, double> milliseconds)
    {
        var waits = openings.Where(opening => milliseconds(opening) > 0).OrderBy(milliseconds).ToList();
        if (waits is [])
            return;

        Report.Print($"{what}, median of {waits.Count}", $"{milliseconds(waits[waits.Count / 2]):0} ms", "", "", "");
        Report.Print($"  {waits[^1].Screen.Name}", $"{milliseconds(waits[^1]):0} ms", "", "", "");
    }

    static OpenedScreen Open(MeasuredGame game, Exhibit screen)
    {
        game.StartAnew(screen.Save);
        game.Skip(StartFrames);
        if (screen.Prepare is { } prepare)
        {
            prepare();
            game.DrawUntilPainted();
            game.Skip(StartFrames);
        }

        game.DrawUntilPainted();
        for (var i = 0; i < RestFrames; i++)
            game.Play();

        var opening = new OpenedScreen(screen);
        var input = screen.Open;

        // Frames in which the screen still waits for its art count, but not towards its opening animation.
        for (var animated = 0; animated < OpeningFrames; input = null)
        {
            var frame = game.Play(input);
            var length = Math.Max(frame, 1000 * MeasuredGame.FrameLength);
            opening.LongestFrame = Math.Max(opening.LongestFrame, frame);
            if (!game.IsShown)
                opening.Held += length;
            else if (game.Runtime.Screen.Waiting.Any)
                opening.Waited += length;
            else
                animated++;
        }

        return opening;
    }

    static double LongestScrollFrame(MeasuredGame game, ScrollView list)
    {
        var direction = list.PositionY > 0.5f ? 1 : -1;
        return Enumerable.Range(0, ScrollFrames).Max(_ => game.Play(() => list.Velocity = new(0, direction * ScrollSpeed)));
    }

    /// <summary>All times are in milliseconds.</summary>
    sealed record OpenedScreen(Exhibit Screen)
    {
        public double LongestFrame { get; set; }

        /// <summary>The page was left out while the rest of the screen kept moving.</summary>
        public double Waited { get; set; }

        /// <summary>The window showed no new picture at all.</summary>
        public double Held { get; set; }
    }
}
