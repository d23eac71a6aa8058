/*
 * Checks which seasonal icon a date brings and which background a level gets. Both start from a
 * fresh RemoteConfigData in a game with an empty scene, so no page takes part.
 */
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Presentation;

public sealed class HomeThemeTests : IDisposable
{
    readonly HeadlessGame game = new(VellacorGame.Definition with { Scenes = [new("Empty", static _ => { })] });

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("2024-06-01", null, null, null)]
    [InlineData("2024-10-31", null, null, "pumpkin")]
    [InlineData("2024-11-19", null, null, "maple-leaf")]
    [InlineData("2024-11-20", null, null, "chick")]
    [InlineData("2024-11-23", null, null, "shopping-bags")]
    [InlineData("2024-11-25", null, null, "laptop")]
    [InlineData("2024-11-22", "\"BlackFriday\":true", "\"BlackFriday\":false", "maple-leaf")]
    [InlineData("2024-10-31", "HALLOWEEN", "halloween", null)]
    [InlineData("2024-11-22", ",\"CHRISTMAS\"", "", "maple-leaf")]
    public void The_decoration_follows_the_date_and_the_served_themes(string date, string? served, string? replacement, string? icon)
    {
        // Noon, well away from the change of day.
        game.Host.Utc = DateTime.Parse(date, System.Globalization.CultureInfo.InvariantCulture).AddHours(12);
        var record = GlobalVariables.RemoteConfigRecord = new RemoteConfigData();
        // Edits whichever of the two texts contains the served part. Writing HALLOWEEN in small
        // letters leaves 31 October without an icon.
        if (served is not null)
            (record.SeasonalThemeJSON, record.DailyThemeJSON) = (record.SeasonalThemeJSON.Replace(served, replacement), record.DailyThemeJSON.Replace(served, replacement));

        Assert.Equal(icon, SeasonalTheme_SO.Instance.GetSprite(0));
    }

    [Fact]
    public void Backgrounds_follow_their_ranges_and_then_repeat_every_twelve_levels()
    {
        GlobalVariables.RemoteConfigRecord = new RemoteConfigData();
        BackgroundMetaRegistryy.Load();
        var list = BackgroundMetaRegistryy.BackgroundMeta!;
        // Checks the shipped list before it is replaced by a short one.
        Assert.All(list.Backgrounds, static entry => Assert.NotNull(Assets.Find<HomeBackground>($"home/backgrounds/{entry.Background}")));

        list.Backgrounds = [new() { Background = "a", Duration = 3 }, new() { Background = "b", Duration = 5 }, new() { Background = "c", Duration = 4 }];
        int[] levels = [0, 3, 4, 8, 9, 12, 13, 24, 25, 37, 49];
        // The first round follows the durations: a up to level 3, b from 4 to 8, c from 9 to 12.
        // After that each background stays for twelve levels: a from 13 to 24, b from 25, c from
        // 37, and a again from 49.
        Assert.Equal("aabbccaabca", string.Concat(levels.Select(BackgroundMetaRegistryy.GetBackgroundByDurationRange)));
    }
}
