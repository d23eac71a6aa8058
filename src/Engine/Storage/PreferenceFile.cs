using System.Text;
using Newtonsoft.Json;

namespace Engine;

/// <summary>The preferences of one data folder: held in memory, written whole on a flush.</summary>
public sealed class PreferenceFile
{
    const string FileName = "preferences.json";

    readonly Dictionary<string, Entry> entries = [];
    readonly string? path;
    bool changed;

    /// <summary>Without a folder the values live in memory only, and a flush says that it failed.</summary>
    public PreferenceFile(string? folder)
    {
        if (folder is null)
            return;

        path = Path.Combine(folder, FileName);
        Read(path);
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

    public bool Has(string key) => entries.ContainsKey(key);

    public void Delete(string key) => changed |= entries.Remove(key);

    /// <summary>Writes all values to the disk at once; false when that failed, and the old file still stands.</summary>
    public bool Flush()
    {
        if (path is null)
            return false;
        if (!changed)
            return true;

        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            WriteWhole(path + ".tmp");
            File.Move(path + ".tmp", path, overwrite: true);
            changed = false;
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error("The preferences could not be written", error);
            return false;
        }
    }

    void Set(string key, Entry entry)
    {
        entries[key] = entry;
        changed = true;
    }

    void WriteWhole(string target)
    {
        using var file = File.Create(target);
        using (var text = new StreamWriter(file, new UTF8Encoding(false), leaveOpen: true))
        using (var json = new JsonTextWriter(text))
        {
            json.Formatting = Formatting.Indented;
            json.FloatFormatHandling = FloatFormatHandling.Symbol;
            json.WriteStartObject();
            foreach (var (key, entry) in entries)
            {
                json.WritePropertyName(key);
                entry.Write(json);
            }

            json.WriteEndObject();
        }

        file.Flush(flushToDisk: true);
    }

    void Read(string source)
    {
        try
        {
            if (File.Exists(source))
                ReadEntries(source);
        }
        catch (JsonException error)
        {
            Log.Error("The preferences are damaged; they are put aside and begin anew", error);
            entries.Clear();
            File.Move(source, source + ".damaged", overwrite: true);
        }
    }

    void ReadEntries(string source)
    {
        using var json = new JsonTextReader(new StreamReader(source)) { DateParseHandling = DateParseHandling.None };
        if (!json.Read() || json.TokenType != JsonToken.StartObject)
            throw new JsonReaderException("The file holds no object.");

        while (json.Read() && json.TokenType == JsonToken.PropertyName)
        {
            var key = (string)json.Value!;
            json.Read();
            entries[key] = Entry.Read(json);
        }

        if (json.TokenType != JsonToken.EndObject)
            throw new JsonReaderException("The object does not end.");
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
