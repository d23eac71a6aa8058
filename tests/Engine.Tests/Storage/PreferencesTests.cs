/*
 * Checks PreferenceFile against real files in a temporary folder, and the static Preferences
 * through a headless game. Most tests write with one instance and read with a new one, so that the
 * values must come from the disk and not from memory. Later tests lock, damage or delete the file
 * or the ".copy" beside it, then check which values survive and that the next flush succeeds.
 */
using System.Text;

namespace Engine.Tests.Storage;

public sealed class PreferencesTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("preferences").FullName;

    /// <summary>
    /// This name hides System.IO.File within the class, which is why that one is written out in
    /// full below.
    /// </summary>
    string File => Path.Combine(folder, "preferences.json");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Values_come_back_after_a_restart_with_their_kind()
    {
        var before = new PreferenceFile(folder);
        before.SetInt("HeartAmount", int.MinValue);
        before.SetFloat("Whole", 5);
        before.SetFloat("Tenth", 0.1f);
        before.SetFloat("Endless", float.PositiveInfinity);
        // A text that looks like a date must come back letter for letter; Json.NET turns such
        // strings into dates by default.
        before.SetText("Day", "2024-05-01T10:00:00Z");
        before.SetText("Name", "a\0\"ü\n");
        before.SetInt("Gone", 1);
        before.Delete("Gone");
        Assert.True(before.Flush());

        var after = new PreferenceFile(folder);
        Assert.Equal(int.MinValue, after.GetInt("HeartAmount"));
        Assert.Equal(5f, after.GetFloat("Whole"));
        Assert.Equal(0.1f, after.GetFloat("Tenth"));
        Assert.Equal(float.PositiveInfinity, after.GetFloat("Endless"));
        Assert.Equal("2024-05-01T10:00:00Z", after.GetText("Day"));
        Assert.Equal("a\0\"ü\n", after.GetText("Name"));
        Assert.False(after.Has("Gone"));
        // Whole was stored as a float, so asking for an int yields the fallback although the value
        // would fit.
        Assert.Equal(7, after.GetInt("Whole", fallback: 7));
        Assert.Equal(PreferenceKind.Float, after.Keys["Whole"]);
    }

    [Fact]
    public void Quitting_flushes_the_preferences()
    {
        using var game = Stage.Play(_ => { });
        Preferences.SetInt("Level", 3);

        game.Restart();
        Assert.Equal(3, Preferences.GetInt("Level"));

        // The restart has kept the 3, but Kill ends the game without a flush, so the 4 is lost.
        Preferences.SetInt("Level", 4);
        game.Kill();
        Assert.Equal(3, Preferences.GetInt("Level"));
    }

    [Fact]
    public void A_flush_left_to_a_worker_has_all_that_the_frame_changed()
    {
        using var game = Stage.Play(_ => { });
        Preferences.SetInt("Level", 3);
        // The flush is requested while the value is 3, yet 4 must reach the disk: what is written
        // has to include changes made later in the same frame.
        Preferences.FlushSoon();
        Preferences.SetInt("Level", 4);
        game.Advance(0.1f);
        game.Kill();
        Assert.Equal(4, Preferences.GetInt("Level"));
    }

    [Fact]
    public void A_failed_flush_says_so_and_keeps_the_old_file()
    {
        var preferences = new PreferenceFile(folder);
        preferences.SetInt("Level", 1);
        Assert.True(preferences.Flush());

        // A folder that occupies the name of the temporary file makes the flush fail before the
        // real file is touched.
        Directory.CreateDirectory(File + ".tmp");
        preferences.SetInt("Level", 2);
        Assert.False(preferences.Flush());
        Assert.Equal(1, new PreferenceFile(folder).GetInt("Level"));

        Directory.Delete(File + ".tmp");
        // Nothing was set since the failure, so the failed flush must have left the change waiting
        // to be written.
        Assert.True(preferences.Flush());
        Assert.Equal(2, new PreferenceFile(folder).GetInt("Level"));
    }

    [Fact]
    public void A_flush_writes_even_while_an_earlier_one_is_pending()
    {
        var preferences = new PreferenceFile(folder);
        preferences.SetInt("Level", 1);
        // The returned function does its writing only when called, and the direct flush must not
        // rely on it.
        var later = preferences.PrepareFlush();
        Assert.True(preferences.Flush());
        Assert.Equal(1, new PreferenceFile(folder).GetInt("Level"));

        preferences.SetInt("Level", 2);
        Assert.True(preferences.Flush());
        // The delayed flush was prepared when Level was 1. Run after the newer flush, it must
        // report success without putting the 1 back over the 2.
        Assert.True(later());
        Assert.Equal(2, new PreferenceFile(folder).GetInt("Level"));
    }

    /// <summary>
    /// The rows are an empty file, a truncated one, a wrong outermost kind and a number beyond the
    /// range of int.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{\"Level\": 1")]
    [InlineData("[1]")]
    [InlineData("{\"Level\": 99999999999}")]
    public void A_damaged_file_is_put_aside_and_the_game_starts(string content)
    {
        System.IO.File.WriteAllText(File, content);

        var preferences = new PreferenceFile(folder);
        Assert.Empty(preferences.Keys);
        Assert.Equal(content, System.IO.File.ReadAllText(File + ".damaged"));

        preferences.SetInt("Level", 1);
        Assert.True(preferences.Flush());
    }

    /// <summary>Virus scanners and backup programs do so for a moment.</summary>
    [Theory]
    [InlineData(true, 3)]
    [InlineData(false, 5)]
    public void A_file_that_another_program_holds_at_the_start_keeps_its_values(bool hasCopy, int hearts)
    {
        var preferences = new PreferenceFile(folder);
        preferences.SetInt("Level", 7);
        preferences.SetInt("Hearts", 5);
        Assert.True(preferences.Flush());
        if (!hasCopy)
            System.IO.File.Delete(File + ".copy");

        using (new FileStream(File, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            // The exclusive handle keeps this instance from reading the file, so it must start
            // from the copy or from nothing.
            preferences = new PreferenceFile(folder);
            preferences.SetInt("Hearts", 3);
            preferences.SetInt("Spins", 1);
            Assert.False(preferences.Flush());
        }

        // The first flush after the release joins both sides. With a copy, the change of Hearts to
        // 3 wins; without one, the 5 in the file wins over the 3 set blindly. Level and Spins,
        // each known to one side only, survive either way.
        Assert.True(preferences.Flush());
        Assert.Equal((7, hearts, 1), (preferences.GetInt("Level"), preferences.GetInt("Hearts"), preferences.GetInt("Spins")));
        preferences = new PreferenceFile(folder);
        Assert.Equal((7, hearts, 1), (preferences.GetInt("Level"), preferences.GetInt("Hearts"), preferences.GetInt("Spins")));
    }

    /// <summary>Also one that makes another valid value or name.</summary>
    [Fact]
    public void One_damaged_bit_costs_nothing()
    {
        var whole = WriteTwoValues();
        for (var place = 0; place < whole.Length; place++)
        {
            // The bit moves on with the place, so each byte gets one flip: bit 0 at place 0, bit 7
            // at place 7, bit 0 again at place 8.
            Damage(whole, place, bit: place % 8);
            // The second start reads what the first one flushed, so the repair is checked as well
            // as the recovery.
            for (var start = 0; start < 2; start++)
            {
                var preferences = new PreferenceFile(folder);
                Assert.Equal((12, "on"), (preferences.GetInt("Level"), preferences.GetText("Race")));
                Assert.True(preferences.Flush());
            }
        }
    }

    /// <summary>
    /// Flipping bit 0 turns the character 1 into 0, so 12 becomes 02, and a Level from 0 to 2 is
    /// accepted. Damage to the "// " must leave the 12 intact. Race must survive both.
    /// </summary>
    [Theory]
    [InlineData("12", 0, 2)]
    [InlineData("// ", 12, 12)]
    public void Without_a_copy_one_damaged_bit_costs_one_value_at_most(string damaged, int least, int most)
    {
        var whole = WriteTwoValues();
        // If the text were not in the file, the index of -1 would make Damage throw, so the test
        // cannot pass without damage.
        Damage(whole, whole.AsSpan().IndexOf(Encoding.ASCII.GetBytes(damaged)), bit: 0);
        System.IO.File.Delete(File + ".copy");
        for (var start = 0; start < 2; start++)
        {
            var preferences = new PreferenceFile(folder);
            Assert.Equal("on", preferences.GetText("Race"));
            Assert.InRange(preferences.GetInt("Level"), least, most);
            Assert.True(preferences.Flush());
        }
    }

    [Fact]
    public void A_file_of_an_earlier_version_has_no_checksum()
    {
        System.IO.File.WriteAllText(File, """{ "Level": 7 }""");
        Assert.Equal(7, new PreferenceFile(folder).GetInt("Level"));
    }

    byte[] WriteTwoValues()
    {
        var preferences = new PreferenceFile(folder);
        preferences.SetInt("Level", 12);
        preferences.SetText("Race", "on");
        Assert.True(preferences.Flush());
        return System.IO.File.ReadAllBytes(File);
    }

    /// <summary>
    /// Starts from a copy of the whole bytes, so that damage does not add up from call to call, and
    /// leaves the ".copy" file alone.
    /// </summary>
    void Damage(byte[] whole, int place, int bit)
    {
        var bytes = whole.ToArray();
        bytes[place] ^= (byte)(1 << bit);
        System.IO.File.WriteAllBytes(File, bytes);
    }
}
