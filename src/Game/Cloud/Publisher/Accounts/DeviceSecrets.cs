using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;

namespace VrelStudios.Ruvar.RemoteStorage;

/// <summary>
/// The random secrets of the account that the module makes for this installation. Nobody but the computer's user can read their file.
/// </summary>
sealed class DeviceSecrets
{
    const string FileName = "device-account.json";
    const int KeyLength = 32;

    /// <summary>Hides the player's id in the account's address.</summary>
    public byte[] Key = [];

    public string Password = "";

    static string FilePath => Path.Combine(Runtime.Current.Host.DataFolder, FileName);

    /// <summary>Those of this installation, made at the first call.</summary>
    /// <exception cref="IOException">They can't be read, or new ones can't be kept.</exception>
    public static DeviceSecrets Get()
    {
        if (File.Exists(FilePath))
        {
            if (Read() is { Key.Length: KeyLength, Password.Length: > 0 } stored)
                return stored;

            StorageLog.Warn("The secrets of the device account are damaged; a new account is made.");
            Files.TrySetAside(FilePath);
        }

        var secrets = new DeviceSecrets
        {
            Key = RandomNumberGenerator.GetBytes(KeyLength),
            Password = AESEncryptionUtil.Base32Encode(RandomNumberGenerator.GetBytes(KeyLength)),
        };
        Directory.CreateDirectory(Runtime.Current.Host.DataFolder);
        Files.WriteAtomically(FilePath, Encoding.UTF8.GetBytes(Json.Write(secrets)), isPrivate: true);
        return secrets;
    }

    public static void Forget() => File.Delete(FilePath);

    static DeviceSecrets? Read()
    {
        try
        {
            return Json.Read<DeviceSecrets>(Files.WhenFree(() => File.ReadAllText(FilePath)));
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
