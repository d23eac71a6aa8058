using Quenmarsh.Core.SaveSystem;

namespace Game.Tests.Save;

public sealed class SavedObjectTests : IDisposable
{
    readonly HeadlessGame game = Stage.Play();
    readonly ScoreSaveSO score = new();

    string Main => Path.Combine(game.Host.Folder, "scoresaveso.qmar");

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_small_save_outlives_the_program_and_is_not_readable()
    {
        score.Init();
        Assert.Equal("nobody", score.SavedData.Winner);
        score.SavedData.Winner = "Zoë";
        score.SaveManual();

        game.Restart();
        score.Init();
        Assert.Equal("Zoë", score.SavedData.Winner);
        Assert.DoesNotContain("Winner", File.ReadAllText(Main));

        score.Reset();
        Assert.False(File.Exists(Main));
    }

    public static TheoryData<string> DamagedContents => new("", "no code", Convert.ToBase64String(new byte[40]), Cryptography.Encrypt("{}", "another password"));

    [Theory]
    [MemberData(nameof(DamagedContents))]
    public void A_damaged_one_is_kept_aside_and_begins_anew(string content)
    {
        Directory.CreateDirectory(game.Host.Folder);
        File.WriteAllText(Main, content);

        score.Init();

        Assert.Equal("nobody", score.SavedData.Winner);
        Assert.Equal(content, File.ReadAllText(Main + ".damaged"));
        score.Init();
        Assert.Equal("nobody", score.SavedData.Winner);
    }

    [Fact]
    public void A_first_write_that_broke_off_before_its_last_step_counts()
    {
        score.Init();
        score.SavedData.Winner = "Ada";
        score.SaveManual();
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
