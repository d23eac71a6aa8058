namespace Game.Tests;

/// <summary>
/// A disk that copies the data folder around each change, as a program killed at that moment would find it.
/// The copies are stored in that folder and deleted with it.
/// </summary>
public sealed class InterruptionPoints(string folder) : FastFiles
{
    readonly string copies = Path.Combine(folder, "moments");
    readonly HashSet<string> known = [];

    public IEnumerable<string> Folders => Directory.GetDirectories(copies).Order();

    public override Stream Create(string path)
    {
        Snapshot();
        return base.Create(path);
    }

    public override void Move(string source, string destination)
    {
        Snapshot();
        base.Move(source, destination);
        Snapshot();
    }

    public override void Replace(string source, string destination, string? previous)
    {
        Snapshot();
        base.Replace(source, destination, previous);
        Snapshot();
    }

    public override void Delete(string path)
    {
        Snapshot();
        base.Delete(path);
        Snapshot();
    }

    void Snapshot()
    {
        var files = Directory.GetFiles(folder, "*", SearchOption.AllDirectories)
            .Where(file => Path.GetExtension(file) is not (".txt" or ".jsonl") && !file.StartsWith(copies, StringComparison.Ordinal)).Order().ToList();
        if (!known.Add(string.Join('|', files.Select(file => $"{file} {Convert.ToHexString(File.ReadAllBytes(file)).GetHashCode()}"))))
            return;

        foreach (var file in files)
        {
            var copy = Path.Combine(copies, $"{known.Count:000}", Path.GetRelativePath(folder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}
