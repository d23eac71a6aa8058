using System.Collections.Concurrent;

namespace Game.Tests;

/// <summary>A disk that can run full, and remembers which saves took their place on it.</summary>
public sealed class TestDisk : FastFiles
{
    const int NoSpaceLeft = 28;

    readonly ConcurrentQueue<string> written = new();

    public bool IsFull { get; set; }

    /// <summary>The saves and backups since the last look, by name.</summary>
    public IEnumerable<string> TakeWritten()
    {
        while (written.TryDequeue(out var path))
        {
            if (Path.GetFileName(path) is "GameData.qmar" or "BackupGameData.qmar")
                yield return Path.GetFileNameWithoutExtension(path);
        }
    }

    public override Stream Create(string path) => IsFull ? throw new IOException("No space left on device", NoSpaceLeft) : base.Create(path);

    public override void Move(string source, string destination)
    {
        base.Move(source, destination);
        written.Enqueue(destination);
    }

    public override void Replace(string source, string destination)
    {
        base.Replace(source, destination);
        written.Enqueue(destination);
    }
}
