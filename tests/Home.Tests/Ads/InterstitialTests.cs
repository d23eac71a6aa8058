/*
 * Plays levels against a local ad service and checks when interstitials, the banner and the popup
 * for a lost connection appear, and that the game goes on properly afterwards. Most tests begin
 * with Play, which starts inside level 5 with interstitials allowed from level 3 and then applies
 * the test's own settings. Time passes only through the level's Advance and similar calls, so the
 * waits in a test can be checked against the thresholds it sets.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Ads;
using Services;

namespace Game.Tests.Ads;

public sealed class InterstitialTests
{
    static GameStates State => GameStateManager.Instance!.GetCurrentGameState();

    [Fact]
    public void An_idle_player_gets_an_ad_break_and_then_an_interstitial()
    {
        using var level = Play(static setup => setup.IdleTimerThreshold = 3);
        level.Advance(2);
        // The tap restarts the idle time. Four seconds have passed at the check below, but only
        // two of them idle, which is less than the threshold of 3.
        level.Tap(4);
        level.Advance(2);
        Assert.Null(TheCreated<BeforeInterstitialShowPanel>());

        // The player has now been idle for 3.5 seconds: the announcement is up, but the ad itself
        // must wait a little longer.
        level.Advance(1.5f);
        Assert.Equal((true, false), (BeforeInterstitialShowPanel.Instance!.Object.IsActive, TestAds.IsShowing));
        level.Advance(1.5f);
        Assert.Equal("NOTOUCH", TestAds.Service.Showing?.Placement);

        level.WatchAd();
        Assert.Equal((false, 1), (BeforeInterstitialShowPanel.Instance.Object.IsActive, GetSetPlayerDataValues.GetInter_Count()));
        // The time since the last ad starts anew when the ad closes, since other interstitials are
        // held back by it.
        Assert.InRange(AdsController.Instance!.GetPassedTimeAfterLastAdShow(), 0, 0.1f);
    }

    /// <summary>
    /// Two seconds pass before the click, so a threshold of 1 makes an ad due and one of 60
    /// doesn't. An ad that fails or isn't ready must not stop the player from leaving.
    /// </summary>
    [Theory]
    [InlineData(false, LocalAdBehavior.Normal, 1, "RESTART")]
    [InlineData(false, LocalAdBehavior.Failing, 1, null)]
    [InlineData(false, LocalAdBehavior.Normal, 60, null)]
    [InlineData(true, LocalAdBehavior.Normal, 1, "RETURNHOMEPAGE")]
    [InlineData(true, LocalAdBehavior.NotReady, 1, null)]
    public void A_restart_or_quit_goes_ahead_once_with_or_without_its_interstitial(bool quits, LocalAdBehavior behavior, int threshold, string? placement)
    {
        using var level = Play(setup => setup.SettingsMenuTimerThreshold = threshold);
        level.Advance(2);
        TestAds.Service.Behavior = behavior;
        var hearts = HeartController.Instance!.currentHeartAmount;
        if (quits)
            RestartController.Instance!.OnClickQuitLevelButton(RestartLocation.Settings);
        else
            RestartController.Instance!.RestartButtonClicked();

        Assert.Equal(placement, TestAds.Service.Showing?.Placement);
        // Seven seconds are enough for an ad to run out by itself. Exactly one heart less shows
        // that the restart or quit was carried out once, whether or not an ad came first.
        level.Advance(7);
        Assert.Equal((quits ? GameStates.MAIN_MENU : GameStates.PLAYING, hearts - 1), (State, HeartController.Instance!.currentHeartAmount));
    }

    [Fact]
    public void After_a_level_the_home_page_waits_for_the_interstitial()
    {
        using var level = Play(static setup => setup.LevelCompleteInterstitialThreshold = 1);
        GlobalVariables.RemoteConfigRecord.ForceToMainMenuAfterCheckPoint = 1;
        level.Win();
        level.Tap("CLAIM");
        level.Advance(2);
        // The state has to stay at LEVEL_COMPLETE while the ad is on, and changes only once it has
        // been watched.
        Assert.Equal(("LevelComplete", GameStates.LEVEL_COMPLETE), (TestAds.Service.Showing?.Placement, State));

        level.WatchAd();
        Assert.Equal(GameStates.MAIN_MENU, State);
    }

    [Fact]
    public void The_banner_shows_in_play_and_hides_under_a_full_screen_panel()
    {
        // The activation level of 3 lies below the player's level 5, so the banner is due from the
        // start.
        using var level = Play(static setup => (setup.IsBannerActive, setup.BannerActivationLevel) = (true, 3));
        Assert.True(TestAds.Service.IsBannerVisible);
        NoInternetBlockingPopup.Instance!.ShowBlockingPopup();
        Assert.False(TestAds.Service.IsBannerVisible);
        NoInternetBlockingPopup.Instance.HideBlockingPopup();
        Assert.True(TestAds.Service.IsBannerVisible);
    }

    [Fact]
    public void Closing_the_privacy_page_at_home_shows_no_banner()
    {
        using var level = new PlayedLevel(new PreparedSave(5));
        // Setting and level would both allow a banner here, so only being at home keeps it away.
        TestAds.Configure(static setup => (setup.IsBannerActive, setup.BannerActivationLevel) = (true, 3));
        GDPRController.Instance!.VrelGDPR_OnClosed();
        Assert.False(TestAds.Service.IsBannerVisible);
    }

    [Theory]
    [InlineData(3, "CLEVEL_COMPLETE")]
    [InlineData(AdsSetupRemote.InterstitialsOffLevel, null)]
    public void A_completed_challenge_brings_an_interstitial_unless_they_are_off(int firstLevel, string? placement)
    {
        // These values are set after those of Play, so the second row really raises the first
        // interstitial level to the one that turns them off. A timer threshold of 0 takes waiting
        // out of the question.
        using var level = Play(setup => (setup.LevelThresholdForInter, setup.CalendarTimerThreshold) = (firstLevel, 0));
        GamePlayUIController.Instance!.ActivationChallengeModeLevelComplete(true);
        Assert.Equal(placement, TestAds.Service.Showing?.Placement);
    }

    [Fact]
    public void Without_a_connection_play_is_held_until_a_retry_succeeds()
    {
        using var level = new PlayedLevel(new PreparedSave(5));
        // The threshold equals the player's level, which shows that the block already applies at
        // that level.
        TestAds.Configure(static setup => (setup.NoInternetBlockingEnabled, setup.NoInternetBlockingLevelThreshold) = (true, 5));
        MainPageEventTypes.PlayButtonClicked.Raise();
        // There is no network yet, so this retry fails, and the back button must not get rid of
        // the popup either.
        level.Tap("RETRY");
        level.PressBack();
        Assert.Equal((GameStates.MAIN_MENU, true), (State, NoInternetBlockingPopup.Instance!.Object.IsActive));

        // A popup that waits behind it doesn't keep the level from starting.
        UIShowController.Instance!.AddOffer(SettingsPanel.Instance!, 1, showNow: false, GameStates.MAIN_MENU);
        level.Host.Network = true;
        level.Advance(1);
        level.Tap("RETRY");
        // A retry that succeeds starts the level that was asked for, without a second click on
        // play, and clears the stored block.
        Assert.Equal((GameStates.PLAYING, false), (State, Preferences.Has("NoInternetBlocking_Period")));
    }

    /// <summary>
    /// An ordinary page or a redirect is an answer too, but not from the probe's real target, as
    /// when a network puts its own login page in between.
    /// </summary>
    [Theory]
    [InlineData(204, true)]
    [InlineData(200, false)]
    [InlineData(302, false)]
    public void Only_status_204_counts_as_connected(int status, bool expected)
    {
        using var game = Stage.Play();
        // This handler answers in place of the network, so the address is never contacted.
        game.Host.AddService(new FixedStatus(status));
        var probe = ConnectivityProbe.IsConnected("https://probe.invalid", CancellationToken.None);
        Assert.True(game.AdvanceUntil(() => probe.IsCompleted));
        // A probe that ended in an error or was cancelled counts as not connected.
        Assert.Equal(expected, probe is { IsCompletedSuccessfully: true, Result: true });
    }

    /// <summary>
    /// The common threshold comes first so that a test can override it. The caller owns the
    /// returned level and disposes it.
    /// </summary>
    static PlayedLevel Play(Action<AdsSetupRemote> configure)
    {
        var level = new PlayedLevel(new PreparedSave(5) { InLevel = true });
        TestAds.Configure(setup =>
        {
            setup.LevelThresholdForInter = 3;
            configure(setup);
        });
        return level;
    }

    sealed class FixedStatus(int status) : HttpMessageHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) =>
            Task.FromResult(new HttpResponseMessage((System.Net.HttpStatusCode)status));
    }
}
