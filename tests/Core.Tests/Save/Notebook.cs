using Quenmarsh.SaveLoadManager;

namespace Game.Tests.Save;

/// <summary>A record whose parts belong together, so that a mixture of two would show.</summary>
sealed class Note
{
    public long Revision;
    public List<string> Lines = [];

    public static Note Number(long number) => new() { Revision = number, Lines = [.. Enumerable.Range(0, 400).Select(line => $"{number}:{line}")] };

    public static void Check(Note note)
    {
        if (!note.Lines.SequenceEqual(Number(note.Revision).Lines))
            throw new InvalidDataException("The note is a mixture.");
    }
}

sealed class Letter
{
    public int Stamp;
}

/// <summary>A folder with a note and its backup, as a game keeps its save.</summary>
sealed class Notebook : IDisposable
{
    public const string Name = "Note";
    public const string Backup = "BackupNote";

    static readonly RecordFormat format = new(typeof(Note), typeof(Letter));

    public string Folder { get; } = Directory.CreateTempSubdirectory("notebook").FullName;

    public string Main => Path.Combine(Folder, Name + ".qmar");

    public IEnumerable<string> FileNames => Directory.GetFiles(Folder).Select(path => Path.GetFileName(path).Replace(Name + ".qmar", "")).Order();

    /// <summary>A store as a new start of the program makes it.</summary>
    public DataManager Open(SaveFileOperations? files = null) => new(Folder, files ?? new FailingFiles(), format) { CaptureDiagnostics = true };

    public void Save(long number) => Open().Save(Note.Number(number), Name, Note.Check);

    /// <summary>Leaves these files in the folder, and no others.</summary>
    public void Put(IReadOnlyDictionary<string, byte[]> files)
    {
        Array.ForEach(Directory.GetFiles(Folder), File.Delete);
        foreach (var (path, content) in files)
            File.WriteAllBytes(path, content);
    }

    /// <summary>What the next start of the program finds; 0 = nothing.</summary>
    public long Start()
    {
        try
        {
            return Open().Recover<Note>(Name, Note.Check, Backup, revision: note => note.Revision).Revision;
        }
        catch (FileNotFoundException)
        {
            return 0;
        }
    }

    public void Dispose() => Directory.Delete(Folder, recursive: true);
}
