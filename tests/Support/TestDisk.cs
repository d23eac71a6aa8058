using System.Collections.Concurrent;

namespace Game.Tests;

/// <summary>A disk that can be full, and records which saves were written.</summary>
public sealed class TestDisk : FastFiles
{
    const int NoSpaceLeft = 28;

    readonly ConcurrentQueue<string> written = new();
    readonly ConcurrentDictionary<string, bool> isFlushed = new();

    public bool IsFull { get; set; }

    /// <summary>Files that were put in place without having been flushed.</summary>
    public ConcurrentBag<string> PromotedUnflushed { get; } = [];

    /// <summary>The names of the saves and backups written since the last call.</summary>
    public IEnumerable<string> TakeWritten()
    {
        while (written.TryDequeue(out var path))
        {
            if (Path.GetFileName(path) is "GameData.qmar" or "BackupGameData.qmar")
                yield return Path.GetFileNameWithoutExtension(path);
        }
    }

    public override Stream Create(string path)
    {
        isFlushed[path] = false;
        return IsFull ? throw new IOException("No space left on device", NoSpaceLeft) : base.Create(path);
    }

    public override void Flush(Stream stream)
    {
        base.Flush(stream);
        isFlushed[((FileStream)stream).Name] = true;
    }

    public override void Move(string source, string destination)
    {
        base.Move(source, destination);
        NotePromoted(source, destination);
    }

    public override void Replace(string source, string destination, string? previous)
    {
        base.Replace(source, destination, previous);
        NotePromoted(source, destination);
    }

    void NotePromoted(string source, string destination)
    {
        written.Enqueue(destination);
        if (!isFlushed.GetValueOrDefault(source))
            PromotedUnflushed.Add(source);
    }
}
