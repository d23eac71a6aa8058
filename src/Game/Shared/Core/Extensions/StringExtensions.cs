using System.Security.Cryptography;
using System.Text;

namespace Quenmarsh.Core.Base.Extensions;

public static class StringExtensions
{
    /// <summary>The MD5 digest in upper-case hexadecimal; empty for an empty input.</summary>
    public static string CreateMD5(this string? input) =>
        string.IsNullOrEmpty(input) ? "" : Convert.ToHexString(MD5.HashData(input.ToByteArray()));

    /// <summary>The text in ASCII, with "?" for every other character.</summary>
    public static byte[] ToByteArray(this string str) => Encoding.ASCII.GetBytes(str);
}
