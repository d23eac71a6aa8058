using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using Quenmarsh.Vellacor;

namespace Bench;

/// <summary>Compares the time to the first frame with a bare window. Both run from a published build, as players get it.</summary>
static partial class StartBenchmark
{
    /// <summary>Arguments with which the benchmark launches itself.</summary>
    public const string Bare = "start-bare";
    public const string Game = "start-game";

    const int Starts = 9;

    public static void Run()
    {
        var program = Publish();
        var folder = Directory.CreateTempSubdirectory("vellacor-bench").FullName;
        var bare = new List<double>();
        var picture = new List<double>();
        var tap = new List<double>();
        for (var i = 0; i < Starts; i++)
        {
            bare.AddRange(Start(program, Bare));
            var game = Start(program, Game, folder);
            picture.Add(game[0]);
            tap.AddRange(game[1..]);
        }

        Directory.Delete(folder, recursive: true);
        Report.Compare("start to first picture", Report.Median(picture), Report.Median(bare), "ms", 1.5);
        if (tap.Count > 0)
            Report.Check("start to first screen to tap", Report.Median(tap), "ms", 1500);
    }

    /// <summary>Runs the game until the first screen takes input, or for five seconds.</summary>
    public static void PlayUntilFirstTap(string folder)
    {
        Log.Written += line =>
        {
            if (!line.Text.StartsWith("First screen", StringComparison.Ordinal))
                return;

            Console.WriteLine(line.Text);
            Environment.Exit(0);
        };
        using var limit = new Timer(_ => Environment.Exit(0), null, 5000, Timeout.Infinite);
        WindowProgram.Run(VellacorGame.Definition, new WindowSettings("Vellacor") { DataFolder = folder, Size = new SKSizeI(540, 960) });
    }

    static string Publish()
    {
        var project = Path.GetFullPath("../bench", AssetFiles.Root);
        var folder = Path.Combine(project, "bin", "published");
        Run("dotnet", "publish", project, "-o", folder);
        return Path.Combine(folder, "Bench");
    }

    static double[] Start(string program, params string[] arguments) =>
        [.. Times().Matches(Run(program, arguments)).Select(time => double.Parse(time.Groups[1].Value, CultureInfo.InvariantCulture))];

    /// <summary>Returns the program's standard output.</summary>
    static string Run(string program, params string[] arguments)
    {
        var start = new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true };
        using var process = Process.Start(start)!;
        process.ErrorDataReceived += static (_, _) => { };
        process.BeginErrorReadLine();
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return output;
    }

    [GeneratedRegex(@"^(?:.* after )?(\d+)(?: ms)?\r?$", RegexOptions.Multiline)]
    private static partial Regex Times();
}
