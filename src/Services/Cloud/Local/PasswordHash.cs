/*
 * Turns a password into a text of the form "iterations:salt:hash", salt and hash in Base64, and
 * checks a password against such a text. Both ways go through Compute. Matches takes the count and
 * the salt from the stored text, so hashes made with different counts can be checked side by side.
 */
using System.Globalization;
using System.Security.Cryptography;

namespace Services;

/// <summary>Passwords as salted hashes that take long to compute.</summary>
static class PasswordHash
{
    const int Iterations = 600_000;
    const int QuickIterations = 1000;
    /// <summary>
    /// Matches refuses a stored count above this before it computes anything. Iterations has to
    /// stay within it, or new hashes would not match.
    /// </summary>
    const int MostIterations = 10_000_000;
    const int Size = 32;

    /// <summary>Empty for no password.</summary>
    public static string Of(string password) => password is "" ? "" : Of(password, Iterations);

    /// <summary>For passwords that a program has made at random: nobody can guess those, so their hash may be quick.</summary>
    public static string OfRandom(string password) => Of(password, QuickIterations);

    static string Of(string password, int iterations)
    {
        var salt = RandomNumberGenerator.GetBytes(Size / 2);
        return string.Create(CultureInfo.InvariantCulture, $"{iterations}:{Convert.ToBase64String(salt)}:{Convert.ToBase64String(Compute(password, salt, iterations))}");
    }

    public static bool Matches(string password, string stored)
    {
        if (stored is "")
            return true;

        // The decoding fails if the bytes don't fit these buffers, and the length checks refuse
        // shorter ones: only 16 bytes of salt and 32 of hash pass.
        var expected = new byte[Size];
        var salt = new byte[Size / 2];
        return stored.Split(':') is [var count, var saltText, var hash]
            && int.TryParse(count, NumberStyles.None, CultureInfo.InvariantCulture, out var iterations) && iterations is > 0 and <= MostIterations
            && Convert.TryFromBase64String(saltText, salt, out var saltLength) && saltLength == salt.Length
            && Convert.TryFromBase64String(hash, expected, out var length) && length == Size
            && CryptographicOperations.FixedTimeEquals(Compute(password, salt, iterations), expected);
    }

    static byte[] Compute(string password, byte[] salt, int iterations) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, iterations, HashAlgorithmName.SHA256, Size);
}
