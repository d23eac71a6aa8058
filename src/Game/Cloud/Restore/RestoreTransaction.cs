using System.Text;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Replaces files and deletes preferences as one step: the old content stays in a journal until all is written. It has no owners
/// or generations yet.
/// </summary>
[StandIn("cloud")]
public sealed class RestoreTransaction(string journalFolder, string dataFolder)
{
    public const string FilePrefix = "file:";
    public const string PreferencePrefix = "pref:";

    string JournalPath => Path.Combine(journalFolder, "before.json");

    /// <summary>Installs the new content, where null deletes. False if it had to be rolled back.</summary>
    public bool TryInstall(Dictionary<string, byte[]?> after)
    {
        Directory.CreateDirectory(journalFolder);
        Files.WriteAtomically(JournalPath, Encoding.UTF8.GetBytes(Json.Write(after.Keys.ToDictionary(static key => key, Read))));
        try
        {
            Apply(after);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error("A restore could not be installed", error);
            Rollback();
            return false;
        }
    }

    /// <summary>The keys of an interrupted transaction; null if there is none.</summary>
    public IReadOnlyCollection<string>? ReadPendingKeys() => File.Exists(JournalPath) ? ReadJournal().Keys : null;

    public void Rollback() => Apply(ReadJournal());

    Dictionary<string, byte[]?> ReadJournal() =>
        Json.Read<Dictionary<string, byte[]?>>(File.ReadAllText(JournalPath)) ?? throw new InvalidDataException("The restore journal is empty.");

    void Apply(Dictionary<string, byte[]?> image)
    {
        foreach (var (key, content) in image)
        {
            if (key.StartsWith(PreferencePrefix, StringComparison.Ordinal))
                WritePreference(key[PreferencePrefix.Length..], content);
            else if (content is null)
                File.Delete(PathOf(key));
            else
                Files.WriteAtomically(PathOf(key), content);
        }

        if (!Preferences.Flush())
            throw new IOException("The preferences could not be written.");

        File.Delete(JournalPath);
    }

    byte[]? Read(string key) =>
        key.StartsWith(PreferencePrefix, StringComparison.Ordinal) ? ReadPreference(key[PreferencePrefix.Length..])
        : File.Exists(PathOf(key)) ? File.ReadAllBytes(PathOf(key))
        : null;

    string PathOf(string key) => Path.Combine(dataFolder, Path.GetFileName(key[FilePrefix.Length..]));

    /// <summary>The kind in the first byte, then the value.</summary>
    static byte[]? ReadPreference(string key) => !Preferences.Has(key) ? null : Preferences.Keys[key] switch
    {
        PreferenceKind.Int => [(byte)PreferenceKind.Int, .. BitConverter.GetBytes(Preferences.GetInt(key))],
        PreferenceKind.Float => [(byte)PreferenceKind.Float, .. BitConverter.GetBytes(Preferences.GetFloat(key))],
        _ => [(byte)PreferenceKind.Text, .. Encoding.UTF8.GetBytes(Preferences.GetText(key))],
    };

    static void WritePreference(string key, byte[]? content)
    {
        switch (content)
        {
            case [(byte)PreferenceKind.Int, .. var value]: Preferences.SetInt(key, BitConverter.ToInt32(value)); break;
            case [(byte)PreferenceKind.Float, .. var value]: Preferences.SetFloat(key, BitConverter.ToSingle(value)); break;
            case [(byte)PreferenceKind.Text, .. var value]: Preferences.SetText(key, Encoding.UTF8.GetString(value)); break;
            default: Preferences.Delete(key); break;
        }
    }
}
