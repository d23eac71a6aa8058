/*
 * Reads and replaces a fixed set of preferences and files as bytes, with null for one that doesn't
 * exist, so an image from Capture can be put back key by key through Write. The constructor fixes
 * the manifest and the kinds of the preferences, and Read and Write check a key against the
 * manifest first. A key with the preference prefix goes through Encode or Decode; any other
 * becomes a path in the data folder. Flush has to follow the writes of preferences.
 */
using System.Text;
using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The device's own files and preferences. It refuses all keys but those that it was made for.</summary>
public sealed partial class RestoreLocalStorage : IRestoreStorage
{
    public const string PreferencePrefix = "pref:";

    const int MaxKeys = 20_000;

    readonly string directory;
    /// <summary>
    /// Can hold known names beyond the manifest, so a hit here gives only the kind, and
    /// RequireListed decides on access.
    /// </summary>
    readonly Dictionary<string, EventValueKind> preferences;
    readonly HashSet<string> manifest;

    /// <exception cref="InvalidDataException">A key is neither a preference that a restore knows nor an allowed file.</exception>
    public RestoreLocalStorage(string directory, IEnumerable<string> keys)
    {
        this.directory = Path.GetFullPath(directory);
        string[] sorted = [.. keys.Order(StringComparer.Ordinal)];
        manifest = [.. sorted];
        // The set drops duplicates, so a key given twice makes the counts differ, such as 2
        // against 3, and the whole manifest is refused.
        Require(sorted.Length is >= 1 and <= MaxKeys && manifest.Count == sorted.Length, "Invalid local restore manifest.");
        preferences = PreferenceTypes(sorted.Select(NameOf).OfType<string>());
        Require(
            Array.TrueForAll(sorted, key => NameOf(key) is { } name ? preferences.ContainsKey(name) : RestoreLocalFiles.IsAllowed(key)),
            "Unrecognized local restore store.");
        Keys = sorted;
    }

    public IReadOnlyList<string> Keys { get; }

    public byte[]? Read(string key)
    {
        RequireListed(key);
        if (NameOf(key) is not { } name)
            return PathOf(key) is var path && File.Exists(path) ? File.ReadAllBytes(path) : null;

        var kind = preferences[name];
        // A missing preference gives null, since the fallback of 0 would look like a stored 0;
        // writing that null back deletes the preference again.
        return !Preferences.Has(name) ? null : Encode(kind, kind switch
        {
            EventValueKind.Integer => BackupPreferences.Integer(name, 0),
            EventValueKind.Number => BackupPreferences.Number(name, 0),
            _ => BackupPreferences.Text(name),
        });
    }

    public void Write(string key, byte[]? content)
    {
        RequireListed(key);
        if (NameOf(key) is { } name)
            WritePreference(name, content);
        else
            WriteFile(PathOf(key), content);
    }

    /// <summary>Files are on the device as soon as they are written.</summary>
    public void Flush()
    {
        if (!Preferences.Flush())
            throw new IOException("The preferences could not be written.");
    }

    /// <summary>The present content of every key.</summary>
    public RestoreImage Capture(string userId, string generationId) =>
        new() { UserId = userId, GenerationId = generationId, Values = Keys.ToDictionary(static key => key, Read) };

    /// <param name="value">A number or a text that fits the kind; null for none.</param>
    public static byte[]? Encode(EventValueKind kind, object? value) => value is null ? null : Encoding.UTF8.GetBytes(Json.Write(kind switch
    {
        EventValueKind.Integer => new PreferenceImage { Kind = EventValueKind.Integer, Integer = (int)value },
        EventValueKind.Number => new PreferenceImage { Kind = EventValueKind.Number, Number = (float)value },
        _ => new PreferenceImage { Kind = EventValueKind.Text, Text = (string)value },
    }));

    static string? NameOf(string key) => key.StartsWith(PreferencePrefix, StringComparison.Ordinal) ? key[PreferencePrefix.Length..] : null;

    /// <summary>Accepts only what <see cref="Encode"/> writes.</summary>
    static PreferenceImage Decode(byte[] content, EventValueKind kind)
    {
        const string Error = "Invalid typed preference image.";

        var image = Json.Read<PreferenceImage>(Encoding.UTF8.GetString(content));
        // Kinds from Text upwards are stored as Text by Encode, so the expected kind is mapped the
        // same way.
        Require(image is not null && image.Kind == (kind < EventValueKind.Text ? kind : EventValueKind.Text) && float.IsFinite(image.Number), Error);
        // Encoding again and comparing the bytes refuses what a parser may tolerate, such as an
        // Integer image that also carries a text. A Text image without a text encodes to null and
        // is refused too.
        var canonical = Encode(kind, image.Kind switch { EventValueKind.Integer => image.Integer, EventValueKind.Number => image.Number, _ => image.Text });
        Require(canonical is not null && canonical.AsSpan().SequenceEqual(content), Error);
        return image;
    }

    void WritePreference(string name, byte[]? content)
    {
        if (content is null)
        {
            Preferences.Delete(name);
            return;
        }

        switch (Decode(content, preferences[name]))
        {
            case { Kind: EventValueKind.Integer, Integer: var number }: Preferences.SetInt(name, number); break;
            case { Kind: EventValueKind.Number, Number: var number }: Preferences.SetFloat(name, number); break;
            case { Text: var text }: Preferences.SetText(name, text); break;
        }
    }

    void WriteFile(string path, byte[]? content)
    {
        var temporary = path + RestoreLocalFiles.TemporaryEnding;
        CheckPath(temporary);
        if (content is null)
        {
            // With neither file there the folder may be missing as well, and File.Delete throws
            // for a missing folder.
            if (!File.Exists(temporary) && !File.Exists(path))
                return;

            File.Delete(temporary);
            File.Delete(path);
            Files.FlushFolderOf(path);
            return;
        }

        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        try
        {
            // The content is forced to disk under the temporary name before it replaces the old
            // file, so a write that stops halfway leaves the old content whole. Create overwrites
            // a leftover of an earlier attempt.
            using (var file = new FileStream(temporary, FileMode.Create, FileAccess.Write, FileShare.None))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }

            Files.Replace(temporary, path);
            Files.FlushFolderOf(path);
        }
        finally
        {
            File.Delete(temporary);
        }
    }

    void RequireListed(string key) => Require(manifest.Contains(key), "Store is outside the restore manifest.");

    string PathOf(string key)
    {
        // Path.Combine drops the folder if the rest is rooted, and GetFullPath resolves "..", so
        // only the finished path can be checked.
        var path = Path.GetFullPath(Path.Combine(directory, key[RestoreLocalFiles.Prefix.Length..]));
        CheckPath(path);
        return path;
    }

    /// <summary>The path must lie in the folder, and no part of it may lead elsewhere.</summary>
    void CheckPath(string path)
    {
        // Climbs from the path to the folder, which must have no trailing separator to be met. For
        // the folder /data/a, the path /data/b/x passes /data/b, /data and / and ends at null,
        // which is refused. Parts that don't exist yet are accepted, and the folder itself isn't
        // examined.
        for (var part = path; part != directory; part = Path.GetDirectoryName(part))
        {
            Require(part is not null, "Restore path escaped its profile directory.");
            Require(!Path.Exists(part) || !File.GetAttributes(part).HasFlag(FileAttributes.ReparsePoint), "Linked restore paths are unsupported.");
        }
    }

    /// <summary>A preference as bytes. The fields are written in this order.</summary>
    sealed class PreferenceImage
    {
        public EventValueKind Kind;
        public int Integer;
        public float Number;
        public string? Text;
    }
}
