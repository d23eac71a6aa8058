using Quenmarsh.SaveLoadManager;

namespace Game.Tests;

/// <summary>A disk that never flushes to the device, so a test can afford thousands of files.</summary>
public abstract class FastFiles : SaveFileOperations
{
    public override void Move(string source, string destination) => File.Move(source, destination);

    public override void Replace(string source, string destination, string? previous) => File.Replace(source, destination, previous);

    public override void Flush(Stream stream) => stream.Flush();

    public override void FlushFolder(string path) { }

    public override Task Begin(Action work) => AtOnce(work);

    /// <summary>Runs work before it returns, so that each run makes the same calls in the same order.</summary>
    public static Task AtOnce(Action work)
    {
        var task = new Task(work);
        task.RunSynchronously();
        return task;
    }
}
