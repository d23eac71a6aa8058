/*
 * Checks how the save store behaves when files are damaged, missing, held or only half written.
 * Most tests build a state on disk through the notebook or with Put, run one store operation, and
 * then read the result back through a newly opened store, so that nothing rests on what the first
 * store remembers. Stores can be given a SaveFileOperations subclass that fails, corrupts or
 * records file steps. LastReport tells what the latest operation did and is read before the next
 * one.
 */
using Quenmarsh.SaveLoadManager;

namespace Game.Tests.Save;

public sealed class SaveStoreTests : IDisposable
{
    readonly Notebook book = new();

    public void Dispose() => book.Dispose();

    [Fact]
    public void A_save_keeps_the_previous_file_and_no_other()
    {
        book.Save(1);
        Assert.Equal([""], book.FileNames);

        // The second save is the first that has a file to replace. The replaced one stays as
        // ".previous", and no temporary file may be left over.
        book.Save(2);
        Assert.Equal(["", ".previous"], book.FileNames);
    }

    [Fact]
    public void Nothing_is_written_over_a_save_that_cannot_be_read_unless_told_so()
    {
        // All three places a save could be read from are damaged, which is why the report must
        // count 3 failures.
        foreach (var ending in new[] { "", ".tmp", ".previous" })
            File.WriteAllText(book.Main + ending, "damaged");

        var store = book.Open();
        var error = Assert.Throws<InvalidDataException>(() => store.Save(Note.Number(1), Notebook.Name, Note.Check));
        Assert.Equal("No valid save candidate; existing files were preserved.", error.Message);
        Assert.Equal("damaged", File.ReadAllText(book.Main));
        Assert.Equal(("InvalidData", 3, "Serialization"), (store.LastReport!.Error, store.LastReport.CandidateFailures, store.LastReport.RejectedError));

        // SaveRecovered is the explicit order to write although no existing file can be read; the
        // same data was refused by Save above.
        store.SaveRecovered(Note.Number(1), Notebook.Name, Note.Check);
        Assert.Equal(1, book.Start());
    }

    /// <param name="main">The revision in each file; 0 = damaged, -1 = missing.</param>
    [Theory]
    [InlineData(5, 6, 7, 5, "Main")]
    [InlineData(0, 5, 7, 7, "Backup")]
    [InlineData(0, 7, 7, 7, "MainTemp")]
    [InlineData(-1, 0, 7, 7, "Backup")]
    [InlineData(0, 4, 0, 4, "MainTemp")]
    public void A_start_takes_the_main_save_or_else_the_newest_and_repairs_it(int main, int temporary, int backup, int expected, string source)
    {
        // A readable main save wins even if it is older: 5, 6, 7 gives 5. Without one the highest
        // revision wins: in 0, 5, 7 the backup's 7 beats the temporary file's 5. On a tie, as in
        // 0, 7, 7, the temporary file goes before the backup.
        Put(main, book.Main);
        Put(temporary, book.Main + ".tmp");
        Put(backup, Path.Combine(book.Folder, Notebook.Backup + ".qmar"));

        var store = book.Open();
        var note = store.Recover<Note>(Notebook.Name, Note.Check, Notebook.Backup, "ProtectedNote", revision: note => note.Revision);

        var report = store.LastReport!;
        // A repair is reported exactly when the note came from somewhere other than the main file.
        Assert.Equal((expected, source, source != "Main"), (note.Revision, report.Source, report.Repaired));
        Assert.InRange(report.BackupAgeSeconds, 0, 600);
        Assert.Equal(expected, store.Load<Note>(Notebook.Name).Revision);
        // The protected copy must be there in every case, even when the main file was readable and
        // needed no repair.
        Assert.Equal(expected, store.Load<Note>("ProtectedNote").Revision);
    }

    [Fact]
    public void An_interrupted_reset_is_finished_at_the_next_start()
    {
        book.Save(1);
        var store = book.Open();
        store.SaveRecovered(Note.Number(1), Notebook.Backup, Note.Check);
        store.PreserveBytes([1], "Archive_Recovery_1");
        // The main file still holds revision 1, so a ".reset" file with revision 2 is the state of
        // a reset that stopped halfway.
        Put(2, book.Main + ".reset");

        Assert.Equal(2, store.Load<Note>(Notebook.Name).Revision);
        // Ordinary saves are refused while a reset is pending; loading already answers with the
        // pending revision.
        Assert.Throws<InvalidDataException>(() => book.Save(3));
        // The pending reset takes precedence over the note passed here, so the start below finds
        // revision 2 and not 4.
        store.Reset(Note.Number(4), Notebook.Name, Note.Check, Notebook.Backup, migrationArchiveFileName: "Archive");

        Assert.Equal([""], book.FileNames);
        Assert.Equal(2, book.Start());
    }

    [Fact]
    public void A_file_held_for_a_moment_delays_a_migration_only()
    {
        book.Save(1);
        // This is the Windows error code for a sharing violation. It is larger than the highest
        // int, so the constant needs an unchecked cast.
        var held = new IOException("Held", unchecked((int)0x80070020));
        var store = book.Open(new FailingFiles(4, error: held));
        store.SaveMigration(Note.Number(2), Notebook.Name, Note.Check);

        // The first attempt meets the held file and the second completes, so the report has 2
        // attempts and keeps the error that caused the retry.
        Assert.Equal((2, "SharingViolation", "Completed"), (store.LastReport!.Attempts, store.LastReport.RetryError, store.LastReport.Stage));
        Assert.Equal(2, book.Start());
    }

    [Fact]
    public void A_migration_that_cannot_be_verified_says_that_it_is_uncertain()
    {
        book.Save(1);
        var files = new LyingFiles();
        var store = book.Open(files);
        // This migration runs on an honest disk, which shows that the failure below comes from the
        // corruption alone.
        store.SaveMigration(Note.Number(2), Notebook.Name, Note.Check);

        files.IsLying = true;
        // The file has already been replaced when its content proves wrong, so the store can no
        // longer claim that the old save is untouched. That is why this has an exception type of
        // its own.
        Assert.Throws<MigrationCommitUncertainException>(() => store.SaveMigration(Note.Number(3), Notebook.Name, Note.Check));
        Assert.Equal("InvalidData", store.LastReport!.Error);
    }

    [Fact]
    public void A_pair_is_committed_with_its_first_half()
    {
        book.Save(1);
        // A folder with the name of the backup file makes the second half of the pair impossible
        // to write.
        Directory.CreateDirectory(Path.Combine(book.Folder, Notebook.Backup + ".qmar"));
        var isCommitted = false;

        Assert.ThrowsAny<IOException>(() => book.Open().SavePaired(Note.Number(2), Notebook.Name, Notebook.Backup, Note.Check, null, () => isCommitted = true));

        // The callback has run although the call threw, so a caller must not take the exception to
        // mean that nothing was saved.
        Assert.True(isCommitted);
        Assert.Equal(2, book.Open().Load<Note>(Notebook.Name).Revision);
    }

    /// <summary>The content must be there before the file takes its place, and that lasts once the folder is flushed.</summary>
    [Fact]
    public void A_save_is_on_the_device_when_it_returns()
    {
        var files = new FlushedFiles();
        var store = book.Open(files);
        store.Save(Note.Number(1), Notebook.Name, Note.Check);
        Assert.Equal("content place folder", files.TakeSteps());

        store.SavePaired(Note.Number(2), Notebook.Name, Notebook.Backup, Note.Check, null, static () => { });
        // Both contents are flushed before either file is placed, and one flush of the folder
        // covers both placements.
        Assert.Equal("content content place place folder", files.TakeSteps());

        // The callback runs between the two placements. When it throws, the second file is not
        // placed, but the folder is still flushed for the first.
        Assert.Throws<IOException>(() =>
            store.SavePaired(Note.Number(3), Notebook.Name, Notebook.Backup, Note.Check, null, static () => throw new IOException("The disk is full.")));
        Assert.Equal("content content place folder", files.TakeSteps());

        // A failed pair must leave no open work behind that would add steps to the next save.
        store.Save(Note.Number(4), Notebook.Name, Note.Check);
        Assert.Equal("content place folder", files.TakeSteps());
    }

    [Fact]
    public void A_cached_save_that_changed_on_disk_is_read_again()
    {
        var store = book.Open();
        store.EnableVerifiedSourceCache<Note>(Note.Check);
        // After three saves the main file holds revision 3 and the previous file revision 2.
        for (var number = 1; number <= 3; number++)
            store.Save(Note.Number(number), Notebook.Name, Note.Check);

        File.WriteAllText(book.Main, "damaged");
        // The store has revision 3 in its cache, but the file no longer does. It must notice this
        // and not keep the damaged file as the previous one.
        store.Save(Note.Number(4), Notebook.Name, Note.Check);

        File.WriteAllText(book.Main, "damaged");
        // With revision 4 damaged as well, the previous file is what remains. It still holds 2, as
        // revision 3 was lost before save 4 could set it aside.
        Assert.Equal(2, book.Start());
    }

    [Fact]
    public async Task A_background_save_writes_the_record_as_it_was()
    {
        var note = Note.Number(1);
        var save = book.Open().PrepareBackgroundPair(note, Notebook.Name, Notebook.Backup, Note.Check, null, out var captured);
        // The note changes after the preparation and before the save runs, so revision 1 can reach
        // the disk only if the record was captured during the preparation.
        note.Revision = 2;

        Assert.Equal("Completed", (await Task.Run(save))!.Stage);
        Assert.Equal(1, captured().Revision);
        Assert.Equal(1, book.Start());
        Assert.Equal(1, book.Open().Load<Note>(Notebook.Backup).Revision);
    }

    [Fact]
    public void An_archive_is_written_once()
    {
        var store = book.Open();
        // The failed first attempt must not leave anything that passes for a finished archive, or
        // the next call would keep it.
        Assert.Throws<IOException>(() => book.Open(new FailingFiles(2)).PreserveBytes([1, 2, 3, 4], "Archive", RequireFour));
        store.PreserveBytes([1, 2, 3, 4], "Archive", RequireFour);
        // A second write with other bytes is no error, but it leaves the first archive as it is.
        store.PreserveBytes([5, 6, 7, 8], "Archive", RequireFour);
        Assert.Equal([1, 2, 3, 4], store.LoadBytes("Archive"));

        static void RequireFour(byte[] bytes)
        {
            if (bytes.Length != 4)
                throw new InvalidDataException("Four bytes are needed.");
        }
    }

    /// <summary>
    /// Writes straight to the path, past the store, so that no previous or temporary file arises
    /// along the way. A negative revision writes nothing.
    /// </summary>
    static void Put(int revision, string path)
    {
        if (revision == 0)
            File.WriteAllText(path, "damaged");
        else if (revision > 0)
            File.WriteAllBytes(path, new RecordFormat(typeof(Note)).Write(Note.Number(revision)));
    }

    /// <summary>Notes what reaches the device, and in which order.</summary>
    sealed class FlushedFiles : SaveFileOperations
    {
        readonly List<string> steps = [];

        /// <summary>
        /// Empties the list as well, so each check sees just the steps since the one before.
        /// </summary>
        public string TakeSteps()
        {
            var taken = string.Join(' ', steps);
            steps.Clear();
            return taken;
        }

        /// <summary>
        /// Records the call without flushing, since the tests look at the order and not at the
        /// device.
        /// </summary>
        public override void Flush(Stream stream) => steps.Add("content");

        public override void FlushFolder(string path) => steps.Add("folder");

        public override Task Begin(Action work) => FastFiles.AtOnce(work);

        public override void Move(string source, string destination)
        {
            steps.Add("place");
            base.Move(source, destination);
        }

        public override void Replace(string source, string destination, string? previous)
        {
            steps.Add("place");
            base.Replace(source, destination, previous);
        }
    }

    /// <summary>A disk that silently corrupts the save while replacing it.</summary>
    sealed class LyingFiles : SaveFileOperations
    {
        public bool IsLying;

        public override void Replace(string source, string destination, string? previous)
        {
            // The real replacement comes first, so the store sees it succeed and can find the
            // damage only by reading the file again.
            base.Replace(source, destination, previous);
            if (IsLying)
                File.AppendAllText(destination, "more");
        }
    }
}
