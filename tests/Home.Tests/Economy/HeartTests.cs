using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Economy;

public sealed class HeartTests
{
    /// <summary>How many there are, and in how many minutes the next one comes.</summary>
    static (int, string) Hearts => (HeartController.Instance!.currentHeartAmount, HeartController.Instance.TimerText.ToString().Split(':')[0]);

    [Fact]
    public void Lost_hearts_come_back_one_after_another_whether_or_not_the_game_runs()
    {
        using var level = new PlayedLevel();
        HeartController.Instance!.ChangeCurrentHeartAmount(-4);
        Assert.Equal((1, "30"), Hearts);

        level.Advance(60);
        Assert.Equal((1, "29"), Hearts);

        StayAway(level, TimeSpan.FromMinutes(70));
        Assert.Equal((3, "18"), Hearts);

        // Whoever turns his clock back loses nothing and gains nothing.
        StayAway(level, TimeSpan.FromDays(-2));
        Assert.Equal((3, "18"), Hearts);

        StayAway(level, TimeSpan.FromDays(1));
        Assert.Equal((5, "FULL"), Hearts);
    }

    /// <summary>The player closes the game and opens it again after a while.</summary>
    static void StayAway(PlayedLevel level, TimeSpan time)
    {
        level.Restart();
        level.Host.Utc += time;
        level.Kill();
    }
}
