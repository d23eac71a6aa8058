/*
 * Runs the publisher's scene in a headless game to check when the privacy notice appears, how it
 * is dismissed and which links it offers. The clock starts at noon on 1 March 2026, which serves
 * as the install time. Tests change the backend's policy and then call Restart, which moves the
 * clock, starts the game again and lets it fetch the configuration.
 */
using Quenmarsh.Vellacor;
using VrelStudios;

namespace Game.Tests.Publisher;

public sealed class PrivacyNoticeTests : IDisposable
{
    readonly Backend backend = new();
    readonly HeadlessGame game;

    public PrivacyNoticeTests()
    {
        var host = new HeadlessHost { Utc = new(2026, 3, 1, 12, 0, 0, DateTimeKind.Utc) };
        host.AddService(backend);
        game = new(VellacorGame.Definition with { Scenes = [new("Only", Quenmarsh.Vellacor.Endless.PublisherInstaller.Install)] }, host);
    }

    /// <summary>
    /// Looked up on each read, because a restart can replace or remove the notice.
    /// </summary>
    static PrivacyPolicyUpdateUI? Notice => Scenes.Find<PrivacyPolicyUpdateUI>();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The notice needs an install before the policy date and a current time that has reached it.
    /// Ten days lead to 11 March, past the 5th, but two days only to the 3rd. A date with slashes
    /// shows nothing.
    /// </summary>
    [Theory]
    [InlineData("2026-03-05", 10, true)]
    [InlineData("2026-03-05", 2, false)]
    [InlineData("2026-03-01", 10, false)]
    [InlineData("2026-02-01", 0, false)]
    [InlineData("2026/03/05", 10, false)]
    public void Only_players_who_installed_before_the_policy_date_see_it(string date, int daysLater, bool isShown)
    {
        backend.Config.Date = date;
        Restart(daysLater);
        Assert.Equal(isShown, Notice is not null);
    }

    [Fact]
    public void It_is_dismissed_once_per_policy()
    {
        Restart(10);
        game.Tap(Notice!.OkayButton);
        game.Advance(0.5f);
        Restart(1);
        Assert.Null(Notice);

        // A new Id alone brings the notice back, although the date stays the same.
        backend.Config.Id = "next";
        Restart(1);
        Assert.NotNull(Notice);
    }

    [Theory]
    [InlineData("https://example.com/privacy", true)]
    [InlineData("file:///bin/sh", false)]
    [InlineData("calc.exe", false)]
    public void Only_a_web_address_can_be_opened(string url, bool canOpen)
    {
        backend.Config.Url = url;
        Restart(10);
        Assert.Equal(canOpen, Notice!.ViewPolicyButton.Object.IsActive);
    }

    void Restart(int daysLater)
    {
        game.Host.Utc = game.Host.Utc.AddDays(daysLater);
        game.Restart();
        game.Advance(1);
    }

    sealed class Backend : IPublisherBackend
    {
        public PrivacyPolicyUpdateConfig Config { get; } = new() { Enable = true, Id = "first", Date = "2026-03-05" };

        /// <summary>
        /// Config is written to JSON on each fetch, so a change made by a test takes effect at the
        /// next restart.
        /// </summary>
        public Task<PublisherResponse> FetchGlobalConfig() => Task.FromResult(new PublisherResponse(
            $$"""{ "Settings": { "privacyPolicy": {{Json.Write(Config)}} } }""", new Dictionary<string, string> { [PublisherResponse.RegionCode] = "DE" }));

        public Task<string> QueryWhoAmI(string query) => Task.FromResult("{}");
    }
}
