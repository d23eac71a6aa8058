using System.Security.Cryptography;
using System.Text;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Checks and typed access for the documents of the cloud save. Failures are <see cref="InvalidDataException"/>s.</summary>
public static partial class ProgressStorageProtocol
{
    /// <summary>The largest whole number that every reader of the documents can hold exactly.</summary>
    public const long MaxRevision = (1L << 53) - 1;

    const int LongestId = 128;

    /// <summary>Fails on invalid bytes and unpaired surrogates instead of replacing them.</summary>
    public static readonly Encoding Utf8 = new UTF8Encoding(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    /// <summary>Letters, digits, '-' and '_'.</summary>
    public static bool ValidId([NotNullWhen(true)] string? id) =>
        id is { Length: > 0 and <= LongestId } && id.All(static letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_');

    /// <summary>Accepts what <see cref="Hash"/> writes.</summary>
    public static bool ValidHash([NotNullWhen(true)] string? hash) =>
        hash is { Length: 2 * SHA256.HashSizeInBytes } && hash.All(char.IsAsciiHexDigitLower);

    /// <summary>SHA-256 in lower-case hexadecimal digits.</summary>
    public static string Hash(byte[] bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes));

    public static long Number(IReadOnlyDictionary<string, object>? document, string key) => Value<long>(document, key);

    public static string Text(IReadOnlyDictionary<string, object>? document, string key) => Value<string>(document, key);

    public static List<object> List(IReadOnlyDictionary<string, object>? document, string key) => Value<List<object>>(document, key);

    /// <summary>When the database stored the document; null if that can't be told.</summary>
    public static DateTime? CommittedAt(IReadOnlyDictionary<string, object>? document) =>
        document?.GetValueOrDefault("committedAt") is DateTime { Kind: DateTimeKind.Utc, Ticks: > 0 } time ? time : null;

    public static void Require([DoesNotReturnIf(false)] bool condition)
    {
        if (!condition)
            throw new InvalidDataException("Incompatible progress storage data.");
    }

    static T Value<T>(IReadOnlyDictionary<string, object>? document, string key)
    {
        Require(document?.GetValueOrDefault(key) is T);
        return (T)document[key];
    }
}
