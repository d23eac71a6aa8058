using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;

namespace Services;

/// <summary>
/// The deleted accounts of the cloud folder. Only hashes of them stay, by which the folder refuses a device that still remembers such an
/// account.
/// </summary>
static class CloudDeletions
{
    public const string Table = "CREATE TABLE deletions (operation TEXT PRIMARY KEY, secret TEXT NOT NULL, user TEXT NOT NULL) WITHOUT ROWID";

    /// <summary>Deletes the user's accounts and documents. False if the operation is another one's.</summary>
    public static bool TryDelete(SqliteConnection database, string userId, string operationId, string secret)
    {
        database.Do("INSERT OR IGNORE INTO deletions (operation, secret, user) VALUES ($1, $2, $3)", operationId, Hash(secret), Hash(userId));
        if (!Contains(database, operationId, secret) || !IsDeleted(database, userId))
            return false;

        // Otherwise the content would stay readable in the file until something overwrites it.
        database.Ask("PRAGMA secure_delete = ON");
        database.Do("DELETE FROM accounts WHERE user = $1", userId);
        CloudIdentities.RemoveAll(database, userId);
        foreach (var path in database
            .List(static row => row.GetString(0), "SELECT path FROM documents WHERE instr(path, $1) > 0", userId).Where(path => UserOf(path) == userId))
        {
            database.Do("DELETE FROM fields WHERE document = $1", path);
            database.Do("DELETE FROM documents WHERE path = $1", path);
        }

        return true;
    }

    public static bool Contains(SqliteConnection database, string operationId, string secret) =>
        database.Ask("SELECT 1 FROM deletions WHERE operation = $1 AND secret = $2", operationId, Hash(secret)) is not null;

    /// <param name="userHash">See <see cref="Hash"/>.</param>
    public static bool ContainsUser(SqliteConnection database, string userHash) =>
        database.Ask("SELECT 1 FROM deletions WHERE user = $1", userHash) is not null;

    public static bool IsDeleted(SqliteConnection database, string userId) => ContainsUser(database, Hash(userId));

    /// <summary>The user whom a document belongs to.</summary>
    public static string UserOf(string path) => path.Split('/')[1];

    /// <summary>The SHA-256 of the text as lower-case hexadecimal digits.</summary>
    static string Hash(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
}
