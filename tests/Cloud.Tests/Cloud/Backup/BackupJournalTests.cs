/*
 * Checks that the backup journal on disk survives interrupted writes, damage and competing
 * changes. The tests write or move the files in a user's folder, then open another BackupJournal
 * over it to see what was really stored and not what an earlier instance holds in memory.
 * Candidate builds valid backups whose generation tells which change has landed.
 */
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests.Cloud.Backup;

public sealed class BackupJournalTests : IDisposable
{
    const string User = "player";

    readonly HeadlessGame game = Stage.Play();

    string Folder => Path.Combine(game.Host.Folder, BackupJournal.FolderName);

    /// <summary>
    /// Each user has a folder named by the hash of the user id; damaged files go to a folder beside
    /// it with .damaged added to the name.
    /// </summary>
    string OwnFolder => Path.Combine(Folder, BackupJournal.Hash(User));

    string Main => Path.Combine(OwnFolder, "backup.json");

    public void Dispose() => game.Dispose();

    [Fact]
    public void Finishes_an_interrupted_first_write_and_nothing_else()
    {
        var journal = new BackupJournal(Folder, User);
        journal.Change(static record => record.Pending = Candidate("a"));
        // Moving the journal to a temporary name imitates a write that stopped before its final
        // rename. A new journal takes this file over when the main one is missing.
        var temporary = $"{Main}.{Guid.NewGuid():N}.tmp";
        File.Move(Main, temporary);
        Assert.Equal("a", new BackupJournal(Folder, User).Record.Pending?.Snapshot?.GenerationId);

        // Once something was uploaded, a lost journal can't be guessed.
        new BackupJournal(Folder, User).Change(static record => (record.AcknowledgedRevision, record.ExpectedRevision, record.AcknowledgedGeneration, record.AcknowledgedHash)
            = (4, 4, "a", BackupJournal.Hash("a")));
        // The name is free again because the journal above had moved the file back. Now the record
        // has an acknowledged revision of 4, so the file is set aside and the new journal starts
        // at 0.
        File.Move(Main, temporary);
        Assert.Equal(0, new BackupJournal(Folder, User).Record.AcknowledgedRevision);
        Assert.True(File.Exists(Path.Combine(OwnFolder + ".damaged", Path.GetFileName(temporary))));
    }

    /// <summary>
    /// Covers an empty file, JSON without the needed fields, and a payload that does not match its
    /// hash.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{}")]
    [InlineData("""{"Payload":"{}","Hash":"00"}""")]
    public void A_damaged_file_is_set_aside_and_a_new_one_begins(string text)
    {
        Directory.CreateDirectory(OwnFolder);
        File.WriteAllText(Main, text);
        var journal = new BackupJournal(Folder, User);
        Assert.True(journal.WasDamaged);
        Assert.Equal(text, File.ReadAllText(Path.Combine(OwnFolder + ".damaged", "backup.json")));

        // A change writes a sound file again, so the next journal opened here reports no damage
        // and finds the candidate.
        journal.Change(static record => record.Pending = Candidate("a"));
        journal = new(Folder, User);
        Assert.Equal((false, "a"), (journal.WasDamaged, journal.Record.Pending?.Snapshot?.GenerationId));
    }

    [Fact]
    public void Only_the_first_of_two_changes_lands()
    {
        var journal = new BackupJournal(Folder, User);
        var asked = 0;
        // The late change asks IsCurrent twice, and during the second question "a" is stored. The
        // answer is true both times, so the journal itself notices that it was overtaken: it
        // returns false and removes the prepared file.
        Assert.False(Finish(journal.ChangeAsync(static record => record.Pending = Candidate("late"), IsCurrent)));
        Assert.Equal("a", new BackupJournal(Folder, User).Record.Pending?.Snapshot?.GenerationId);
        Assert.Empty(Directory.GetFiles(Path.Combine(Folder, ".preparing")));

        // A revision without its matching generation and hash is refused, and the record in memory
        // stays as it was.
        Assert.Throws<InvalidDataException>(() => journal.Change(static record => record.AcknowledgedRevision = 1));
        Assert.Equal(0, journal.Record.AcknowledgedRevision);

        // The second time, the late change is written, but hasn't landed.
        bool IsCurrent()
        {
            if (++asked == 2)
                journal.Change(static record => record.Pending = Candidate("a"));

            return true;
        }
    }

    T Finish<T>(Task<T> call)
    {
        Assert.True(game.AdvanceUntil(() => call.IsCompleted));
        return call.GetAwaiter().GetResult();
    }

    static BackupCandidate Candidate(string generation)
    {
        var snapshot = ProgressSnapshot.Create(User, generation);
        (snapshot.SourceBuild, snapshot.SourceDdaVersion, snapshot.SourceCheckpointBucket, snapshot.CapturedAtUtcTicks) = ("1.0", 3, 1, 1);
        snapshot.Put(SnapshotSection.Present(CampaignSnapshot.OwnerId, generation, """{"Player":{"CheckPointRealStage":3}}"""));
        // The hash is taken after the section was put in, so that it matches the finished
        // snapshot.
        return new() { Snapshot = snapshot, ContentHash = BackupContent.Hash(snapshot) };
    }
}
