namespace Engine;

/// <summary>One running program for each data folder: two would overwrite each other's saves.</summary>
public sealed class DataFolderLock : IDisposable
{
    const int RetryMilliseconds = 50;

    /// <summary>Longer than a program takes to save when it closes.</summary>
    const int MaxWaitMilliseconds = 15_000;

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
            var hold = Lock(Path.Combine(folder, "running"));
            TryForgetWish(folder);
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

    /// <summary>
    /// Asks the program that has the folder to come to the front, and waits until it has seen that. If it is closing instead, its last save
    /// ends first; then the folder is free, and is returned locked.
    /// </summary>
    public static DataFolderLock? ShowOrReplace(string folder)
    {
        AskToShow(folder);
        for (var waited = 0; waited < MaxWaitMilliseconds && File.Exists(WishIn(folder)); waited += RetryMilliseconds)
        {
            Thread.Sleep(RetryMilliseconds);
            if (Take(folder) is { } free)
                return free;
        }

        return null;
    }

    /// <summary>Asks the program that has the folder to come to the front.</summary>
    public static void AskToShow(string folder)
    {
        try
        {
            File.Create(WishIn(folder)).Dispose();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            StandardOutput.TryWrite(Console.Error, $"The running program could not be asked to show itself: {error.Message}");
        }
    }

    /// <summary>Whether another start asked for this program since the last look.</summary>
    public bool WasAskedToShow() => hold is not null && File.Exists(wish) && TryForgetWish(Folder);

    public void Dispose() => hold?.Dispose();

    static FileStream Lock(string path)
    {
        try
        {
            return new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (UnauthorizedAccessException) when (!OperatingSystem.IsWindows() && File.Exists(path))
        {
            // Another user of the computer has left it, as after a start with "sudo". The folder can still be the player's.
            using (new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.None))
                File.Delete(path);

            return new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
    }

    /// <summary>False while another program holds the file, as virus scanners do on Windows; then the next look finds it again.</summary>
    static bool TryForgetWish(string folder)
    {
        try
        {
            File.Delete(WishIn(folder));
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    static string WishIn(string folder) => Path.Combine(folder, "show");
}
