namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The file operations of a <see cref="RestoreTransaction"/>; tests replace them with failing ones.</summary>
public class RestoreFiles
{
    public const int MaxLength = 64 * 1024 * 1024;

    /// <summary>Creates a file that must not exist yet.</summary>
    public virtual void Write(string path, byte[] content)
    {
        using var file = new FileStream(path, FileMode.CreateNew, FileAccess.Write, FileShare.None);
        file.Write(content);
    }

    /// <summary>Flushes a file through to the device.</summary>
    public virtual void Flush(string path)
    {
        using var file = new FileStream(path, FileMode.Open, FileAccess.ReadWrite, FileShare.Read);
        file.Flush(flushToDisk: true);
    }

    /// <summary>Puts a finished file in its place, in one step.</summary>
    public virtual void Commit(string temporary, string path)
    {
        Files.Replace(temporary, path);
        Files.FlushFolderOf(path);
    }

    public virtual byte[] Read(string path) =>
        new FileInfo(path).Length <= MaxLength ? File.ReadAllBytes(path) : throw new InvalidDataException("Restore document is oversized.");
}
