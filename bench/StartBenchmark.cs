using System.Globalization;
using System.Text.RegularExpressions;
using Composition;
using Quenmarsh.Vellacor;

namespace Bench;

/// <summary>Compares the time to the first frame with a bare window. Both run from a published build, as players get it.</summary>
static partial class StartBenchmark
{
    /// <summary>Arguments with which the benchmark launches itself.</summary>
    public const string Bare = "start-bare";
    public const string Game = "start-game";

    const int Starts = 9;
    const float PreparationSeconds = 10;

    public static void Run(PublishedBuild program)
    {
        var folder = Directory.CreateTempSubdirectory("vellacor-bench").FullName;
        PrepareSave(folder);
        var bare = new List<double>();
        var picture = new List<double>();
        var tap = new List<double>();
        for (var i = 0; i < Starts; i++)
        {
            bare.AddRange(Start(program, Bare));
            var game = Start(program, Game, folder);
            picture.Add(game[0]);
            tap.Add(game[1]);
        }

        Directory.Delete(folder, recursive: true);
        Report.Compare("start to first picture", Report.Median(picture), Report.Median(bare), "ms", 1.3);
        Report.Compare("start to first screen to tap", Report.Median(tap), Report.Median(bare), "ms", 2.5);
    }

    /// <summary>Runs the game until the first screen takes input; fails after five seconds.</summary>
    public static void PlayUntilFirstTap(string folder)
    {
        Log.Written += line =>
        {
            if (line.Text.StartsWith("First ", StringComparison.Ordinal))
                Console.WriteLine(line.Text);

            if (line.Text.StartsWith("First screen", StringComparison.Ordinal))
                Environment.Exit(0);
        };
        using var limit = new Timer(_ => Environment.Exit(1), null, 5000, Timeout.Infinite);
        WindowProgram.Run(VellacorGame.Definition, new WindowSettings("Vellacor") { DataFolder = folder, Size = new SKSizeI(540, 960) });
    }

    /// <summary>Leaves a player in the folder for whom every feature is open.</summary>
    static void PrepareSave(string folder)
    {
        using var game = new PreparedSave(MeasuredGame.Level, Gold: 5000).Start(VellacorGame.Definition, new HeadlessHost { Folder = folder, Utc = DateTime.UtcNow });
        game.Advance(PreparationSeconds);
    }

    static double[] Start(PublishedBuild program, params string[] arguments) =>
        [.. Times().Matches(program.Run(arguments)).Select(time => double.Parse(time.Groups[1].Value, CultureInfo.InvariantCulture))];

    [GeneratedRegex(@"^(?:.* after )?(\d+)(?: ms)?\r?$", RegexOptions.Multiline)]
    private static partial Regex Times();
}
