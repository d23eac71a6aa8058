/*
 * Gives access to the folder that plays the cloud, past the game: its tables are queried with
 * plain SQL, and its files can be copied, put back or deleted as a whole. Both queries go through
 * one generic reader, which opens the database anew for each call and keeps nothing between calls.
 * A missing folder or database counts as an empty cloud.
 */
using System.IO.Compression;
using System.Text;
using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;

namespace Player;

/// <summary>Reads the cloud folder's database without the game's own code.</summary>
sealed class CloudFolder(string path)
{
    public string Path => path;

    string Database => System.IO.Path.Combine(path, "vellacor-cloud.db");

    /// <summary>The users of the accounts, by the accounts' names.</summary>
    public Dictionary<string, string> ReadAccounts() => Read("SELECT name, user FROM accounts", static row => (row.GetString(0), row.GetString(1)));

    /// <summary>The saved progress by user.</summary>
    public Dictionary<string, Progress> ReadProgress() =>
        Read("SELECT document, value FROM fields WHERE name = 'bytes'", static row => (row.GetString(0).Split('/')[1], Decode((byte[])row.GetValue(1))));

    /// <summary>The files of the folder, for <see cref="SetBack"/>.</summary>
    public Dictionary<string, byte[]> Copy() => Directory.Exists(path) ? Directory.GetFiles(path).ToDictionary(static file => file, File.ReadAllBytes) : [];

    /// <summary>
    /// Deletes the folder first, so files that came after the copy don't survive beside the older
    /// ones. An empty copy leaves an empty folder.
    /// </summary>
    public void SetBack(Dictionary<string, byte[]> copy)
    {
        Lose();
        Directory.CreateDirectory(path);
        foreach (var (file, content) in copy)
            File.WriteAllBytes(file, content);
    }

    public void Lose()
    {
        if (Directory.Exists(path))
            Directory.Delete(path, recursive: true);
    }

    static Progress Decode(byte[] content)
    {
        // The stored bytes are gzipped UTF-8 JSON; anything else throws here.
        using var text = new StreamReader(new GZipStream(new MemoryStream(content), CompressionMode.Decompress), Encoding.UTF8);
        return Progress.Read(JObject.Parse(text.ReadToEnd()));
    }

    Dictionary<string, T> Read<T>(string query, Func<SqliteDataReader, (string Key, T Value)> read)
    {
        var found = new Dictionary<string, T>();
        // A read-only connection doesn't create a missing database but fails, so that case ends
        // here with an empty result.
        if (!File.Exists(Database))
            return found;

        // Without pooling, disposing the connection closes the file, which Lose and SetBack need
        // in order to delete or replace it.
        using var connection = new SqliteConnection($"Data Source={Database};Mode=ReadOnly;Pooling=False");
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = query;
        using var rows = command.ExecuteReader();
        while (rows.Read())
        {
            var (key, value) = read(rows);
            // If a key comes twice, the later row wins.
            found[key] = value;
        }

        return found;
    }
}
