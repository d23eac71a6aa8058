using System.Security.Cryptography;
using Quenmarsh.Core.Base.Extensions;

namespace Quenmarsh.Core.SaveSystem;

/// <summary>This installation's key for saved objects, created on first use. Without it they can't be read, so it has a copy.</summary>
static class SavedObjectKey
{
    public const string FileName = "savedobjects.key";
    const int Length = 32;
    const int RepeatedLength = 11;

    public static string Password => PasswordOf(ReadOrMake(FilePath));

    /// <summary>Opens what the other one doesn't, as one damaged bit can make another key. Null without a copy.</summary>
    public static string? PasswordOfCopy => Read(Files.CopyOf(FilePath)) is { } key ? PasswordOf(key) : null;

    static string FilePath => Path.Combine(Runtime.Current.SaveFolder, FileName);

    static string PasswordOf(string key) => (key + key[..RepeatedLength]).CreateMD5();

    static string ReadOrMake(string path)
    {
        try
        {
            if (Read(path) is { } key)
                return key;

            var made = Read(Files.CopyOf(path)) ?? RandomNumberGenerator.GetHexString(Length, lowercase: true);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            Files.WriteWithCopy(path, System.Text.Encoding.ASCII.GetBytes(made));
            return made;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Another program holds it, so it stays as it is; or it is gone, and the disk refuses a new one.
            if (Read(Files.CopyOf(path)) is { } copy)
                return copy;

            throw;
        }
    }

    /// <summary>Null if there is no key. A line end that an editor or a sync program added doesn't matter.</summary>
    static string? Read(string path) =>
        File.Exists(path) && Files.WhenFree(() => File.ReadAllText(path)).Trim() is { Length: Length } key && key.All(char.IsAsciiHexDigit) ? key : null;
}
