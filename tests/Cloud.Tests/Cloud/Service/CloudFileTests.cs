/*
 * Spoils the shared database directly on disk and checks that the accounts can still be listed, or
 * that the game at least gives up quickly. The constructor runs before each test: it registers
 * Anna and Ben on the first device, stores a document for each, and moves to a second device. From
 * there Names asks the running game for the accounts, so a test changes the file first and then
 * reads Names.
 */
using System.Diagnostics;
using Microsoft.Data.Sqlite;
using Services;

namespace Game.Tests.Cloud.Service;

/// <summary>A cloud folder whose database was damaged, or put there by somebody else.</summary>
public sealed class CloudFileTests : IDisposable
{
    readonly CloudComputers computers = new();
    readonly LoggedErrors errors = [];

    public CloudFileTests()
    {
        foreach (var name in (string[])["Anna", "Ben"])
        {
            var path = $"Saves/{computers.Register(name).Id}";
            computers.Finish(ICloudDatabase.Current.SetAsync(path, new Dictionary<string, object> { ["owner"] = name, ["bytes"] = new byte[9000] }));
            // Signed out, so that the next account is linked to a new guest and not to the user
            // before it.
            computers.Authentication.SignOut();
        }

        // One that knows no account by itself.
        computers.Use("second");
    }

    string[] Names => [.. computers.Finish(computers.Accounts.ListAsync()).Accounts.Select(static account => account.Name)];

    public void Dispose()
    {
        errors.Dispose();
        computers.Dispose();
    }

    [Fact]
    public void No_lost_sector_costs_an_account()
    {
        const int Sector = 512;
        var sound = File.ReadAllBytes(computers.Database);
        // Blanks one stretch of 512 bytes at a time. Each round starts from the sound bytes, so
        // the damage never adds up: round 0 loses bytes 0 to 511, round 1 loses 512 to 1023.
        for (var start = 0; start < sound.Length; start += Sector)
        {
            var damaged = sound.ToArray();
            Array.Clear(damaged, start, Sector);
            File.WriteAllBytes(computers.Database, damaged);
            Assert.Equal(["Anna", "Ben"], Names);
            Assert.NotEmpty(computers.SignIn("Anna").Id);
        }
    }

    /// <summary>
    /// A view that never runs out of rows, a trigger that empties another table, fifty names of
    /// 2,000,000 characters each (hex doubles the million bytes), and a single name of 40,000,000.
    /// </summary>
    public static TheoryData<string> HostileStatements => new()
    {
        "DROP TABLE accounts; CREATE VIEW accounts AS WITH RECURSIVE endless(n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM endless) SELECT 'a' || n AS id, 'a' AS name, '' AS password, '' AS user FROM endless",
        "CREATE TRIGGER endless AFTER INSERT ON accounts BEGIN DELETE FROM documents; END",
        "WITH RECURSIVE many(n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM many WHERE n < 50) INSERT INTO accounts SELECT 'a' || n, hex(zeroblob(1000000)), '', '' FROM many",
        "INSERT INTO accounts VALUES ('a', hex(zeroblob(20000000)), '', '')",
    };

    [Theory, MemberData(nameof(HostileStatements))]
    public void Hostile_database_neither_holds_the_game_up_nor_takes_its_memory(string statement)
    {
        // Without pooling, the file is released when the connection closes, before the game opens
        // it.
        using (var connection = new SqliteConnection($"Data Source={computers.Database};Pooling=False"))
        {
            connection.Open();
            using var command = connection.CreateCommand();
            command.CommandText = statement;
            command.ExecuteNonQuery();
        }

        var (watch, memory) = (Stopwatch.StartNew(), GC.GetTotalAllocatedBytes());
        var names = Names;
        // Both names or none will do, but never a part or a foreign one. Take(3) keeps the message
        // short if the list is huge.
        Assert.True(names is [] or ["Anna", "Ben"], string.Join(' ', names.Take(3)));
        Assert.InRange(watch.Elapsed.TotalSeconds, 0, 10);
        // The counter includes memory that was already collected, so this limits everything
        // allocated while reading, not just what is left.
        Assert.InRange(GC.GetTotalAllocatedBytes() - memory, 0, 300_000_000);
    }

    [Fact]
    public void File_that_is_too_large_is_not_read()
    {
        // 600 << 20 is 629,145,600 bytes. SetLength only extends the file, so the test needn't
        // write them.
        using (var file = File.OpenWrite(computers.Database))
            file.SetLength(600L << 20);

        Assert.Equal(["Anna", "Ben"], Names);
    }

    [Fact]
    public void Deleted_account_is_gone_from_every_copy()
    {
        var id = computers.SignIn("Anna").Id;
        // A second file that holds the id, so that the deletion has more to clean than the
        // database itself.
        File.Copy(computers.Database, computers.Database + ".damaged");
        var token = computers.Finish(computers.Authentication.GetIdTokenAsync(forceRefresh: true));
        var request = $$"""{"Action":"begin","OperationId":"{{new string('1', 32)}}","Secret":"{{new string('2', 64)}}"}""";
        Assert.Equal(200, computers.Finish(ICloudFunctions.Current.PostAsync(ICloudFunctions.AccountDeletion, System.Text.Encoding.UTF8.GetBytes(request), token)).Status);
        var files = Directory.GetFiles(computers.CloudFolder);
        Assert.Equal(2, files.Length);
        // Searches the raw content, so remains of the id in freed parts of a database would be
        // found as well.
        Assert.All(files, file => Assert.DoesNotContain(id, File.ReadAllText(file), StringComparison.Ordinal));

        // The copy takes the place of a damaged database, and has only the other account.
        File.WriteAllText(computers.Database, "damaged");
        computers.Use("third");
        Assert.Equal(["Ben"], Names);
    }
}
