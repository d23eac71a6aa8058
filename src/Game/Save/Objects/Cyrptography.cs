using System.Security.Cryptography;
using System.Text;

/// <summary>Password digests for the developer unlock.</summary>
public static class Cyrptography
{
    public static string EncryptPassword(string text) => Convert.ToHexString(MD5.HashData(Encoding.ASCII.GetBytes(text)));

    /// <summary>The digest of the digest.</summary>
    public static string GenerateMd5(string text) => EncryptPassword(EncryptPassword(text));
}
