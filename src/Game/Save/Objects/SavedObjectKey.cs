using System.Security.Cryptography;
using Quenmarsh.Core.Base.Extensions;

namespace Quenmarsh.Core.SaveSystem;

/// <summary>This installation's key for saved objects, created on first use.</summary>
static class SavedObjectKey
{
    const string FileName = "savedobjects.key";
    const int Length = 32;
    const int RepeatedLength = 11;

    public static string Password
    {
        get
        {
            var key = ReadOrMake(Path.Combine(Runtime.Current.Host.DataFolder, FileName));
            return (key + key[..RepeatedLength]).CreateMD5();
        }
    }

    static string ReadOrMake(string path)
    {
        if (File.Exists(path) && File.ReadAllText(path) is { Length: Length } key)
            return key;

        var made = RandomNumberGenerator.GetHexString(Length, lowercase: true);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        Files.WriteAtomically(path, System.Text.Encoding.ASCII.GetBytes(made));
        return made;
    }
}
