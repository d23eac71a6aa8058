using System.Buffers.Binary;
using System.IO.Compression;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Compresses the payload of a cloud save. Failures are <see cref="InvalidDataException"/>s.</summary>
public static class ProgressPayloadCodec
{
    /// <summary>So that a document with its other fields stays below one megabyte.</summary>
    public const int MaxEncodedBytes = 900 * 1024;

    public const int MaxDecodedBytes = 4 * 1024 * 1024;

    /// <summary>Header and trailer of a gzip file.</summary>
    const int LeastEncodedBytes = 18;

    const int ReadStep = 8192;

    const string Fault = "Invalid compressed progress payload.";

    public static byte[] Encode(byte[]? raw)
    {
        Require(raw is { Length: > 0 and <= MaxDecodedBytes });
        using var encoded = new MemoryStream();
        using (var compressor = new GZipStream(encoded, CompressionLevel.Fastest))
            compressor.Write(raw);

        var result = encoded.ToArray();
        Require(result.Length <= MaxEncodedBytes);
        return result;
    }

    /// <summary>Checks the announced length before it allocates or decompresses anything.</summary>
    public static byte[] Decode(byte[]? encoded, long decodedLength, string? expectedHash)
    {
        Require(encoded is { Length: >= LeastEncodedBytes and <= MaxEncodedBytes });
        Require(decodedLength is > 0 and <= MaxDecodedBytes && ProgressStorageProtocol.ValidHash(expectedHash));
        Require(DecodedSize(encoded) == decodedLength);

        var decoded = new byte[decodedLength];
        try
        {
            using var decompressor = new GZipStream(new MemoryStream(encoded), CompressionMode.Decompress);
            for (var length = 0; length < decoded.Length;)
            {
                var read = decompressor.Read(decoded, length, Math.Min(ReadStep, decoded.Length - length));
                Require(read > 0);
                length += read;
            }

            Require(decompressor.ReadByte() < 0);
        }
        catch (Exception error) when (error is IOException or InvalidDataException { Message: not Fault })
        {
            throw new InvalidDataException(Fault, error);
        }

        Require(ProgressStorageProtocol.Hash(decoded) == expectedHash);
        return decoded;
    }

    /// <summary>The length that the compressed data announces at its end.</summary>
    public static uint DecodedSize(byte[] encoded) => BinaryPrimitives.ReadUInt32LittleEndian(encoded.AsSpan(encoded.Length - sizeof(uint)));

    static void Require([DoesNotReturnIf(false)] bool condition)
    {
        if (!condition)
            throw new InvalidDataException(Fault);
    }
}
