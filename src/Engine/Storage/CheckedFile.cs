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

    /// <param name="isPrivate">Nobody but the computer's user can read the files.</param>
    public static void Write(string path, string text, bool isPrivate = false)
    {
        var content = AddChecksum(Encoding.UTF8.GetBytes(text));
        Files.WriteAtomically(path, content, isPrivate);
        Files.WriteAtomically(Files.CopyOf(path), content, isPrivate);
    }

    /// <summary>The text of the file, or that of its copy if only that is whole.</summary>
    public static string Read(string path)
    {
        var content = File.ReadAllBytes(path);
        if (!IsWhole(content) && File.Exists(Files.CopyOf(path)) && File.ReadAllBytes(Files.CopyOf(path)) is var copy && IsWhole(copy))
            content = copy;

        return Encoding.UTF8.GetString(content.AsSpan(0, content.AsSpan().LastIndexOf(ChecksumStart) is >= 0 and var end ? end : content.Length));
    }

    public static byte[] AddChecksum(ReadOnlySpan<byte> text) => [.. text, .. ChecksumStart, .. ChecksumOf(text)];

    public static bool IsWhole(ReadOnlySpan<byte> content) => content.LastIndexOf(ChecksumStart) is >= 0 and var end
        ? content[(end + ChecksumStart.Length)..].SequenceEqual(ChecksumOf(content[..end]))
        : content.TrimEnd(" \r\n\t"u8) is [.., (byte)'}'];

    static byte[] ChecksumOf(ReadOnlySpan<byte> text) => Encoding.ASCII.GetBytes(Convert.ToHexStringLower(SHA256.HashData(text)));
}
