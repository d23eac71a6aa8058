namespace Engine;

/// <summary>One running program for each data folder: two would overwrite each other's saves.</summary>
public sealed class DataFolderLock : IDisposable
{
    readonly FileStream? hold;
    readonly string wish;

    DataFolderLock(string folder, FileStream? hold, Exception? fault = null)
    {
        this.hold = hold;
        wish = WishIn(folder);
        Folder = folder;
        Fault = fault;
    }

    public string Folder { get; }

    /// <summary>Why the folder can't be written; null if it can.</summary>
    public Exception? Fault { get; }

    /// <summary>Creates and locks the folder. Null if another instance holds the lock.</summary>
    public static DataFolderLock? Take(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            var hold = new FileStream(Path.Combine(folder, "running"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            File.Delete(WishIn(folder));
            return new DataFolderLock(folder, hold);
        }
        catch (IOException error) when (Files.FaultOf(error) is FileFault.Sharing or FileFault.Locked)
        {
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or NotSupportedException)
        {
            return new DataFolderLock(folder, null, error);
        }
    }

    /// <summary>Asks the program that has the folder to come to the front.</summary>
    public static void AskToShow(string folder) => File.Create(WishIn(folder)).Dispose();

    /// <summary>Whether another start asked for this program since the last look.</summary>
    public bool WasAskedToShow()
    {
        if (hold is null || !File.Exists(wish))
            return false;

        File.Delete(wish);
        return true;
    }

    public void Dispose() => hold?.Dispose();

    static string WishIn(string folder) => Path.Combine(folder, "show");
}
