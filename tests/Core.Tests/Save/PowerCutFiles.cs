namespace Game.Tests.Save;

/// <summary>
/// A disk that loses power. Content lasts from its flush on. Names that were given, moved or deleted last once their folder is flushed;
/// until then any of these changes may be lost, while later ones are kept.
/// </summary>
sealed class PowerCutFiles : FastFiles
{
    readonly List<Action<Dictionary<string, Content>>> changes = [];
    readonly HashSet<string> known = [];
    readonly Dictionary<string, Content> names;
    Dictionary<string, Content> durable;

    public PowerCutFiles(string folder)
    {
        names = Directory.GetFiles(folder).ToDictionary(static path => path, static path => new Content { Bytes = File.ReadAllBytes(path) });
        durable = new(names);
    }

    /// <summary>What a start can find if the power fails during the work so far, each state once.</summary>
    public List<Dictionary<string, byte[]>> Moments { get; } = [];

    /// <summary>What a start can find if the power fails now.</summary>
    public IEnumerable<Dictionary<string, byte[]>> CutNow()
    {
        for (var kept = 0; kept < 1 << changes.Count; kept++)
        {
            var found = new Dictionary<string, Content>(durable);
            for (var i = 0; i < changes.Count; i++)
            {
                if ((kept & (1 << i)) != 0)
                    changes[i](found);
            }

            yield return found.ToDictionary(static file => file.Key, static file => file.Value.Bytes);
        }
    }

    public override Stream Create(string path)
    {
        var stream = (FileStream)base.Create(path);
        if (names.TryGetValue(path, out var content))
            content.Bytes = [];
        else
            content = new Content();

        Change(files => files[path] = content);
        return new Writing(stream, content);
    }

    public override void Move(string source, string destination)
    {
        base.Move(source, destination);
        Rename(source, destination);
        FlushUnlessPutOff(destination);
    }

    /// <summary>The replaced file gets its second name first.</summary>
    public override void Replace(string source, string destination, string? previous)
    {
        base.Replace(source, destination, previous);
        if (previous is not null)
        {
            var replaced = names[destination];
            Change(files => files.Remove(previous));
            Change(files => files[previous] = replaced);
        }

        Rename(source, destination);
        FlushUnlessPutOff(destination);
    }

    public override void Delete(string path)
    {
        base.Delete(path);
        if (names.ContainsKey(path))
            Change(files => files.Remove(path));
    }

    public override void FlushFolder(string path)
    {
        changes.Clear();
        durable = new(names);
    }

    void Rename(string source, string destination)
    {
        var moved = names[source];
        Change(files =>
        {
            files.Remove(source);
            files[destination] = moved;
        });
    }

    void Change(Action<Dictionary<string, Content>> change)
    {
        change(names);
        changes.Add(change);
        foreach (var found in CutNow())
        {
            if (known.Add(string.Join('|', found.OrderBy(static file => file.Key).Select(static file => $"{file.Key} {file.Value.GetHashCode()}"))))
                Moments.Add(found);
        }
    }

    void FlushUnlessPutOff(string path)
    {
        if (!PutsOffFolderFlush)
            FlushFolder(path);
    }

    sealed class Content
    {
        public byte[] Bytes = [];
    }

    sealed class Writing(FileStream file, Content content) : MemoryStream
    {
        public override void Write(ReadOnlySpan<byte> bytes)
        {
            base.Write(bytes);
            file.Write(bytes);
        }

        public override void Flush()
        {
            file.Flush();
            content.Bytes = ToArray();
        }

        protected override void Dispose(bool disposing) => file.Dispose();
    }
}
