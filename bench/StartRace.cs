using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using Quenmarsh.Vellacor;

namespace Bench;

/// <summary>
/// From the start of the process to the first picture, the game against a bare window. Both are published first, as what players
/// get is compiled ahead.
/// </summary>
static partial class StartRace
{
    /// <summary>With these words the benchmark starts itself once more.</summary>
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

    /// <summary>Plays the game until the log has said both times, or for a few seconds.</summary>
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

    /// <summary>What the program said.</summary>
    static string Run(string program, params string[] arguments)
    {
        var start = new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true };
        using var process = Process.Start(start)!;
        process.ErrorDataReceived += static (_, _) => { };
        process.BeginErrorReadLine();
        var said = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return said;
    }

    [GeneratedRegex(@"^(?:.* after )?(\d+)(?: ms)?\r?$", RegexOptions.Multiline)]
    private static partial Regex Times();
}
