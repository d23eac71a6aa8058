using System.Security.Cryptography;
using System.Text;

namespace Quenmarsh.Core.SaveSystem;

/// <summary>Encrypts text with a password, with a new salt each time.</summary>
public static class Cryptography
{
    public const int KeySize = 256;
    public const int Iterations = 10000;

    const int SaltLength = 16;
    const int VectorLength = 16;

    /// <summary>Returns Base64 of salt, initialisation vector and cipher text.</summary>
    public static string Encrypt(string plainText, string password)
    {
        var salt = RandomNumberGenerator.GetBytes(SaltLength);
        var plain = Encoding.UTF8.GetBytes(plainText);
        using var cipher = Cipher(password, salt);
        var vector = DeriveVector(cipher.Key, salt, plain);
        return Convert.ToBase64String([.. salt, .. vector, .. cipher.EncryptCbc(plain, vector)]);
    }

    /// <exception cref="CryptographicException">The text is damaged or the password is wrong.</exception>
    public static string Decrypt(string cipherText, string password)
    {
        var bytes = new byte[cipherText.Length];
        if (!Convert.TryFromBase64String(cipherText, bytes, out var length) || length < SaltLength + VectorLength)
            throw new CryptographicException("The text was not made by this cipher.");

        var salt = bytes[..SaltLength];
        using var cipher = Cipher(password, salt);
        var vector = bytes.AsSpan(SaltLength, VectorLength);
        var plain = cipher.DecryptCbc(bytes.AsSpan(SaltLength + VectorLength, length - SaltLength - VectorLength), vector);
        if (!CryptographicOperations.FixedTimeEquals(vector, DeriveVector(cipher.Key, salt, plain)))
            throw new CryptographicException("The text is damaged.");

        return Encoding.UTF8.GetString(plain);
    }

    /// <summary>The file format has no checksum, so the vector doubles as one: it is a keyed hash of salt and text.</summary>
    static byte[] DeriveVector(byte[] cipherKey, byte[] salt, byte[] plain)
    {
        var hashKey = HKDF.Expand(HashAlgorithmName.SHA256, cipherKey, KeySize / 8, "vector"u8.ToArray());
        return HMACSHA256.HashData(hashKey, (byte[])[.. salt, .. plain])[..VectorLength];
    }

    static Aes Cipher(string password, byte[] salt)
    {
        var cipher = Aes.Create();
        cipher.Key = Rfc2898DeriveBytes.Pbkdf2(password, salt, Iterations, HashAlgorithmName.SHA1, KeySize / 8);
        return cipher;
    }
}
