/*
 * Runs the store's operations while the disk fails, loses power, keeps wrong bytes or can't
 * replace a file. Beginnings write note 1, saving operations note 2 and the check afterwards note
 * 3, so the number from Notebook.Start tells which save a new start finds, with 0 for none. Cases
 * crosses both tables for the failure and the power-cut tests. The other tests damage or lock the
 * files themselves, or pass in a file class that misbehaves in one way.
 */
using System.Diagnostics;
using Quenmarsh.SaveLoadManager;

namespace Game.Tests.Save;

/// <summary>Whatever fails, and wherever: the next start finds the save before or the save after, whole, and can save again.</summary>
public sealed class SaveFaultTests
{
    /// <summary>
    /// The tests compare these keys by name: "start" and "load" write no note 2 and are exempt from
    /// the checks that demand it.
    /// </summary>
    static readonly Dictionary<string, Action<DataManager>> operations = new()
    {
        ["save"] = store => store.Save(Note.Number(2), Notebook.Name, Note.Check),
        ["save over anything"] = store => store.SaveRecovered(Note.Number(2), Notebook.Name, Note.Check),
        ["migrate"] = store => store.SaveMigration(Note.Number(2), Notebook.Name, Note.Check),
        ["save both"] = store => store.SavePaired(Note.Number(2), Notebook.Name, Notebook.Backup, Note.Check, Note.Check, () => { }),
        ["save in the background"] = store => store.PrepareBackgroundSave(Note.Number(2), Notebook.Name, Note.Check)(),
        ["reset"] = store => store.Reset(Note.Number(2), Notebook.Name, Note.Check, Notebook.Backup),
        ["start"] = store => store.Recover<Note>(Notebook.Name, Note.Check, Notebook.Backup, "ProtectedNote", revision: note => note.Revision),
        ["load"] = store => store.Load<Note>(Notebook.Name, Note.Check),
    };

    static readonly Dictionary<string, Action<Notebook>> beginnings = new()
    {
        ["nothing"] = _ => { },
        ["a save"] = book => book.Save(1),
        ["a damaged save and a backup"] = book =>
        {
            // The backup gets note 1 too, so that it can still be found once the main file is
            // damaged.
            book.Open().SaveRecovered(Note.Number(1), Notebook.Backup, Note.Check);
            book.Save(1);
            File.WriteAllText(book.Main, "damaged");
        },
        ["a write that broke off"] = book =>
        {
            // The half-written temporary file must neither be taken for a save nor get in the way
            // of the next write.
            book.Save(1);
            File.WriteAllText(book.Main + ".tmp", "half");
        },
    };

    public static IEnumerable<object[]> Cases => from operation in operations.Keys from beginning in beginnings.Keys select new object[] { operation, beginning };

    [Theory]
    [MemberData(nameof(Cases))]
    public void A_disk_that_fails_at_any_call_loses_nothing(string operation, string beginning)
    {
        foreach (var forGood in new[] { false, true })
        {
            // Moves the failure one call further each time until the operation ends without
            // meeting it. With six calls, for example, calls 1 to 6 fail in turn and the seventh
            // try ends the loop, so no count has to be kept here.
            for (var call = 1; TryWithFailure(operation, beginning, call, forGood); call++)
            {
            }
        }
    }

    /// <summary>False when the operation came to its end without meeting the failure.</summary>
    static bool TryWithFailure(string operation, string beginning, int call, bool forGood)
    {
        using var book = new Notebook();
        beginnings[beginning](book);
        // Created after the beginning was set up, so only the calls of the operation itself are
        // counted.
        var files = new FailingFiles(call, forGood);
        var error = Record.Exception(() => operations[operation](book.Open(files)));

        var found = book.Start();
        var place = $"{operation} over {beginning}, call {call}: {error?.Message}";
        // Finding nothing is accepted only where there was nothing before. The next check is
        // stricter: an operation that threw no error must have left note 2.
        Assert.True(found is 1 or 2 || (found == 0 && beginning == "nothing"), $"Found {found} after {place}");
        if (error is null && operation is not ("start" or "load"))
            Assert.True(found == 2, $"A save reported as done is gone after {place}");

        book.Save(3);
        Assert.Equal(3, book.Start());
        return files.HasFailed;
    }

    [Theory]
    [MemberData(nameof(Cases))]
    public void A_power_cut_leaves_the_save_before_or_the_save_after(string operation, string beginning)
    {
        using var book = new Notebook();
        beginnings[beginning](book);
        // Takes the folder's present files as durable, so it has to be created after the beginning
        // and before the operation.
        var disk = new PowerCutFiles(book.Folder);
        var error = Record.Exception(() => operations[operation](book.Open(disk)));
        // The states possible after the operation has returned. Moments also holds those from the
        // middle of it, where note 1 is still a right answer.
        var afterwards = disk.CutNow().ToList();

        foreach (var found in disk.Moments)
        {
            book.Put(found);
            Assert.True(book.Start() is 1 or 2 || beginning == "nothing", $"Lost by {operation} over {beginning}: {string.Join(' ', found.Keys)}");
            book.Save(3);
            Assert.Equal(3, book.Start());
        }

        // The condition ignores the state itself: after an error, or for an operation that only
        // reads, the whole loop is skipped.
        foreach (var found in afterwards.Where(_ => error is null && operation is not ("start" or "load")))
        {
            book.Put(found);
            Assert.True(book.Start() == 2, $"A save reported as done is gone after {operation} over {beginning}: {string.Join(' ', found.Keys)}");
        }
    }

    /// <summary>A disk that reports success, but kept something else.</summary>
    [Theory]
    [InlineData("save")]
    [InlineData("save over anything")]
    [InlineData("migrate")]
    [InlineData("save both")]
    [InlineData("save in the background")]
    [InlineData("reset")]
    public void Wrong_bytes_on_the_disk_are_noticed_before_they_replace_the_save(string operation)
    {
        // Three faults: the last byte missing, nothing kept at all, and the byte at index 200 set
        // to 7 with the length unchanged.
        foreach (var fault in new Func<byte[], byte[]>[] { static bytes => bytes[..^1], static bytes => [], static bytes => [.. bytes[..200], 7, .. bytes[201..]] })
        {
            using var book = new Notebook();
            book.Save(1);
            Assert.ThrowsAny<Exception>(() => operations[operation](book.Open(new WrongFiles(fault))));
            Assert.Equal(1, book.Start());
        }
    }

    /// <summary>
    /// The foreign text carries a revision of 7 that must not turn up, and the other record is well
    /// formed but of the wrong type, so a file that reads well isn't enough.
    /// </summary>
    public static TheoryData<string, Action<string>> Damages => new()
    {
        { "cut short", path => File.WriteAllBytes(path, File.ReadAllBytes(path)[..^1]) },
        { "cut in half", path => File.WriteAllBytes(path, File.ReadAllBytes(path)[..100]) },
        { "empty", path => File.WriteAllBytes(path, []) },
        { "longer", path => File.AppendAllText(path, "more") },
        { "foreign", path => File.WriteAllText(path, "{\"Revision\":7}") },
        { "another record", path => File.WriteAllBytes(path, new RecordFormat(typeof(Letter)).Write(new Letter { Stamp = 1 })) },
        { "one bit flipped", path => Flip(path) },
        { "deleted", File.Delete },
    };

    [Theory]
    [MemberData(nameof(Damages))]
    public void A_damaged_save_falls_back_to_the_previous_one(string damage, Action<string> harm)
    {
        using var book = new Notebook();
        book.Save(1);
        // The second save keeps note 1 as the previous copy. Load gets no backup name below, so
        // that copy is the only source for note 1.
        book.Save(2);
        harm(book.Main);

        Assert.True(book.Open().Load<Note>(Notebook.Name, Note.Check).Revision == 1, damage);
        book.Save(3);
        Assert.Equal(3, book.Start());
    }

    /// <summary>Where the system has no single step for it, a save is replaced by writing into it. Its previous content must not go with it.</summary>
    [Fact]
    public void A_save_that_cannot_be_replaced_in_one_step_keeps_the_previous_one()
    {
        using var book = new Notebook();
        book.Save(1);
        var store = book.Open(new StuckFiles());
        store.Save(Note.Number(2), Notebook.Name, Note.Check);
        Assert.True(store.LastReport!.ReplaceFallback);

        // With the main file damaged, note 1 can only come from a copy that was made before the
        // save wrote into that file.
        File.WriteAllText(book.Main, "damaged");
        Assert.Equal(1, book.Start());
    }

    [Fact]
    public void A_save_held_by_another_program_is_left_alone_until_it_is_free()
    {
        using var book = new Notebook();
        book.Save(1);
        book.Save(2);
        using (new FileStream(book.Main, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            // A file in use isn't a damaged one: falling back to note 1 would pass over the newer
            // note 2, so the error has to come through.
            Assert.Throws<IOException>(() => book.Start());
            Assert.Throws<IOException>(() => book.Save(3));
        }

        Assert.Equal(2, book.Start());
    }

    /// <summary>Fails after the main file got its second name.</summary>
    sealed class StuckFiles : FastFiles
    {
        public override void Replace(string source, string destination, string? previous)
        {
            // The link gives the main file a second name for the same content, so writing into the
            // main file would change the previous copy as well. On Windows no link is made and the
            // previous copy is just missing.
            File.Delete(previous!);
            if (!OperatingSystem.IsWindows())
                Process.Start("ln", [destination, previous!]).WaitForExit();

            throw new IOException("The files can't be exchanged.");
        }
    }

    sealed class WrongFiles(Func<byte[], byte[]> fault) : FastFiles
    {
        public override Stream Create(string path) => new Buffer(base.Create(path), fault);

        sealed class Buffer(Stream file, Func<byte[], byte[]> fault) : MemoryStream
        {
            /// <summary>
            /// The bytes stay in memory until the stream is closed and only then reach the file,
            /// altered by the fault. Writing and flushing thus succeed, and just reading the file
            /// again can reveal the difference.
            /// </summary>
            protected override void Dispose(bool disposing)
            {
                file.Write(fault(ToArray()));
                file.Dispose();
            }
        }
    }

    static void Flip(string path)
    {
        var bytes = File.ReadAllBytes(path);
        // Changes a single bit in the middle byte and leaves the length as it was.
        bytes[bytes.Length / 2] ^= 4;
        File.WriteAllBytes(path, bytes);
    }
}
