using System.Text;
using Newtonsoft.Json;

namespace Engine;

/// <summary>The preferences of one data folder: held in memory, written whole on a flush. A copy replaces a damaged file.</summary>
public sealed class PreferenceFile
{
    readonly string name;
    readonly Lock writing = new();
    Dictionary<string, Entry> entries = [];
    int changes;
    string path;

    /// <summary>What has changed since the start, while the file itself couldn't be read yet. Null once it was read.</summary>
    HashSet<string>? changedUnread;

    /// <summary>The values in memory came from the copy, so what has changed since is newer than the file.</summary>
    bool hasCopy;

    /// <summary>The number of changes that are on disk. Written by worker threads.</summary>
    volatile int written;

    volatile bool isFailing;
    bool isFlushDue;

    public PreferenceFile(string folder, string name = "preferences.json")
    {
        (this.name, path) = (name, Path.Combine(folder, name));
        Read();
    }

    /// <summary>Goes on in another folder with the values as they are. The next flush writes them there, and the old file stays as it is.</summary>
    public void MoveTo(string folder)
    {
        lock (writing)
            (path, changedUnread, changes) = (Path.Combine(folder, name), null, changes + 1);
    }

    public IReadOnlyDictionary<string, PreferenceKind> Keys =>
        entries.ToDictionary(entry => entry.Key, entry => entry.Value.Kind);

    /// <summary>The stored number, or the fallback when there is none or the value is of another kind.</summary>
    public int GetInt(string key, int fallback = 0) =>
        entries.TryGetValue(key, out var entry) && entry.Kind == PreferenceKind.Int ? entry.Int : fallback;

    /// <inheritdoc cref="GetInt"/>
    public float GetFloat(string key, float fallback = 0) =>
        entries.TryGetValue(key, out var entry) && entry.Kind == PreferenceKind.Float ? entry.Float : fallback;

    /// <summary>The stored text, or the fallback when there is none or the value is of another kind.</summary>
    [return: NotNullIfNotNull(nameof(fallback))]
    public string? GetText(string key, string? fallback = "") =>
        entries.TryGetValue(key, out var entry) && entry.Kind == PreferenceKind.Text ? entry.Text : fallback;

    public void SetInt(string key, int value) => Set(key, new Entry(PreferenceKind.Int, Int: value));

    public void SetFloat(string key, float value) => Set(key, new Entry(PreferenceKind.Float, Float: value));

    /// <summary>Stores a text; <c>null</c> is stored as the empty one.</summary>
    public void SetText(string key, string? value) => Set(key, new Entry(PreferenceKind.Text, Text: value ?? ""));

    /// <summary>Kept as 0 or 1; unknown ones are off.</summary>
    public bool GetFlag(string key) => GetInt(key) == 1;

    public void SetFlag(string key, bool value) => SetInt(key, value ? 1 : 0);

    public bool Has(string key) => entries.ContainsKey(key);

    public void Delete(string key)
    {
        if (entries.Remove(key))
            NoteChange(key);
    }

    /// <summary>Writes all values to the disk at once; false when that failed, and the old file still stands.</summary>
    public bool Flush() => PrepareFlush()();

    /// <summary>Leaves the flush to a worker, once at the end of this frame. For values that may be lost if the program is killed right now.</summary>
    public void FlushSoon() => isFlushDue = true;

    /// <summary>Starts the flush that this frame has asked for.</summary>
    internal void StartDueFlush(Host host)
    {
        if (!isFlushDue)
            return;

        isFlushDue = false;
        host.Work(PrepareFlush());
    }

    /// <summary>Takes all values as they are now and returns the rest of the flush as a job for a worker.</summary>
    public Func<bool> PrepareFlush()
    {
        if (changedUnread is not null && ReadLate() is { } fault)
            return () => written == changes || Fail(fault);

        if (written == changes)
            return () => true;

        var (values, number) = (entries.ToArray(), changes);
        return () => Write(ContentOf(values), number);
    }

    bool Write(byte[] content, int number)
    {
        try
        {
            lock (writing)
            {
                // A later flush may have overtaken this one.
                if (number <= written)
                    return true;

                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                Files.WriteWithCopy(path, CheckedFile.AddChecksum(content));
                written = number;
                isFailing = false;
            }

            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return Fail(error);
        }
    }

    bool Fail(Exception error)
    {
        // Failed flushes are retried every second; one log line is enough.
        if (!isFailing)
            Log.Error("The preferences could not be written", error);

        isFailing = true;
        return false;
    }

    void Set(string key, Entry entry)
    {
        if (entries.TryGetValue(key, out var known) && known == entry)
            return;

        entries[key] = entry;
        NoteChange(key);
    }

    void NoteChange(string key)
    {
        changes++;
        changedUnread?.Add(key);
    }

    /// <summary>All values, as the file holds them.</summary>
    public byte[] Content() => ContentOf(entries);

    static byte[] ContentOf(IEnumerable<KeyValuePair<string, Entry>> entries)
    {
        var text = new StringWriter();
        using var json = new JsonTextWriter(text) { Formatting = Formatting.Indented, FloatFormatHandling = FloatFormatHandling.Symbol };
        json.WriteStartObject();
        foreach (var (key, entry) in entries)
        {
            json.WritePropertyName(key);
            entry.Write(json);
        }

        json.WriteEndObject();
        return Encoding.UTF8.GetBytes(text.ToString());
    }

    /// <summary>Reads the file, or its copy if the file is damaged, gone or held by another program.</summary>
    void Read()
    {
        if (FindFault(() => Files.WhenFree(() => ReadEntries(path))) is not { } fault)
            return;

        hasCopy = FindFault(() => ReadEntries(Files.CopyOf(path))) is null;
        changes += hasCopy ? 1 : 0;
        if (Files.FaultOf(fault) == FileFault.Missing)
            return;

        if (!hasCopy && FindFault(() => ReadEntries(path, isChecked: false)) is null)
        {
            Log.Warning("Some of the preferences may be damaged, and they have no copy.");
            changes++;
            return;
        }

        Log.Error($"The preferences can't be read; {(hasCopy ? "their copy is used" : "they are reset")}", fault);
        if (!TrySetAside(fault))
            changedUnread = [];
    }

    /// <summary>
    /// Reads the file that couldn't be read at the start, without waiting for it. What it holds stays, and what has changed since is added.
    /// Returns why that isn't possible yet.
    /// </summary>
    Exception? ReadLate()
    {
        var current = entries;
        var fault = FindFault(() => ReadEntries(path, isChecked: hasCopy));
        if (fault is null)
        {
            // Without a copy, the changes are the first values of a new player.
            foreach (var key in changedUnread!.Where(key => hasCopy || !entries.ContainsKey(key)))
            {
                if (current.TryGetValue(key, out var changed))
                    entries[key] = changed;
                else
                    entries.Remove(key);
            }
        }
        else if (Files.FaultOf(fault) != FileFault.Missing && !TrySetAside(fault))
        {
            return fault;
        }

        (changedUnread, changes) = (null, changes + 1);
        return null;
    }

    /// <summary>A damaged file makes room for a new one. One that couldn't be read may hold the player's values.</summary>
    bool TrySetAside(Exception fault) => fault is JsonException && Files.TrySetAside(path);

    /// <summary>Takes the values that a file holds. Returns why it can't be used; then the values stay as they are.</summary>
    Exception? FindFault(Func<Dictionary<string, Entry>> read)
    {
        try
        {
            entries = read();
            return null;
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            return error;
        }
    }

    /// <param name="isChecked">Refuses values that have changed since they were written.</param>
    static Dictionary<string, Entry> ReadEntries(string file, bool isChecked = true)
    {
        var bytes = File.ReadAllBytes(file);
        if (isChecked && !CheckedFile.IsWhole(bytes))
            throw new JsonReaderException("The checksum is wrong.");

        var found = new Dictionary<string, Entry>();
        using var json = new JsonTextReader(new StreamReader(new MemoryStream(bytes))) { DateParseHandling = DateParseHandling.None };
        if (!json.Read() || json.TokenType != JsonToken.StartObject)
            throw new JsonReaderException("The file holds no object.");

        while (json.Read() && json.TokenType == JsonToken.PropertyName)
        {
            var key = (string)json.Value!;
            json.Read();
            found[key] = Entry.Read(json);
        }

        return json.TokenType == JsonToken.EndObject ? found : throw new JsonReaderException("The object does not end.");
    }

    readonly record struct Entry(PreferenceKind Kind, int Int = 0, float Float = 0, string Text = "")
    {
        public static Entry Read(JsonTextReader json) => json.Value switch
        {
            long and >= int.MinValue and <= int.MaxValue and var value => new(PreferenceKind.Int, Int: (int)value),
            double value => new(PreferenceKind.Float, Float: (float)value),
            string value => new(PreferenceKind.Text, Text: value),
            _ => throw new JsonReaderException($"A preference can't be a {json.TokenType}."),
        };

        public void Write(JsonTextWriter json)
        {
            if (Kind == PreferenceKind.Int)
                json.WriteValue(Int);
            else if (Kind == PreferenceKind.Float)
                json.WriteValue(Float);
            else
                json.WriteValue(Text);
        }
    }
}

public enum PreferenceKind { Int, Float, Text }
