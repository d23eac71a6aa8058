/*
 * Checks the account token, an encrypted text that a player may have to type, and the Base32 code.
 * The token test plays two stages one after the other, each with a key of its own, and carries
 * only the token across. The Base32 test works on bytes alone.
 */
using VrelStudios.Ruvar.RemoteStorage;

namespace Game.Tests.Cloud.Publisher;

public sealed class AccountTokenTests
{
    [Fact]
    public void Token_can_only_be_read_with_the_key_of_the_same_installation()
    {
        const string Text = "a player's id that is longer than one block";

        string token;
        using (Stage.Play())
        {
            token = AESEncryptionUtil.EncryptToToken(Text);
            // Equal text must give an equal token within one installation.
            Assert.Equal(token, AESEncryptionUtil.EncryptToToken(Text));
            // Lower case, l for 1 and o for 0 are still read.
            Assert.True(AESEncryptionUtil.TryDecryptToken(token.ToLowerInvariant().Replace('1', 'l').Replace('0', 'o'), out var read));
            Assert.Equal(Text, read);
            Assert.True(AESEncryptionUtil.TryDecryptFromSecureEmail($"{token}@example.com", out read));
            Assert.Equal(Text, read);
            Assert.False(AESEncryptionUtil.TryDecryptFromSecureEmail("@example.com", out _));
            Assert.False(AESEncryptionUtil.TryDecryptToken(token[..^4] + "0000", out _));
        }

        using var other = Stage.Play();
        Assert.False(AESEncryptionUtil.TryDecryptToken(token, out _));
    }

    [Theory]
    [InlineData(1, 2)]
    [InlineData(5, 8)]
    [InlineData(16, 26)]
    public void Base32_reads_what_it_has_written(int length, int letters)
    {
        byte[] bytes = [.. Enumerable.Range(0, length).Select(static i => (byte)(251 * (i + 1)))];
        var text = AESEncryptionUtil.Base32Encode(bytes);
        // Five bits go into a letter, rounded up: 16 bytes are 128 bits, so 26 letters.
        Assert.Equal(letters, text.Length);
        Assert.Equal(bytes, AESEncryptionUtil.Base32Decode(text));
        Assert.Throws<FormatException>(() => AESEncryptionUtil.Base32Decode("A-U"));
    }
}
