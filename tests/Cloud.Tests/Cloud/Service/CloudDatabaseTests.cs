/*
 * Checks the document store through the running game: values keep their types between devices,
 * users are kept out of each other's documents, and a transaction repeats after a conflict. Each
 * test registers an account first, because a path under Saves belongs to the user whose id it
 * holds.
 */
using Services;

namespace Game.Tests.Cloud.Service;

public sealed class CloudDatabaseTests
{
    /// <summary>
    /// Asks for the current service at each use, since computers.Use replaces the game behind it.
    /// </summary>
    static ICloudDatabase Database => ICloudDatabase.Current;

    [Fact]
    public void Document_comes_back_with_the_types_it_was_written_with()
    {
        using var computers = new CloudComputers();
        var path = $"Saves/{computers.Register("Anna").Id}/parts/1";
        Assert.Null(computers.Finish(Database.GetAsync(path)).Fields);
        // A second write replaces the whole document. "old" must therefore be missing from the
        // keys compared below.
        computers.Finish(Database.SetAsync(path, new Dictionary<string, object> { ["old"] = 1L }));
        computers.Finish(Database.SetAsync(path, new Dictionary<string, object>
        {
            ["number"] = long.MaxValue, ["text"] = "ä'\"; DROP TABLE fields", ["bytes"] = new byte[] { 0, 255 }, ["list"] = new List<object> { 5L, "b" },
            ["none"] = new List<object>(), ["at"] = ICloudDatabase.ServerTime,
        }));

        // Read on another device, so that the values come out of the shared folder and not from
        // the writer's memory.
        computers.Use("second");
        computers.SignIn("Anna");
        var fields = computers.Finish(Database.GetAsync(path)).Fields!;
        // The keys must also keep the order in which they were written.
        Assert.Equal(["number", "text", "bytes", "list", "none", "at"], fields.Keys);
        Assert.Equal((long.MaxValue, "ä'\"; DROP TABLE fields"), (fields["number"], fields["text"]));
        Assert.Equal(new byte[] { 0, 255 }, fields["bytes"]);
        Assert.Equal([5L, "b"], (List<object>)fields["list"]);
        Assert.Equal(DateTimeKind.Utc, ((DateTime)fields["at"]).Kind);

        computers.Finish(Database.DeleteAsync(path));
        Assert.Null(computers.Finish(Database.GetAsync(path)).Fields);
    }

    [Fact]
    public void Nobody_reaches_the_documents_of_another_user()
    {
        using var computers = new CloudComputers();
        var anna = computers.Register("Anna").Id;
        computers.Authentication.SignOut();
        // Tried twice: first with nobody signed in, then as Ben.
        AssertRefused();
        computers.Register("Ben");
        AssertRefused();

        void AssertRefused() => Assert.Equal(
            CloudDatabaseError.PermissionDenied,
            Assert.Throws<CloudDatabaseException>(() => computers.Finish(Database.GetAsync($"Saves/{anna}"))).Error);
    }

    [Fact]
    public void Transaction_runs_again_if_what_it_read_has_changed()
    {
        using var computers = new CloudComputers();
        var path = $"Saves/{computers.Register("Anna").Id}";
        var runs = 0;
        // The first run finds no document and counts 0, then a write from outside sets 10, so its
        // own result of 1 is dropped. The second run reads 10 and stores 11, which gives two runs
        // and the result 11.
        var result = computers.Finish(Database.RunTransactionAsync(async transaction =>
        {
            var count = (await transaction.GetAsync(path)).Fields is { } fields ? (long)fields["count"] : 0;
            // Interferes in the first run only; a conflict in each run would never let the
            // transaction finish.
            if (runs++ == 0)
                await Database.SetAsync(path, new Dictionary<string, object> { ["count"] = 10L });

            transaction.Set(path, new Dictionary<string, object> { ["count"] = count + 1 });
            return count + 1;
        }));
        Assert.Equal((2, 11L), (runs, result));
        Assert.Equal(11L, computers.Finish(Database.GetAsync(path)).Fields!["count"]);
    }
}
