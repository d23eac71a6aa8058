/*
 * Encrypts text with the device's key and writes it as Base32, in a form that can be checked when
 * it is read. A token holds 16 bytes of a keyed hash of the text, followed by the encrypted text.
 * The hash is both the start of the counter and the check: TryDecryptToken decrypts with it,
 * hashes the result and compares the two. The key is fetched from DeviceSecrets at each call, so
 * tokens can be read only while that key stays the same.
 */
using System.Security.Cryptography;
using System.Text;

namespace VrelStudios.Ruvar.RemoteStorage;

/// <summary>
/// Turns a short text into a token that can stand in an e-mail address: letters and digits without look-alikes. The same text always gives
/// the same token, as the counter starts at a hash of the text.
/// </summary>
public static class AESEncryptionUtil
{
    /// <summary>
    /// A letter's position is its value, from 0 to 31, so a new order would make existing tokens
    /// unreadable. I, L, O and U are missing; the decoder maps the first three to digits and
    /// refuses U.
    /// </summary>
    const string BASE32_ALPHABET = "0123456789ABCDEFGHJKMNPQRSTVWXYZ";
    const int BlockLength = 16;
    const int BitsPerLetter = 5;

    /// <summary>
    /// Malformed text throws an ArgumentException instead of being replaced silently.
    /// EncryptToToken passes it on; TryDecryptToken turns it into false.
    /// </summary>
    static readonly Encoding utf8 = new UTF8Encoding(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    public static string EncryptToToken(string plainText)
    {
        var key = GetAesKey();
        var plain = utf8.GetBytes(plainText);
        var start = StartOf(key, plain);
        return Base32Encode([.. start, .. Apply(key, start, plain)]);
    }

    /// <summary>False for a token that is damaged or was made with another key.</summary>
    public static bool TryDecryptToken(string? token, [NotNullWhen(true)] out string? plainText)
    {
        plainText = null;
        if (string.IsNullOrEmpty(token))
            return false;

        try
        {
            var (key, bytes) = (GetAesKey(), Base32Decode(token));
            // The first 16 bytes are only the hash, so at least one byte of text must follow.
            if (bytes.Length <= BlockLength)
                return false;

            var plain = Apply(key, bytes[..BlockLength], bytes[BlockLength..]);
            // Another key or a changed letter gives a different text, whose hash doesn't match.
            // The caller gets no text before this check has passed.
            if (!CryptographicOperations.FixedTimeEquals(StartOf(key, plain), bytes.AsSpan(0, BlockLength)))
                return false;

            plainText = utf8.GetString(plain);
            return true;
        }
        catch (Exception error) when (error is FormatException or ArgumentException or IOException)
        {
            StorageLog.Fail($"Decrypt failed: {error.Message}");
            return false;
        }
    }

    public static bool TryDecryptFromSecureEmail(string? secureEmail, [NotNullWhen(true)] out string? plainText)
    {
        plainText = null;
        // Null, a missing @ and an @ in first place all give false. The part behind the first @
        // isn't looked at.
        return secureEmail?.IndexOf('@', StringComparison.Ordinal) is > 0 and var end && TryDecryptToken(secureEmail[..end], out plainText);
    }

    public static string Base32Encode(ReadOnlySpan<byte> data)
    {
        var text = new StringBuilder();
        var (pending, count) = (0, 0);
        foreach (var part in data)
        {
            (pending, count) = ((pending << 8) | part, count + 8);
            // Writes the highest five waiting bits first; at most four stay for the next byte.
            for (; count >= BitsPerLetter; count -= BitsPerLetter)
                text.Append(BASE32_ALPHABET[(pending >> (count - BitsPerLetter)) & 31]);

            pending &= (1 << count) - 1;
        }

        // The last bits are filled up with zeros on the right. The single byte 255 gives Z for
        // 11111, then 111 becomes 11100, which is 28 or W: ZW.
        if (count > 0)
            text.Append(BASE32_ALPHABET[pending << (BitsPerLetter - count)]);

        return text.ToString();
    }

    /// <summary>Also reads small letters, and I, L and O as the digits that they look like.</summary>
    /// <exception cref="FormatException">There is another character in it.</exception>
    public static byte[] Base32Decode(string input)
    {
        // Null and blank input throw an ArgumentException, which TryDecryptToken catches.
        ArgumentException.ThrowIfNullOrWhiteSpace(input);
        var bytes = new List<byte>();
        var (pending, count) = (0, 0);
        foreach (var letter in input.Trim().ToUpperInvariant())
        {
            var value = BASE32_ALPHABET.IndexOf(letter switch { 'I' or 'L' => '1', 'O' => '0', _ => letter }, StringComparison.Ordinal);
            if (value < 0)
                throw new FormatException($"Invalid Base32 char: {letter}");

            (pending, count) = ((pending << BitsPerLetter) | value, count + BitsPerLetter);
            // One letter carries only five bits, so a byte is complete after the second letter at
            // the earliest. ZW gives 1111111100; the upper eight bits are 255 and two remain.
            if (count < 8)
                continue;

            count -= 8;
            bytes.Add((byte)(pending >> count));
            pending &= (1 << count) - 1;
        }

        // Fewer than eight bits may be left and are dropped; in the output of Base32Encode they
        // are the zeros that filled the last letter.
        return [.. bytes];
    }

    static byte[] GetAesKey() => DeviceSecrets.Get().Key;

    static byte[] StartOf(byte[] key, byte[] plain) => HMACSHA256.HashData(key, plain)[..BlockLength];

    /// <summary>Encrypts in counter mode; the same again decrypts.</summary>
    static byte[] Apply(byte[] key, byte[] start, byte[] input)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        // Counts on a copy, because EncryptToToken still has to write the unchanged start into the
        // token.
        var (counter, output, stream) = (start.ToArray(), new byte[input.Length], Array.Empty<byte>());
        for (var i = 0; i < input.Length; i++)
        {
            if (i % BlockLength == 0)
            {
                // Only the counter is encrypted, to make 16 bytes of key stream; the input never
                // passes through the cipher itself.
                stream = aes.EncryptEcb(counter, PaddingMode.None);
                // Adds one to the counter as a number with its highest byte first. The loop goes
                // on only while a byte overflows to 0: an end of 00 FF becomes 01 00.
                for (var digit = BlockLength - 1; digit >= 0 && ++counter[digit] == 0; digit--)
                {
                }
            }

            // A text of 17 bytes takes its last byte from the second block, at position 0.
            output[i] = (byte)(input[i] ^ stream[i % BlockLength]);
        }

        return output;
    }
}
