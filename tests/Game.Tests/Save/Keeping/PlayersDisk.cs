using System.Collections.Concurrent;
using Quenmarsh.SaveLoadManager;

namespace Game.Tests.Save.Keeping;

/// <summary>A disk that can run full, and remembers which saves took their place on it.</summary>
sealed class PlayersDisk : SaveFileOperations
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
        File.Move(source, destination);
        written.Enqueue(destination);
    }

    public override void Replace(string source, string destination)
    {
        File.Replace(source, destination, null);
        written.Enqueue(destination);
    }

    public override void Flush(Stream stream) => stream.Flush();
}
