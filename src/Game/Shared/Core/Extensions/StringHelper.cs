/*
 * Makes random text of an exact length. RandomCryptedString needs 6 bits per character, rounded up
 * to bytes: 10 characters take (60 + 7) / 8 = 8 bytes, whose 12 Base64 characters are cut to 10,
 * which removes the padding.
 */
using System.Security.Cryptography;

namespace Quenmarsh.Core.Base.Helpers;

public static class StringHelper
{
    public const string Chars = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";

    public static string RandomString(int length) => new(Random.Shared.GetItems<char>(Chars, length));

    /// <summary>Cryptographically random characters of the Base64 alphabet.</summary>
    public static string RandomCryptedString(int length) =>
        Convert.ToBase64String(RandomNumberGenerator.GetBytes(((length * 6) + 7) / 8))[..length];
}
