namespace Quenmarsh.SaveLoadManager;

/// <summary>The save store's file operations; tests replace them with failing ones.</summary>
public class SaveFileOperations
{
    /// <summary>
    /// While set, moved and replaced files don't flush their folder. Whoever sets it calls <see cref="FlushFolder"/> after the last one.
    /// </summary>
    public bool PutsOffFolderFlush { get; set; }

    /// <summary>Opens an existing file; others may read it meanwhile.</summary>
    public virtual Stream OpenRead(string path) => Files.WhenFree(() => new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read));

    /// <summary>Creates or empties a file that nobody else may open meanwhile.</summary>
    public virtual Stream Create(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        return new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0);
    }

    /// <summary>Creates or replaces a file and flushes it through to the device.</summary>
    /// <param name="beforeFlush">Called when the file has its space on the disk.</param>
    public void WriteWhole(string path, byte[] bytes, Action? beforeFlush = null)
    {
        using var stream = Create(path);
        stream.Write(bytes);
        beforeFlush?.Invoke();
        Flush(stream);
    }

    /// <summary>Runs file operations beside those of the caller.</summary>
    public virtual Task Begin(Action work) => Task.Run(work);

    /// <summary>Renames a file; fails when the destination exists.</summary>
    public virtual void Move(string source, string destination)
    {
        Files.WhenFree(() => File.Move(source, destination));
        FlushFolderUnlessPutOff(destination);
    }

    /// <summary>Puts a file in the place of an existing one, in one step.</summary>
    /// <param name="previous">Where the replaced file is kept, in place of what is there.</param>
    public virtual void Replace(string source, string destination, string? previous = null)
    {
        if (previous is null)
            Files.Replace(source, destination);
        else
            Files.WhenFree(() => File.Replace(source, destination, previous));

        FlushFolderUnlessPutOff(destination);
    }

    /// <summary>Deletes a file; a missing one is no error.</summary>
    public virtual void Delete(string path)
    {
        if (File.Exists(path))
            Files.WhenFree(() => File.Delete(path));
    }

    /// <summary>Flushes a file through to the device.</summary>
    public virtual void Flush(Stream stream)
    {
        if (stream is FileStream file)
            file.Flush(flushToDisk: true);
        else
            stream.Flush();
    }

    /// <summary>Makes the moves in a file's folder last through a power cut.</summary>
    public virtual void FlushFolder(string path) => Files.FlushFolderOf(path);

    void FlushFolderUnlessPutOff(string path)
    {
        if (!PutsOffFolderFlush)
            FlushFolder(path);
    }
}
