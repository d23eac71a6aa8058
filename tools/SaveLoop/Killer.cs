/*
 * Checks that a process killed while saving leaves a folder that the next one can load. Run starts
 * child after child on the same folder, compares the first number each prints with the last
 * completed save, and kills it after a random wait. The child's output is the only source for what
 * it saved.
 */
using System.Diagnostics;

namespace SaveLoop;

/// <summary>Repeatedly starts a saver process on one folder and kills it while it saves.</summary>
static class Killer
{
    const int MaxLifeMilliseconds = 60;

    /// <summary>Returns the failures: each start must load the last completed save or the one being written.</summary>
    public static List<string> Run(int kills, int seed)
    {
        var folder = Directory.CreateTempSubdirectory("saveloop").FullName;
        var random = new Random(seed);
        var losses = new List<string>();
        var last = 0L;
        for (var kill = 1; kill <= kills; kill++)
        {
            using var saver = Start(folder);
            var found = Read(saver);
            // A kill can land after a save but before its number is printed. After 7, both 7 and 8
            // therefore pass, while 6, 9 or no number counts as a loss.
            if (found is not { } revision || revision < last || revision > last + 1)
                losses.Add($"Start {kill} in {folder} found {found?.ToString() ?? "an error"} after {last}");

            last = Read(saver) ?? last;
            Thread.Sleep(random.Next(MaxLifeMilliseconds));
            if (saver.HasExited)
                losses.Add($"Saver {kill} in {folder} could not go on after {last}");

            saver.Kill();
            // Numbers printed before the kill may still wait in the pipe; the end of the stream
            // gives null.
            while (Read(saver) is { } done)
                last = done;

            saver.WaitForExit();
        }

        if (losses.Count == 0)
            Directory.Delete(folder, recursive: true);

        return losses;
    }

    static Process Start(string folder) => Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["save", folder])
    {
        RedirectStandardOutput = true,
        Environment = { ["DOTNET_TieredPGO"] = "0" },
    })!;

    static long? Read(Process saver) => long.TryParse(saver.StandardOutput.ReadLine(), out var revision) ? revision : null;
}
