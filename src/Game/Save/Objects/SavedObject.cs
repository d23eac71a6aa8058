using System.Security.Cryptography;
using System.Text;

namespace Quenmarsh.Core.SaveSystem;

/// <summary>A small record in its own encrypted file.</summary>
public sealed class SavedObject<T> where T : class
{
    /// <summary>The live record. Reading the file doesn't fill it, <see cref="LoadData"/> does.</summary>
    public T? data;

    /// <summary>The object of that name beside the player's other saves. Its file is read if it is there.</summary>
    public SavedObject(string fileName)
    {
        FilePath = PathOf(fileName);
        if (File.Exists(FilePath) || File.Exists(Temporary))
            TryLoadJson();
    }

    SavedObject(FileInfo file) => FilePath = file.FullName;

    public string FilePath { get; }

    /// <summary>The record's text as last read or written; empty when nothing could be read.</summary>
    public string? JsonText { get; private set; }

    public bool IsLoaded => !string.IsNullOrEmpty(JsonText);

    string Temporary => FilePath + ".tmp";

    /// <summary>An object on a file of any name. Nothing is read yet.</summary>
    public static SavedObject<T> OnPath(string filePath) => new(new FileInfo(filePath));

    /// <summary>Where the object of that name lies.</summary>
    public static string PathOf(string fileName) => Path.Combine(Runtime.Current.SaveFolder, GetShortName(fileName) + ".qmar");

    public static string GetShortName(string fileName) => fileName.Replace("SavedObjectSO", "_").ToLowerInvariant();

    /// <summary>Reads the file; logs a warning if it is damaged.</summary>
    public void TryLoadJson() => TryLoad(LoadJson);

    /// <summary>Reads what <see cref="SaveWithCopy"/> kept, for when the file itself can't be used. Returns false if that is lost too.</summary>
    public bool TryLoadCopy()
    {
        JsonText = null;
        if (File.Exists(Files.CopyOf(FilePath)))
            TryLoad(() => JsonText = Decrypt(Files.CopyOf(FilePath)));

        return IsLoaded;
    }

    public void LoadJson()
    {
        // A first write interrupted before the rename leaves only the temporary file.
        JsonText = Decrypt(File.Exists(FilePath) ? FilePath : Temporary);
    }

    public void LoadData() => data = Json.Read<T>(JsonText ?? "");

    public void SaveJson() => WriteAtomically(Encrypt());

    public void SaveWithCopy() => Files.WriteWithCopy(FilePath, Encoding.UTF8.GetBytes(Encrypt()));

    public void WriteAtomically(string contents) => Files.WriteAtomically(FilePath, Encoding.UTF8.GetBytes(contents));

    public void Delete()
    {
        File.Delete(FilePath);
        File.Delete(Temporary);
        File.Delete(Files.CopyOf(FilePath));
    }

    static string Decrypt(string path)
    {
        var text = Files.WhenFree(() => File.ReadAllText(path));
        try
        {
            return Cryptography.Decrypt(text, SavedObjectKey.Password);
        }
        catch (CryptographicException) when (SavedObjectKey.PasswordOfCopy is { } password)
        {
            return Cryptography.Decrypt(text, password);
        }
    }

    void TryLoad(Action load)
    {
        try
        {
            load();
        }
        catch (CryptographicException error)
        {
            JsonText = null;
            Log.Warning($"[SavedObject] {Path.GetFileName(FilePath)} could not be decrypted ({error.GetType().Name}: {error.Message}); defaults will apply.");
        }
    }

    string Encrypt() => Cryptography.Encrypt(JsonText = Json.Write(data), SavedObjectKey.Password);
}
