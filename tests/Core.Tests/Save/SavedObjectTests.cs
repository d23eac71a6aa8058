/*
 * Checks that a saved object outlives restarts, damaged files, held files and interrupted writes.
 * The tests work on one ScoreSaveSO in the folder of a headless game: Init loads the data or
 * applies the defaults, SaveManual writes it, and the tests spoil files in between. Init is called
 * again on the same object to load afresh, so its result must come from disk and not from the data
 * in memory.
 */
using Quenmarsh.Core.SaveSystem;

namespace Game.Tests.Save;

public sealed class SavedObjectTests : IDisposable
{
    readonly HeadlessGame game = Stage.Play();
    readonly ScoreSaveSO score = new();

    string Main => Path.Combine(game.Host.Folder, "scoresaveso.qmar");

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_saved_object_survives_a_restart_and_is_encrypted()
    {
        score.Init();
        Assert.Equal("nobody", score.SavedData.Winner);
        score.SavedData.Winner = "Zoë";
        score.SaveManual();

        game.Restart();
        score.Init();
        Assert.Equal("Zoë", score.SavedData.Winner);
        // The field name would be readable in plain JSON, so its absence shows that the text is
        // encrypted.
        Assert.DoesNotContain("Winner", File.ReadAllText(Main));

        score.Reset();
        Assert.False(File.Exists(Main));
    }

    /// <summary>
    /// The contents fail for different reasons: nothing at all, text that is not Base64, Base64
    /// that was never encrypted, and proper encryption under another password.
    /// </summary>
    public static TheoryData<string> DamagedContents => new("", "no code", Convert.ToBase64String(new byte[40]), Cryptography.Encrypt("{}", "another password"));

    [Theory]
    [MemberData(nameof(DamagedContents))]
    public void A_damaged_file_is_set_aside_and_the_defaults_apply(string content)
    {
        Directory.CreateDirectory(game.Host.Folder);
        File.WriteAllText(Main, content);

        score.Init();

        Assert.Equal("nobody", score.SavedData.Winner);
        // The damaged content is kept unchanged under another name, so that it is not lost when
        // the defaults are saved.
        Assert.Equal(content, File.ReadAllText(Main + ".damaged"));
        score.Init();
        Assert.Equal("nobody", score.SavedData.Winner);
    }

    [Fact]
    public void One_damaged_missing_or_held_file_costs_nothing()
    {
        score.Init();
        score.SavedData.Winner = "Zoë";
        score.SaveManual();
        // An added line break must not change the key that is read.
        File.AppendAllText(Path.Combine(game.Host.Folder, "savedobjects.key"), "\n");
        score.Init();
        Assert.Equal("Zoë", score.SavedData.Winner);

        // The key and the save are both emptied here, so each has to come back from its own copy.
        File.WriteAllText(Path.Combine(game.Host.Folder, "savedobjects.key"), "");
        File.WriteAllText(Main, "");
        score.Init();
        Assert.Equal("Zoë", score.SavedData.Winner);

        File.Delete(Main);
        score.Init();
        Assert.Equal("Zoë", score.SavedData.Winner);

        foreach (var held in new[] { Main, Path.Combine(game.Host.Folder, "savedobjects.key") })
        {
            using (Hold(held))
                score.Init();

            Assert.Equal("Zoë", score.SavedData.Winner);
        }

        File.Delete(Path.Combine(game.Host.Folder, "savedobjects.key"));
        // A folder in the place of the key's temporary file keeps the missing key from being
        // written again. Loading must work all the same.
        var blocker = Directory.CreateDirectory(Path.Combine(game.Host.Folder, "savedobjects.key.tmp"));
        score.Init();
        blocker.Delete();
        Assert.Equal("Zoë", score.SavedData.Winner);

        // Without the copy, the held file is the last source. Init must throw then, because
        // applying the defaults could later overwrite a good save.
        File.Delete(Main + ".copy");
        using (Hold(Main))
            Assert.Throws<IOException>(score.Init);

        score.Init();
        Assert.Equal("Zoë", score.SavedData.Winner);

        // FileShare.None makes other attempts to open the file fail until the stream is disposed.
        static FileStream Hold(string file) => new(file, FileMode.Open, FileAccess.Read, FileShare.None);
    }

    /// <summary>Only the copy of the key opens the file then, until it is saved again.</summary>
    [Fact]
    public void A_damaged_bit_that_makes_another_key_costs_nothing()
    {
        score.Init();
        score.SavedData.Winner = "Zoë";
        score.SaveManual();
        var key = Path.Combine(game.Host.Folder, "savedobjects.key");
        var letters = File.ReadAllText(key);
        // A leading 0 becomes 1 and anything else becomes 0, so the key has the same length but
        // another value.
        File.WriteAllText(key, (letters[0] == '0' ? '1' : '0') + letters[1..]);
        // The first round loads with a wrong main key. The second shows that the save in between
        // left a key and a file that belong together.
        for (var save = 0; save < 2; save++)
        {
            score.Init();
            Assert.Equal("Zoë", score.SavedData.Winner);
            score.SaveManual();
        }
    }

    [Fact]
    public void A_file_that_cannot_be_made_is_written_later()
    {
        // The folder blocks the temporary file during Init, which must not throw. It is gone
        // before SaveManual, which then has to write the file.
        var blocker = Directory.CreateDirectory(Main + ".tmp");
        score.Init();
        score.SavedData.Winner = "Zoë";
        blocker.Delete();
        score.SaveManual();
        score.Init();
        Assert.Equal("Zoë", score.SavedData.Winner);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(25)]
    [InlineData(40)]
    public void A_flipped_bit_is_detected(int offset)
    {
        var bytes = Convert.FromBase64String(Cryptography.Encrypt("""{"Score":12345,"Winner":"nobody at all"}""", "password"));
        // XOR with 4 flips exactly one bit of the byte at the offset.
        bytes[offset] ^= 4;

        Assert.ThrowsAny<System.Security.Cryptography.CryptographicException>(() => Cryptography.Decrypt(Convert.ToBase64String(bytes), "password"));
    }

    [Fact]
    public void A_first_write_interrupted_before_the_rename_is_loaded()
    {
        score.Init();
        score.SavedData.Winner = "Ada";
        score.SaveManual();
        // This is the state after the content was written but before the file got its final name.
        File.Move(Main, Main + ".tmp");

        score.Init();
        Assert.Equal("Ada", score.SavedData.Winner);
    }

    sealed class Score
    {
        public string Winner = "nobody";
    }

    sealed class ScoreSaveSO : SavedObjectBaseSO<Score>;
}
