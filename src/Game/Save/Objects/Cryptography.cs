using System.Security.Cryptography;
using System.Text;

namespace Quenmarsh.Core.SaveSystem;

/// <summary>Enciphers texts with a password. The same text gives other bytes each time.</summary>
public static class Cryptography
{
    public const int KeySize = 256;
    public const int Iterations = 10000;

    const int SaltLength = 16;
    const int VectorLength = 16;

    /// <summary>The enciphered text in Base64: salt, initialisation vector, content.</summary>
    public static string Encrypt(string plainText, string password)
    {
        var salt = RandomNumberGenerator.GetBytes(SaltLength);
        var vector = RandomNumberGenerator.GetBytes(VectorLength);
        using var cipher = Cipher(password, salt);
        return Convert.ToBase64String([.. salt, .. vector, .. cipher.EncryptCbc(Encoding.UTF8.GetBytes(plainText), vector)]);
    }

    /// <summary>The plain text. A damaged text or a wrong password is a <see cref="CryptographicException"/>.</summary>
    public static string Decrypt(string cipherText, string password)
    {
        var bytes = new byte[cipherText.Length];
        if (!Convert.TryFromBase64String(cipherText, bytes, out var length) || length < SaltLength + VectorLength)
            throw new CryptographicException("The text was not made by this cipher.");

        using var cipher = Cipher(password, bytes[..SaltLength]);
        var vector = bytes.AsSpan(SaltLength, VectorLength);
        return Encoding.UTF8.GetString(cipher.DecryptCbc(bytes.AsSpan(SaltLength + VectorLength, length - SaltLength - VectorLength), vector));
    }

    static Aes Cipher(string password, byte[] salt)
    {
        var cipher = Aes.Create();
        cipher.Key = Rfc2898DeriveBytes.Pbkdf2(password, salt, Iterations, HashAlgorithmName.SHA1, KeySize / 8);
        return cipher;
    }
}
