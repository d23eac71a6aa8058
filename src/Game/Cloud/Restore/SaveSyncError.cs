/*
 * Turns an exception into a short code by its type. Names of database and auth errors pass through
 * Code, which hyphenates and lowercases them; the other cases give fixed words as they stand.
 */
using System.Runtime.Serialization;
using System.Security.Cryptography;
using System.Text.RegularExpressions;
using Newtonsoft.Json;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The short code by which reports and results name a failure of the cloud save.</summary>
public static partial class SaveSyncError
{
    const string Unnamed = "Error";

    /// <summary>
    /// Of an aggregate, only the first inner exception counts, after flattening. An empty one
    /// passes on null, which matches no type and gives "Error".
    /// </summary>
    public static string FromException(Exception? error) => error switch
    {
        AggregateException several => FromException(several.Flatten().InnerExceptions.FirstOrDefault()),
        CloudDatabaseException database => Code(database.Error.ToString()),
        CloudAuthException account => AuthCode((int)account.Error),
        JsonException or SerializationException or FormatException => "ParseError",
        OperationCanceledException => "Cancelled",
        TimeoutException => "Timeout",
        CryptographicException => "VerifyMismatch",
        InvalidDataException => "InvalidData",
        UnauthorizedAccessException => "PermissionDenied",
        IOException => "StorageIOError",
        _ => Unnamed,
    };

    /// <summary>"DeadlineExceeded" becomes "deadline-exceeded".</summary>
    public static string Code(string value) => WordStart().Replace(value, "$1-$2").ToLowerInvariant();

    /// <summary>
    /// GetName returns null for a number that the enum doesn't define, which gives "AuthError".
    /// </summary>
    public static string AuthCode(int code) => Enum.GetName((CloudAuthError)code) is { } name ? Code(name) : "AuthError";

    /// <summary>
    /// Splits only where a capital follows a lowercase letter or digit, so "IOError" becomes
    /// "ioerror".
    /// </summary>
    [GeneratedRegex("([a-z0-9])([A-Z])")]
    private static partial Regex WordStart();
}
