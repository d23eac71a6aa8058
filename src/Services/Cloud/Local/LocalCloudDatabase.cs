/*
 * Stores a document as one row in documents, which carries its version, and rows in fields for its
 * values, list elements and map entries. Calls pass Authorize and then run in a database
 * transaction through Run, which refuses deleted users; writing fields goes through Change, which
 * first restores lost accounts. Write replaces the whole document and gives it a new random
 * version. Transaction builds on that: it notes versions while reading, holds writes in memory,
 * and compares the versions again in the database transaction that writes. If one differs,
 * RunTransactionAsync repeats the work.
 */
using System.Collections.ObjectModel;
using Microsoft.Data.Sqlite;

namespace Services;

/// <summary>The documents in the cloud folder's database.</summary>
sealed class LocalCloudDatabase : ICloudDatabase
{
    const int MostAttempts = 5;

    /// <summary>How a value is stored. The numbers are in the file.</summary>
    enum Kind
    {
        Plain = 0,
        Time = 1,

        /// <summary>Each element has a row of its own, with its place in the list after the field's name.</summary>
        List = 2,

        /// <summary>Each entry has a row of its own, with its key after the field's name.</summary>
        Map = 3,
    }

    public async Task<CloudDocument> GetAsync(string path) => (await ReadAsync(path)).Document;

    public Task SetAsync(string path, IReadOnlyDictionary<string, object> fields)
    {
        Authorize(path);
        // Taken once for the call, so that all server times in the document are equal.
        var now = Runtime.Current.Host.UtcNow;
        return Change(path, database => Write(database, path, fields, now));
    }

    public Task DeleteAsync(string path)
    {
        Authorize(path);
        return Run(path, database => Delete(database, path));
    }

    public async Task<T> RunTransactionAsync<T>(Func<ICloudTransaction, Task<T>> work)
    {
        // The work can run up to five times, so it should change nothing except through its
        // transaction. A fresh Transaction drops the versions and writes of the failed attempt. An
        // exception from the work ends the loop at once.
        for (var attempt = 1; attempt <= MostAttempts; attempt++)
        {
            var transaction = new Transaction();
            var result = await work(transaction);
            if (await transaction.TryCommit())
                return result;
        }

        throw new CloudDatabaseException(CloudDatabaseError.Aborted, "The documents change too often.");
    }

    public Task<bool> IsReachableAsync() => LocalCloud.Current.IsReachableAsync();

    /// <summary>A path is made of pairs: a collection and a document's id. The first document is the user's own.</summary>
    static void Authorize(string path)
    {
        // For example, "a/b" has two parts and passes, "a/b/c" has three and is refused, and "a/"
        // is refused for its empty part. After this check parts[1] exists.
        var parts = path.Split('/');
        if (parts.Length % 2 != 0 || parts.Contains(""))
            throw new CloudDatabaseException(CloudDatabaseError.InvalidArgument, "The path names no document.");

        // With nobody signed in the left side is null, which differs from any part, so the call is
        // refused.
        if (ICloudAuthentication.Current.CurrentUser?.Id != parts[1])
            throw new CloudDatabaseException(CloudDatabaseError.PermissionDenied, "The document belongs to another user.");
    }

    /// <summary>Runs work on a document, unless its user is deleted: a device that hasn't heard of it must not bring anything back.</summary>
    static Task<T> Run<T>(string path, Func<SqliteConnection, T> work) => LocalCloud.Current.Run(database =>
        CloudDeletions.IsDeleted(database, CloudDeletions.UserOf(path))
            ? throw new CloudDatabaseException(CloudDatabaseError.PermissionDenied, "The user is deleted.")
            : work(database));

    /// <summary>
    /// Like <see cref="Run"/>, for work that writes. If the database was lost, the accounts by which the user signs in on other devices are
    /// made again.
    /// </summary>
    static Task<T> Change<T>(string path, Func<SqliteConnection, T> work)
    {
        // Copied before the work starts, so that the worker doesn't share records with the
        // device's list.
        var accounts = LocalCloud.Current.Device.Accounts.Where(account => account.UserId == CloudDeletions.UserOf(path)).Select(static account => account with { }).ToList();
        return Run(path, database =>
        {
            // Called for its side effect of inserting a missing row; the result isn't needed.
            foreach (var account in accounts)
                LocalCloudAccounts.Find(database, account.Id, account);

            return work(database);
        });
    }

    static Task<(CloudDocument Document, string Version)> ReadAsync(string path)
    {
        Authorize(path);
        // Both are read in one transaction, so that the version belongs to the content returned.
        return Run(path, database => (Read(database, path), VersionOf(database, path)));
    }

    /// <summary>
    /// An empty string stands for a missing document. A transaction that found none therefore
    /// notices when another device creates it, as the new version differs from "".
    /// </summary>
    static string VersionOf(SqliteConnection database, string path) =>
        database.Ask("SELECT version FROM documents WHERE path = $1", path) as string ?? "";

    static CloudDocument Read(SqliteConnection database, string path)
    {
        // A missing document holds null, while one stored without fields has its row and yields an
        // empty dictionary.
        if (VersionOf(database, path) is "")
            return new(null);

        var fields = new Dictionary<string, object>();
        // The order of insertion matters: the row of a list or map has to come before its
        // elements, and list elements are appended in the order they arrive.
        foreach (var (name, kind, value) in database.List(
            static row => (row.GetString(0), row.GetValue(1), row.GetValue(2)), "SELECT name, kind, value FROM fields WHERE document = $1 ORDER BY rowid", path))
        {
            // A damaged row is left out: the reader of the document sees that it isn't whole.
            if (kind is not (long)Kind.Plain and not (long)Kind.Time and not (long)Kind.List and not (long)Kind.Map || !TryAdd(fields, name, (Kind)(long)kind, value))
                Log.Warning($"A field of a cloud document is damaged: {name}");
        }

        return new(new ReadOnlyDictionary<string, object>(fields));
    }

    /// <summary>
    /// Adds one row to fields. False means that the row can't be used: its name or key is taken,
    /// its value doesn't fit, or its list or map is missing.
    /// </summary>
    static bool TryAdd(Dictionary<string, object> fields, string name, Kind kind, object value)
    {
        if (kind == Kind.List)
            return fields.TryAdd(name, new List<object>());
        if (kind == Kind.Map)
            return fields.TryAdd(name, new Dictionary<string, object?>());
        if (kind == Kind.Time)
        {
            // The DateTime constructor throws for ticks outside this range, which would fail the
            // whole read and not just this row.
            if (value is not long ticks || ticks < 0 || ticks > DateTime.MaxValue.Ticks)
                return false;

            value = new DateTime(ticks, DateTimeKind.Utc);
        }

        // A name without a slash is a field of its own and can't be null. Otherwise end is the
        // place of the first slash: in "tags/0" it is 4, so the list is "tags".
        if (name.IndexOf('/', StringComparison.Ordinal) is not (>= 0 and var end))
            return value is not DBNull && fields.TryAdd(name, value);

        // Just the first slash divides, so a map's key may hold more of them: "m/a/b" is the entry
        // "a/b" of "m".
        switch (fields.GetValueOrDefault(name[..end]))
        {
            case Dictionary<string, object?> map:
                return map.TryAdd(name[(end + 1)..], value is DBNull ? null : value);
            // The number after the slash isn't read; the place in the list comes from the order of
            // the rows. Unlike a map's entry, an element can't be null.
            case List<object> list when value is not DBNull:
                list.Add(value);
                return true;
            default:
                return false;
        }
    }

    static bool Write(SqliteConnection database, string path, IReadOnlyDictionary<string, object> fields, DateTime now)
    {
        // Clears the old rows first, or fields missing from the new content would stay in the
        // document.
        Delete(database, path);
        // A new version even for equal content, so that a transaction which read the document
        // before sees that it was written.
        database.Do("INSERT INTO documents (path, version) VALUES ($1, $2)", path, Guid.NewGuid().ToString("N"));
        foreach (var (name, value) in fields)
        {
            // The slash separates a field from its element or key, so such a name would be read
            // back as part of a list or map.
            if (name.Contains('/', StringComparison.Ordinal))
                throw new CloudDatabaseException(CloudDatabaseError.InvalidArgument, $"A field can't be named {name}.");

            if (value is List<object> list)
            {
                // The list's own row goes in before its elements, as Read relies on. An empty list
                // is this row alone.
                Insert(name, Kind.List, list.Count);
                for (var i = 0; i < list.Count; i++)
                    Store($"{name}/{i}", list[i]);
            }
            else if (value is IReadOnlyDictionary<string, object?> map)
            {
                Insert(name, Kind.Map, map.Count);
                foreach (var (key, entry) in map)
                    Store($"{name}/{key}", entry ?? DBNull.Value);
            }
            else
            {
                Store(name, value);
            }
        }

        return true;

        // Stores a single value. A list or map inside another one ends in the last branch and is
        // refused, as are an int, a bool and a DateTime that isn't UTC.
        void Store(string name, object value)
        {
            if (value is ICloudDatabase.ServerTimeValue)
                Insert(name, Kind.Time, now.Ticks);
            else if (value is DateTime { Kind: DateTimeKind.Utc } time)
                Insert(name, Kind.Time, time.Ticks);
            else if (value is long or string or byte[] or DBNull)
                Insert(name, Kind.Plain, value);
            else
                throw new CloudDatabaseException(CloudDatabaseError.InvalidArgument, $"{name} can't hold a {value.GetType().Name}.");
        }

        void Insert(string name, Kind kind, object value) =>
            database.Do("INSERT INTO fields (document, name, kind, value) VALUES ($1, $2, $3, $4)", path, name, (int)kind, value);
    }

    static bool Delete(SqliteConnection database, string path)
    {
        database.Do("DELETE FROM fields WHERE document = $1", path);
        // True if the document had its row; the number of fields removed doesn't count.
        return database.Do("DELETE FROM documents WHERE path = $1", path) > 0;
    }

    /// <summary>Remembers the versions that were read. Nothing is locked while the work runs.</summary>
    sealed class Transaction : ICloudTransaction
    {
        readonly Dictionary<string, string> versions = [];
        readonly Dictionary<string, IReadOnlyDictionary<string, object>> writes = [];

        public async Task<CloudDocument> GetAsync(string path)
        {
            var (document, version) = await ReadAsync(path);
            versions[path] = version;
            return document;
        }

        public void Set(string path, IReadOnlyDictionary<string, object> fields)
        {
            Authorize(path);
            // Kept in memory until TryCommit. GetAsync still returns the stored document after
            // this, and a second Set for the same path replaces the first.
            writes[path] = fields;
        }

        public async Task<bool> TryCommit()
        {
            // With nothing to write, the versions aren't compared and the database isn't opened
            // again.
            if (writes.Count == 0)
                return true;

            var now = Runtime.Current.Host.UtcNow;
            // The path tells Change whose deletion to check and whose accounts to restore. One is
            // enough, as Set admits paths of the signed-in user.
            return await Change(writes.First().Key, database =>
            {
                if (versions.Any(read => VersionOf(database, read.Key) != read.Value))
                    return false;

                foreach (var (path, fields) in writes)
                    Write(database, path, fields, now);

                return true;
            });
        }
    }
}
