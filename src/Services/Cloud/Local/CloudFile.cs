using Microsoft.Data.Sqlite;
using static SQLitePCL.raw;

namespace Services;

/// <summary>
/// The database file in a cloud folder. Whoever can write into the folder can put another file there, so its size and its tables are
/// checked before any row is read. After each change it is copied, and the copy takes the place of a damaged file.
/// </summary>
static class CloudFile
{
    const int Version = 2;

    /// <summary>How long to wait for another program that writes.</summary>
    const int BusySeconds = 5;

    /// <summary>An account takes about a megabyte.</summary>
    const long MostBytes = 512 * 1024 * 1024;

    /// <summary>Of one value or row. A progress document has less than a megabyte.</summary>
    const int LongestValue = 16 * 1024 * 1024;

    static readonly string[] firstTables =
    [
        "CREATE TABLE accounts (id TEXT PRIMARY KEY, name TEXT NOT NULL, password TEXT NOT NULL, user TEXT NOT NULL) WITHOUT ROWID",
        "CREATE TABLE documents (path TEXT PRIMARY KEY, version TEXT NOT NULL) WITHOUT ROWID",
        "CREATE TABLE fields (document TEXT NOT NULL, name TEXT NOT NULL, kind INTEGER NOT NULL, value, PRIMARY KEY (document, name))",
    ];

    static readonly string[] tables = [.. firstTables, CloudDeletions.Table];

    /// <summary>Runs the work inside one transaction. A damaged file is replaced by its copy, or by an empty one if that is damaged too.</summary>
    /// <param name="makesFile">Makes a missing file.</param>
    public static T Run<T>(string file, Func<SqliteConnection, T> work, bool makesFile)
    {
        if (makesFile && new FileInfo(file) is not { Exists: true, Length: > 0 })
            TryBringBackCopy(file);

        try
        {
            return Transact(file, work, makesFile);
        }
        catch (Exception error) when (MayBeDamage(error, file))
        {
            // Another computer may have mended it meanwhile, so look once more before setting it aside.
            Log.Error("The cloud's database is damaged", error);
            if (IsDamaged(file))
            {
                if (!Files.TrySetAside(file))
                    throw;

                TryBringBackCopy(file);
            }

            return Transact(file, work, makesFile: true);
        }
    }

    /// <summary>Removes what was deleted from the database also from its copy, and deletes damaged files, which can't be searched.</summary>
    public static void ClearCopies(string file)
    {
        foreach (var old in Directory.GetFiles(Path.GetDirectoryName(file)!, Path.GetFileName(file) + "*.damaged*"))
            File.Delete(old);

        using var connection = Connect(file, SqliteOpenMode.ReadWrite);
        if (!TryCopy(connection, file))
            File.Delete(Files.CopyOf(file));
    }

    static T Transact<T>(string file, Func<SqliteConnection, T> work, bool makesFile)
    {
        if (new FileInfo(file) is { Exists: true, Length: > MostBytes })
            throw new InvalidDataException("The cloud's database is too large.");

        using var connection = Connect(file, makesFile ? SqliteOpenMode.ReadWriteCreate : SqliteOpenMode.ReadWrite);
        T result;
        bool hasChanged;
        using (var transaction = connection.BeginTransaction())
        {
            Prepare(connection);
            result = work(connection);
            hasChanged = (long)connection.Ask("SELECT total_changes()")! > 0;
            transaction.Commit();
        }

        if (hasChanged)
            TryCopy(connection, file);

        return result;
    }

    static SqliteConnection Connect(string file, SqliteOpenMode mode)
    {
        // Without a pool no file stays open, so the folder's drive can be removed.
        var connection = new SqliteConnection(
            new SqliteConnectionStringBuilder { DataSource = file, Mode = mode, Pooling = false, DefaultTimeout = BusySeconds }.ToString());
        try
        {
            connection.Open();
            sqlite3_limit(connection.Handle, SQLITE_LIMIT_LENGTH, LongestValue);
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    static void Prepare(SqliteConnection connection)
    {
        var version = (long)connection.Ask("PRAGMA user_version")!;
        if (version > Version)
            throw new IOException("The cloud's database was made by a newer version.");

        CheckTables(connection, version switch { 0 => [], 1 => firstTables, _ => tables });
        if (version == Version)
            return;

        foreach (var table in version == 0 ? tables : [CloudDeletions.Table])
            connection.Do(table);

        connection.Do($"PRAGMA user_version = {Version}");
    }

    /// <summary>A view or a trigger could run for ever.</summary>
    static void CheckTables(SqliteConnection connection, string[] expected)
    {
        // Only the index of a primary key has no statement.
        var found = connection.List(static row => row.GetString(0), "SELECT sql FROM sqlite_schema WHERE type != 'index' OR sql IS NOT NULL");
        found.Remove(CloudIdentities.Table);
        if (!found.Order(StringComparer.Ordinal).SequenceEqual(expected.Order(StringComparer.Ordinal)))
            throw new InvalidDataException("The cloud's database has other tables.");
    }

    /// <summary>Copies the database while nobody else can change it, so that no older content gets into a newer copy.</summary>
    static bool TryCopy(SqliteConnection connection, string file)
    {
        var copy = Files.CopyOf(file);
        var temporary = copy + ".tmp";
        try
        {
            using var pause = connection.BeginTransaction();
            File.Delete(temporary);
            using (var reader = Connect(file, SqliteOpenMode.ReadOnly))
                reader.Do("VACUUM INTO $1", temporary);

            Files.Replace(temporary, copy);
            return true;
        }
        catch (Exception error) when (error is SqliteException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The cloud's database could not be copied: {error.Message}");
            return false;
        }
    }

    static void TryBringBackCopy(string file)
    {
        var copy = Files.CopyOf(file);
        if (!File.Exists(copy) || IsDamaged(copy))
            return;

        var temporary = $"{file}.{Guid.NewGuid():N}.tmp";
        try
        {
            File.Copy(copy, temporary);
            if (new FileInfo(file) is { Exists: true, Length: 0 })
                File.Delete(file);

            // Fails if another computer was quicker.
            File.Move(temporary, file);
        }
        catch (IOException error)
        {
            Log.Warning($"The copy of the cloud's database could not be brought back: {error.Message}");
        }
        finally
        {
            File.Delete(temporary);
        }
    }

    static bool MayBeDamage(Exception error, string file) => error switch
    {
        // The drive may only be away for a moment, so an unreadable file isn't given up without a copy.
        SqliteException { SqliteExtendedErrorCode: SQLITE_IOERR_READ } => File.Exists(Files.CopyOf(file)),
        SqliteException { SqliteErrorCode: var code } => code is SQLITE_CORRUPT or SQLITE_NOTADB or SQLITE_ERROR or SQLITE_FORMAT or SQLITE_CONSTRAINT or SQLITE_TOOBIG,
        InvalidDataException or InvalidOperationException or InvalidCastException or FormatException or OverflowException => true,
        _ => false,
    };

    static bool IsDamaged(string file)
    {
        try
        {
            return Transact(file, static connection => connection.Ask("PRAGMA integrity_check(1)") is not "ok", makesFile: false);
        }
        catch (Exception error) when (MayBeDamage(error, file))
        {
            return true;
        }
    }
}
