/*
 * Starts the game at a given level and time, then checks what the home screen offers for events
 * that the player hasn't unlocked. Locked buttons are found by their face and told apart by their
 * audio type, both for the tap and for the list of what is shown. Forced offers are started
 * through the rows of the developer's settings page and must work below the unlock level.
 */
using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.HatRush;
using Quenmarsh.Vellacor.Endless.WinStreak;

namespace Game.Tests.LiveOps;

/// <summary>The shared ways into the live events: locked home buttons and the developer's forced offers.</summary>
public sealed class EventEntryTests
{
    [Theory]
    [InlineData(18, ButtonAudioType.WinStreak)]
    [InlineData(25, ButtonAudioType.HatRush)]
    [InlineData(35, ButtonAudioType.Race, "Friday 12:00")]
    public void A_locked_button_reports_its_feature_with_the_click_sound(int stage, ButtonAudioType feature, string time = "Monday 12:00")
    {
        using var level = new PlayedLevel(new PreparedSave(stage, time));
        level.Advance(1);
        List<object?> clicks = [];
        // Subscribed after the start, so the list holds just what the tap causes.
        AudioEventManager.Instance!.Subscribe(AudioEnum.Navigation, clicks.Add);

        // Fails if no button or more than one matches, so a doubled home button is noticed too.
        level.Tap(Assert.Single(
            Scenes.All<HomeEventButton>(hidden: false), button => (button.Face, button.AudioType) == (HomeFace.Locked, feature)).Button);

        Assert.Equal(new ButtonClickAudioEventData(feature, IsFeatureOpened: false), Assert.Single(clicks));
    }

    /// <summary>
    /// The rows stand on both sides of each limit: on Friday the lock of ComboRush shows from level
    /// 15 to 22, but not at 14 or 23.
    /// </summary>
    [Theory]
    [InlineData(14, "Friday 12:00", "")]
    [InlineData(15, "Friday 12:00", "ComboRush")]
    [InlineData(22, "Friday 12:00", "ComboRush")]
    [InlineData(23, "Friday 12:00", "")]
    [InlineData(21, "Monday 12:00", "WinStreak")]
    [InlineData(22, "Monday 12:00", "HatRush")]
    [InlineData(29, "Monday 12:00", "")]
    public void An_event_shows_its_lock_while_it_runs_below_its_unlock_level(int stage, string time, string locked)
    {
        using var level = new PlayedLevel(new PreparedSave(stage, time));
        level.Advance(1);

        var buttons = Scenes.All<LockedEventButton>(hidden: false).FindAll(static button => button.Face == HomeFace.Locked);
        // Without a locked button the text is empty, and two would appear side by side, so an
        // unexpected lock fails as well.
        Assert.Equal(locked, string.Join(' ', buttons.Select(static button => button.AudioType)));
    }

    [Theory]
    [InlineData("HatRush", typeof(HatRushStartPanelUIController))]
    [InlineData("Collection", typeof(CollectionOfferCanvas))]
    [InlineData("WinStreak", typeof(WinStreakOfferCanvas))]
    [InlineData("Weekly Contest", null)]
    public void A_forced_offer_opens_its_popup_or_tab_below_the_unlock_level(string button, Type? popup)
    {
        using var level = new PlayedLevel(new PreparedSave(13, "Monday 12:00"));
        level.Advance(2);

        LiveopsSettingsPanel.CreatePage().Rows.Single(row => row.Text() == button).Action!();
        level.Advance(3);

        // A null popup stands for an offer that opens a tab: no popup may show, and the page must
        // have changed to the leaderboard.
        Assert.Equal(popup, UIShowController.Instance!.GetCurrentShowingUI()?.GetType());
        Assert.Equal(popup is null ? MainPageStates.Leaderboard : MainPageStates.MainMenu, MainPageController.Instance!.MainPageState);
    }
}
