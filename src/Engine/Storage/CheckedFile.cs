using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>
/// A small JSON file with a copy beside it. A comment behind the text holds a checksum, so that the copy is also used if one damaged bit has
/// made another valid text. Files of earlier versions have none.
/// </summary>
public static class CheckedFile
{
    /// <summary>JSON has no line end within its texts, so this is found nowhere else.</summary>
    static ReadOnlySpan<byte> ChecksumStart => "\n// "u8;

    /// <inheritdoc cref="Files.WriteWithCopy"/>
    public static void Write(string path, string text, bool isPrivate = false) =>
        Files.WriteWithCopy(path, AddChecksum(Encoding.UTF8.GetBytes(text)), isPrivate);

    /// <summary>The text of the file, or that of its copy if only that is there and whole. Null if there is neither.</summary>
    public static string? Read(string path)
    {
        var content = ReadBytes(path);
        if (!IsWhole(content) && ReadBytes(Files.CopyOf(path)) is { } copy && IsWhole(copy))
            content = copy;

        if (content is null)
            return null;

        var end = content.AsSpan().LastIndexOf(ChecksumStart);
        return Encoding.UTF8.GetString(content, 0, end < 0 ? content.Length : end);
    }

    /// <summary>Sets a file without a usable record aside, and its copy, which would be read again. Returns false if the disk refuses.</summary>
    public static bool TrySetAside(string path) => Array.FindAll([path, Files.CopyOf(path)], File.Exists).All(Files.TrySetAside);

    public static byte[] AddChecksum(ReadOnlySpan<byte> text) => [.. text, .. ChecksumStart, .. ChecksumOf(text)];

    public static bool IsWhole(ReadOnlySpan<byte> content) => content.LastIndexOf(ChecksumStart) is >= 0 and var end
        ? content[(end + ChecksumStart.Length)..].SequenceEqual(ChecksumOf(content[..end]))
        : content.TrimEnd(" \r\n\t"u8) is [.., (byte)'}'];

    static byte[]? ReadBytes(string path) => File.Exists(path) ? File.ReadAllBytes(path) : null;

    static byte[] ChecksumOf(ReadOnlySpan<byte> text) => Encoding.ASCII.GetBytes(Convert.ToHexStringLower(SHA256.HashData(text)));
}
