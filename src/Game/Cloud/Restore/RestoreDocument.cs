/*
 * Wraps a record in two layers of JSON and takes it apart again. Seal writes the record as text
 * and puts that text, as a string, into an envelope beside its hash. Open goes the other way and
 * hands out a record only after size, encoding, hash and shape have passed.
 */
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The form of every file in the journal of a restore: a record as text, with the hash of that text.</summary>
static class RestoreDocument
{
    /// <summary>
    /// Deeper nesting makes the reader throw, which Open reports as malformed. The payload is a
    /// string inside the envelope, so its own depth is counted afresh.
    /// </summary>
    const int MaxDepth = 32;

    /// <summary>
    /// Throws on invalid bytes instead of putting replacement characters in their place, which
    /// would alter the text unnoticed.
    /// </summary>
    static readonly UTF8Encoding utf8 = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    public static string Hash(byte[] content) => Convert.ToHexStringLower(SHA256.HashData(content));

    public static byte[] Seal(object record)
    {
        var payload = Json.Write(record);
        var content = utf8.GetBytes(Json.Write(new Envelope { Payload = payload, Hash = BackupJournal.Hash(payload) }));
        // The limit is the one that Open applies, so nothing is sealed that couldn't be opened
        // later.
        return content.Length <= RestoreFiles.MaxLength ? content : throw new InvalidDataException("Restore document is oversized.");
    }

    /// <exception cref="InvalidDataException">The content isn't exactly such a record.</exception>
    public static T Open<T>(byte[]? content) where T : class
    {
        if (content is null or { Length: > RestoreFiles.MaxLength })
            throw new InvalidDataException("Restore document is missing or oversized.");

        try
        {
            var envelope = Parse<Envelope>(utf8.GetString(content));
            return envelope.Payload is { } payload && envelope.Hash == BackupJournal.Hash(payload)
                ? Parse<T>(payload)
                : throw new InvalidDataException("Restore document checksum failed.");
        }
        catch (DecoderFallbackException error)
        {
            throw new InvalidDataException("Restore document is not UTF-8.", error);
        }
        catch (Exception error) when (error is JsonException or FormatException or OverflowException)
        {
            throw new InvalidDataException("Restore document is malformed.", error);
        }
    }

    static T Parse<T>(string text) where T : class
    {
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None, MaxDepth = MaxDepth };
        // Strings that look like dates stay as they were written, and a name that occurs twice is
        // an error instead of the last one winning.
        var document = JToken.Load(reader, new JsonLoadSettings { DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error }) as JObject;
        if (document is null || reader.Read())
            throw new InvalidDataException("Restore document must contain one object.");

        // GetField finds public fields only, so a record with properties would be refused here.
        return document.Properties().FirstOrDefault(static member => typeof(T).GetField(member.Name) is null) is { } unknown
            ? throw new JsonSerializationException($"There is no '{unknown.Name}'.")
            : Json.Read<T>(document)!;
    }

    sealed class Envelope
    {
        public string? Payload;
        public string? Hash;
    }
}
