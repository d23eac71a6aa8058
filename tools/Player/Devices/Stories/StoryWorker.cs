using System.Diagnostics;

namespace Player;

/// <summary>Plays stories in a process of its own, as one process can only run one game at a time.</summary>
sealed class StoryWorker : IDisposable
{
    const string Command = "play-stories";
    const string FolderInMemory = "/dev/shm";

    readonly Process process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [Command])
    {
        RedirectStandardInput = true,
        RedirectStandardOutput = true,
        Environment = { ["DOTNET_TieredPGO"] = "0", ["TMPDIR"] = Directory.Exists(FolderInMemory) ? FolderInMemory : Path.GetTempPath() },
    })!;

    /// <summary>The entry point of the process: reads a story from each line, and answers with a line of JSON.</summary>
    public static void Run()
    {
        while (Console.ReadLine() is { } line)
            Console.WriteLine(Json.Write(StoryPlay.Play(Story.Read(line)!)));
    }

    /// <returns>Null if the game has broken off. This worker is of no use then.</returns>
    public List<StoryFault>? Play(Story story)
    {
        process.StandardInput.WriteLine(story);
        while (process.StandardOutput.ReadLine() is { } line)
        {
            if (line.StartsWith('['))
                return Json.Read<List<StoryFault>>(line)!;

            Console.WriteLine(line);
        }

        return null;
    }

    public void Dispose()
    {
        process.StandardInput.Close();
        process.WaitForExit();
        process.Dispose();
    }
}
