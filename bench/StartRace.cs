using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using Quenmarsh.Vellacor;

namespace Bench;

/// <summary>From the start of the process to the first picture, the game against a bare window.</summary>
static partial class StartRace
{
    /// <summary>With these words the benchmark starts itself once more.</summary>
    public const string Bare = "start-bare";
    public const string Game = "start-game";

    const int Starts = 9;

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("vellacor-bench").FullName;
        var bare = new List<double>();
        var picture = new List<double>();
        var tap = new List<double>();
        for (var i = 0; i < Starts; i++)
        {
            bare.AddRange(Start(Bare));
            var game = Start(Game, folder);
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

    static double[] Start(params string[] arguments)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, arguments) { RedirectStandardOutput = true };
        using var process = Process.Start(start)!;
        var said = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return [.. Times().Matches(said).Select(time => double.Parse(time.Groups[1].Value, CultureInfo.InvariantCulture))];
    }

    [GeneratedRegex(@"^(?:.* after )?(\d+)(?: ms)?\r?$", RegexOptions.Multiline)]
    private static partial Regex Times();
}
