using Microsoft.Data.Sqlite;

namespace Services;

/// <summary>
/// The local cloud service: one database file in a folder that several computers may share. Calls begin on the main thread; the work
/// runs on a worker.
/// </summary>
sealed class LocalCloud
{
    public const string FileName = "vellacor-cloud.db";

    const int Version = 2;

    /// <summary>How long to wait for another program that writes.</summary>
    const int BusySeconds = 5;

    static readonly TimeSpan slowAnswer = TimeSpan.FromSeconds(3);
    static readonly TimeSpan lateAnswer = TimeSpan.FromSeconds(40);

    public static LocalCloud Current => Runtime.Current.Part<LocalCloud>();

    public CloudDevice Device { get; } = new();

    /// <summary>Runs the work inside one transaction of the database.</summary>
    /// <param name="makesFile">Makes a missing database in any case. See <see cref="CloudDevice.CanMakeDatabase"/>.</param>
    /// <exception cref="CloudDatabaseException">The folder can't be used, or a fault is simulated.</exception>
    public Task<T> Run<T>(Func<SqliteConnection, T> work, bool makesFile = false) =>
        RunIn(Device.Folder, work, makesFile || Device.CanMakeDatabase);

    /// <inheritdoc cref="Run{T}"/>
    public async Task<T> RunIn<T>(string folder, Func<SqliteConnection, T> work, bool makesFile)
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
        var result = await host.Work(() => Open(folder, work, makesFile, makesFolder));
        if (behavior == CloudBehavior.Late)
            await Task.Delay(lateAnswer, Time.Provider);
        if (behavior == CloudBehavior.LosesAnswers)
            throw new CloudDatabaseException(CloudDatabaseError.Unavailable, "The connection to the cloud service has broken.");

        return result;
    }

    static T Open<T>(string folder, Func<SqliteConnection, T> work, bool makesFile, bool makesFolder)
    {
        var file = Path.Combine(folder, FileName);
        try
        {
            if (makesFolder && !Directory.Exists(folder))
                MakePrivateFolder(folder);

            try
            {
                return Transact(file, work, makesFile);
            }
            catch (SqliteException error) when (IsDamage(error))
            {
                // Another computer may have mended it meanwhile, so look once more before setting it aside.
                Log.Error("The cloud's database is damaged", error);
                if (!IsDamaged(file) || Files.TrySetAside(file))
                    return Transact(file, work, makesFile: true);

                throw;
            }
        }
        catch (Exception error) when (error is SqliteException or IOException or UnauthorizedAccessException)
        {
            throw new CloudDatabaseException(CloudDatabaseError.Unavailable, "The cloud folder can't be used.", error);
        }
    }

    static T Transact<T>(string file, Func<SqliteConnection, T> work, bool makesFile)
    {
        // Without a pool no file stays open, so the folder's drive can be removed.
        using var connection = new SqliteConnection(new SqliteConnectionStringBuilder
        {
            DataSource = file,
            Mode = makesFile ? SqliteOpenMode.ReadWriteCreate : SqliteOpenMode.ReadWrite,
            Pooling = false,
            DefaultTimeout = BusySeconds,
        }.ToString());
        connection.Open();
        using var transaction = connection.BeginTransaction();
        Prepare(connection);
        var result = work(connection);
        transaction.Commit();
        return result;
    }

    static void Prepare(SqliteConnection connection)
    {
        switch ((long)connection.Ask("PRAGMA user_version")!)
        {
            case 0:
                connection.Do(
                    $"""
                    CREATE TABLE accounts (id TEXT PRIMARY KEY, name TEXT NOT NULL, password TEXT NOT NULL, user TEXT NOT NULL) WITHOUT ROWID;
                    CREATE TABLE documents (path TEXT PRIMARY KEY, version TEXT NOT NULL) WITHOUT ROWID;
                    CREATE TABLE fields (document TEXT NOT NULL, name TEXT NOT NULL, kind INTEGER NOT NULL, value, PRIMARY KEY (document, name));
                    {CloudDeletions.Table}
                    PRAGMA user_version = {Version};
                    """);
                break;
            case 1:
                connection.Do($"{CloudDeletions.Table} PRAGMA user_version = {Version};");
                break;
            case Version:
                break;
            default:
                throw new IOException("The cloud's database was made by a newer version.");
        }
    }

    static void MakePrivateFolder(string folder)
    {
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(folder);
        else
            Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }

    static bool IsDamage(SqliteException error) => error.SqliteErrorCode is SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB;

    static bool IsDamaged(string file)
    {
        try
        {
            return Transact(file, static connection => connection.Ask("PRAGMA quick_check(1)") is not "ok", makesFile: false);
        }
        catch (SqliteException error) when (IsDamage(error))
        {
            return true;
        }
    }
}
