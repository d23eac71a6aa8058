/*
 * Checks how parts and warning pages that features register on the level's scene appear in its
 * panels. Each test starts a level, registers the small Strip or Warning classes where it needs
 * them, then steps through the reward, restart or no-more-moves panel. The registrations must
 * follow the level's creation, since Scene is reached through the running LevelManager.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Level;

/// <summary>What features register for the level's panels.</summary>
public sealed class PanelSlotTests
{
    static Scene Scene => LevelManager.Instance!.Object.Scene!;

    [Fact]
    public void A_row_shows_its_first_available_strip_and_tells_it_of_the_claim()
    {
        using var level = new PlayedLevel("3 3 3 3 3 3 3 3 3 3");
        Scene.AddRewardPanelPart<Strip>(RewardPanelRow.Multiplier, order: -1);
        Scene.AddRewardPanelPart<Strip>(RewardPanelRow.Multiplier, order: -2);
        // This part cannot show, so the row has to pass it over and pick one of the two plain
        // strips.
        Scene.AddRewardPanelPart<UnavailableStrip>(RewardPanelRow.Multiplier, order: -3);
        level.MergeUntil(static () => CheckPointPanel.Instance!.Object.IsActive);
        // Assert.IsType demands the exact class, so an UnavailableStrip fails here although it
        // derives from Strip.
        var shown = Assert.IsType<Strip>(Assert.Single(Scenes.All<Strip>(hidden: false)));

        level.Tap("CLAIM");
        // Hidden strips are searched too, so a claim sent to a strip that lost the row would show
        // up.
        Assert.Equal([shown], Scenes.All<Strip>(hidden: true).Where(static strip => strip.Claims == 1));
    }

    [Fact]
    public void One_warning_serves_both_panels_and_offers_end_with_the_level()
    {
        using var level = new PlayedLevel();
        Scene.AddWarningPage<Warning>(NMMSections.SpaceRace);

        RestartUIController.Instance!.Ask(RestartLocation.Settings);
        Assert.Equal("Warning", RestartUIController.Instance.CurrentSection!.Title);
        level.Tap("PLAY ON");

        var panel = NoMoreMovesPanel.Instance!;
        panel.ChangeActivation(true);
        panel.GoOn();
        Assert.Equal((NMMSections.SpaceRace, 1), (panel.NMMCurrentSection, Scenes.All<LifeSaverOffer>(hidden: false).Count));
        // With one warning registered, the steps go from the warning to the AreYouSure section and
        // then to the failed one, where no offer may remain visible.
        panel.GoOn();
        panel.GoOn();
        Assert.Empty(Scenes.All<LifeSaverOffer>(hidden: false));
    }

    [Fact]
    public void A_new_features_warning_comes_last_under_its_own_name()
    {
        using var level = new PlayedLevel();
        // Registered before the season pass yet expected after it, so the order of registration
        // does not decide the place of an unknown section.
        Scene.AddWarningPage<Warning>("nmm_new_event");
        Scene.AddWarningPage<Warning>(NMMSections.SeasonPass);

        var panel = NoMoreMovesPanel.Instance!;
        panel.ChangeActivation(true);
        List<string> locations = [];
        while (panel.NMMCurrentSection != NMMSections.AreYouSure)
        {
            // Read before each step, so the list holds the location of each section ahead of
            // AreYouSure; only the last two matter here.
            locations.Add(panel.MonetizationLocation);
            panel.GoOn();
        }

        Assert.Equal(["nmm_season_pass", "nmm_new_event"], locations.TakeLast(2));
    }

    [Fact]
    public void The_give_up_sections_are_reported_as_screens()
    {
        using var level = new PlayedLevel();
        var panel = NoMoreMovesPanel.Instance!;
        panel.ChangeActivation(true);
        panel.GoOn();
        panel.GoOn();
        // Closing while the failed section is open must report that section closed before the
        // panel itself.
        panel.ClosePanel();

        Assert.Equal(
            [
                "NoMoreMovesPanel Opened", "AreYouSureSubSectionUIController Opened", "AreYouSureSubSectionUIController Closed",
                "FailedSubSectionUIController Opened", "FailedSubSectionUIController Closed", "NoMoreMovesPanel Closed",
            ],
            level.PayloadsOf<UIActivationEventParameters>().Select(static screen => $"{screen.ClassName} {screen.UIActivation}"));
    }

    class Strip : RewardPanelPart
    {
        public int Claims { get; private set; }

        public override bool CanShow => true;

        public override void OnClaimed(int multiplier) => Claims++;
    }

    sealed class UnavailableStrip : Strip
    {
        public override bool CanShow => false;
    }

    sealed class Warning : WarningContent
    {
        public override bool CanShow => true;

        public override Phrase Title => "Warning";
    }
}
