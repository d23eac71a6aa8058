/*
 * Checks that replacing a player's files and preferences ends with wholly old or wholly new
 * content, wherever it is interrupted. The journal tests write known old content, stage a before
 * and an after image, let Recover install the after image, and then complete it, roll it back or
 * find it damaged. Two of them move a failure one step further per run until a run gets through.
 * Results are compared as one line of text, read after the game was killed.
 */
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests.Cloud;

/// <summary>The journal over the device's real files and preferences.</summary>
public sealed class RestoreTransactionTests : IDisposable
{
    const string User = "player";
    const string SaveKey = "file:GameData.qmar";
    const string NewKey = "file:VellacorRestore/selection.json";
    const string LevelKey = "pref:CurrentLevel";
    const string AlbumKey = "pref:collection_save_data";

    /// <summary>
    /// One key for each kind of change: a file that is replaced, one that is new, a preference that
    /// changes and one that is removed.
    /// </summary>
    static readonly string[] keys = [SaveKey, NewKey, LevelKey, AlbumKey];

    readonly HeadlessGame game = Stage.Play();

    string Journal => Path.Combine(game.Host.Folder, "VellacorRestore", "transaction");

    /// <summary>
    /// Builds a new instance at each use, so nothing carries over between calls except what is on
    /// the device.
    /// </summary>
    RestoreLocalStorage Storage => new(game.Host.Folder, keys);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Wherever_an_installation_breaks_off_the_next_start_has_the_old_or_the_new_content()
    {
        var (completed, step) = (false, 0);
        for (; !completed; step++)
        {
            WriteOld();
            var failure = new FailingStep(step);
            try
            {
                // Storage and journal files share one failure, so a single step count runs across
                // the writes of both.
                var transaction = new RestoreTransaction(Journal, new InterruptedStorage(Storage, game.Host.Folder, failure), new InterruptedFiles(failure));
                var id = transaction.Stage(Storage.Capture(User, "before"), After());
                transaction.Recover(User);
                transaction.Complete(id, User);
                completed = true;
            }
            catch (IOException)
            {
            }

            // The pending keys come from the journal itself, because a new start knows nothing
            // else about the broken installation.
            if (RestoreTransaction.ReadPendingKeys(Journal) is { } pending)
                new RestoreTransaction(Journal, new RestoreLocalStorage(game.Host.Folder, pending)).RollbackLocal();

            Assert.Null(RestoreTransaction.ReadPendingKeys(Journal));
            var isNew = Preferences.GetInt("CurrentLevel") == 45;
            Assert.Equal(isNew ? "new new 45 -" : "old - 12 cards", Content());
            // New content without a completed run is accepted only if the failure struck at the
            // last step.
            Assert.True(isNew == completed || failure.WasLast, $"Step {step}");
        }

        // The count equals the number of runs. Had no failure ever struck, the first run would
        // have completed and left it at 1.
        Assert.InRange(step, 20, 200);
        // All runs share this folder, so the count also shows that broken runs leave no files
        // piling up.
        Assert.Equal(5, Directory.GetFiles(Journal).Length);
    }

    /// <summary>If only its receipt got damaged later, a start would take back what the player has won since.</summary>
    [Fact]
    public void An_installation_that_was_rolled_back_leaves_no_content()
    {
        WriteOld();
        var transaction = new RestoreTransaction(Journal, Storage);
        transaction.Stage(Storage.Capture(User, "before"), After());
        transaction.Recover(User);
        Assert.Equal(RestoreOutcome.RolledBack, transaction.RollbackLocal().Outcome);
        Assert.Empty(Directory.GetFiles(Journal));
        Assert.Equal("old - 12 cards", Content());
    }

    /// <summary>The player goes on with the old content, so it must not come a second time.</summary>
    [Fact]
    public void Wherever_a_rollback_breaks_off_the_next_start_has_the_old_content_and_leaves_the_journal_empty()
    {
        var (completed, step) = (false, 0);
        for (; !completed; step++)
        {
            WriteOld();
            // The installation uses plain storage, so that only steps of the rollback are counted
            // and interrupted.
            var transaction = new RestoreTransaction(Journal, Storage);
            transaction.Stage(Storage.Capture(User, "before"), After());
            transaction.Recover(User);
            var failure = new FailingStep(step);
            try
            {
                new RestoreTransaction(Journal, new InterruptedStorage(Storage, game.Host.Folder, failure), new InterruptedFiles(failure)).RollbackLocal();
                completed = true;
            }
            catch (IOException)
            {
            }

            // Without pending keys the old content is already back, and only leftover journal
            // files remain to be deleted.
            if (RestoreTransaction.ReadPendingKeys(Journal) is { } pending)
                new RestoreTransaction(Journal, new RestoreLocalStorage(game.Host.Folder, pending)).RollbackLocal();
            else
                RestoreTransaction.DeleteCompleted(Journal);

            Assert.Empty(Directory.GetFiles(Journal));
            Assert.Equal("old - 12 cards", Content());
        }

        Assert.InRange(step, 10, 200);
    }

    [Theory]
    [InlineData("after", "old - 12 cards")]
    [InlineData("after before", null)]
    public void Damaged_content_is_never_installed(string damaged, string? content)
    {
        WriteOld();
        var transaction = new RestoreTransaction(Journal, Storage);
        var id = transaction.Stage(Storage.Capture(User, "before"), After());
        // A trailing space keeps JSON readable, so the damage has to be noticed by other means
        // than a parsing error.
        foreach (var kind in damaged.Split(' '))
            File.AppendAllText(Path.Combine(Journal, $"{id}.{kind}.json"), " ");

        if (content is null)
            Assert.Throws<InvalidDataException>(() => transaction.Recover(User));
        else
            Assert.Equal(RestoreOutcome.RolledBack, transaction.Recover(User).Outcome);

        Assert.Equal("old - 12 cards", Content());
        Assert.True(transaction.HasPending);
        // This holds with both images damaged too, so the user is checked before the content.
        Assert.Throws<UnauthorizedAccessException>(() => transaction.Recover("another"));
    }

    /// <summary>
    /// The second key would resolve to a path inside the game's folder and is refused all the same.
    /// </summary>
    [Theory]
    [InlineData("file:../GameData.qmar")]
    [InlineData("file:VellacorCloudBackup/../backup.json")]
    [InlineData("file:preferences.json")]
    [InlineData("pref:Debug_PreparedSave")]
    public void Other_files_and_preferences_are_out_of_reach(string key) =>
        Assert.Throws<InvalidDataException>(() => new RestoreLocalStorage(game.Host.Folder, [key]));

    /// <summary>
    /// A null value removes its key, which is why the album reads "-" in "new new 45 -".
    /// </summary>
    static RestoreImage After() => new()
    {
        UserId = User,
        GenerationId = "after",
        Values = new() { [SaveKey] = "new"u8.ToArray(), [NewKey] = "new"u8.ToArray(), [LevelKey] = RestoreLocalStorage.Encode(EventValueKind.Integer, 45), [AlbumKey] = null },
    };

    /// <summary>
    /// Runs before each round of a loop, so it must also undo what a completed installation left,
    /// such as the selection file.
    /// </summary>
    void WriteOld()
    {
        Directory.CreateDirectory(Path.Combine(game.Host.Folder, "VellacorRestore"));
        File.WriteAllText(Path.Combine(game.Host.Folder, "GameData.qmar"), "old");
        File.Delete(Path.Combine(game.Host.Folder, "VellacorRestore", "selection.json"));
        Preferences.SetInt("CurrentLevel", 12);
        Preferences.SetText("collection_save_data", "cards");
        Assert.True(Preferences.Flush());
    }

    /// <summary>As the next start finds it.</summary>
    string Content()
    {
        game.Kill();
        return $"{Read("GameData.qmar")} {Read("VellacorRestore/selection.json")} {Preferences.GetInt("CurrentLevel")} {Preferences.GetText("collection_save_data", "-")}";

        string Read(string name) => Path.Combine(game.Host.Folder, name) is var path && File.Exists(path) ? File.ReadAllText(path) : "-";
    }
}
