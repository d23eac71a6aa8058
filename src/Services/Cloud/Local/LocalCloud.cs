using Microsoft.Data.Sqlite;

namespace Services;

/// <summary>
/// The local cloud service: one database file in a folder that several computers may share. Calls begin on the main thread; the work
/// runs on a worker.
/// </summary>
sealed class LocalCloud
{
    public const string FileName = "vellacor-cloud.db";

    static readonly TimeSpan slowAnswer = TimeSpan.FromSeconds(3);
    static readonly TimeSpan lateAnswer = TimeSpan.FromSeconds(40);

    public static LocalCloud Current => Runtime.Current.Part<LocalCloud>();

    public CloudDevice Device { get; } = new();

    /// <summary>Runs the work inside one transaction of the database.</summary>
    /// <param name="makesFile">Makes a missing database in any case. See <see cref="CloudDevice.CanMakeDatabase"/>.</param>
    /// <exception cref="CloudDatabaseException">The folder can't be used, or a fault is simulated.</exception>
    public Task<T> Run<T>(Func<SqliteConnection, T> work, bool makesFile = false) =>
        RunIn(Device.Folder, work, makesFile || Device.CanMakeDatabase);

    /// <summary>Deletes something from the database, and then from its copies. True if the work says that it is deleted.</summary>
    public Task<bool> Delete(Func<SqliteConnection, bool> work) => RunIn(Device.Folder, work, Device.CanMakeDatabase, clearsCopies: true);

    /// <inheritdoc cref="Run{T}"/>
    public async Task<T> RunIn<T>(string folder, Func<SqliteConnection, T> work, bool makesFile, bool clearsCopies = false)
    {
        var behavior = CloudFaults.Current.Next();
        if (behavior == CloudBehavior.Slow)
            await Task.Delay(slowAnswer, Time.Provider);
        if (behavior == CloudBehavior.Vanished)
            throw new CloudDatabaseException(CloudDatabaseError.Unavailable, "The cloud folder can't be opened.");
        if (behavior == CloudBehavior.Refuses)
            throw new CloudDatabaseException(CloudDatabaseError.PermissionDenied, "The cloud service has refused the call.");

        var host = Runtime.Current.Host;
        var makesFolder = folder == host.OwnCloudFolder || folder == host.GivenCloudFolder;
        var result = await host.Work(() => Open(folder, work, makesFile, makesFolder, clearsCopies));
        if (behavior == CloudBehavior.Late)
            await Task.Delay(lateAnswer, Time.Provider);
        if (behavior == CloudBehavior.LosesAnswers)
            throw new CloudDatabaseException(CloudDatabaseError.Unavailable, "The connection to the cloud service has broken.");

        return result;
    }

    /// <summary>Whether the database is in its folder, or may be made there.</summary>
    public async Task<bool> IsReachableAsync()
    {
        if (CloudFaults.Current is { Behavior: CloudBehavior.Vanished, OnlyCall: 0 })
            return false;

        var (folder, makesFile) = (Device.Folder, Device.CanMakeDatabase);
        return makesFile || await Runtime.Current.Host.Work(() => File.Exists(Path.Combine(folder, FileName)));
    }

    static T Open<T>(string folder, Func<SqliteConnection, T> work, bool makesFile, bool makesFolder, bool clearsCopies)
    {
        try
        {
            if (makesFolder && !Directory.Exists(folder))
                MakePrivateFolder(folder);

            var file = Path.Combine(folder, FileName);
            var result = CloudFile.Run(file, work, makesFile);
            if (clearsCopies && result is true)
                CloudFile.ClearCopies(file);

            return result;
        }
        catch (Exception error) when (error is not (CloudDatabaseException or CloudAuthException))
        {
            throw new CloudDatabaseException(CloudDatabaseError.Unavailable, "The cloud folder can't be used.", error);
        }
    }

    static void MakePrivateFolder(string folder)
    {
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(folder);
        else
            Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }
}
