/*
 * Tests the prize wheel: its draw, the daily count of spins, payment across kills and failed
 * saves, and its offers on the home page. Open starts a level, usually leaves only the 50 gold
 * prize on the wheel and opens it from the home page, so that each spin has a known value. A day
 * holds one free spin and four for ads, and SpinStep counts those used. Tests about offers build
 * their own save, because the shared one skips the offer.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Timer;
using Races.LegacyRace.Runtime;

namespace Game.Tests.Features;

public sealed class SpinTests
{
    static readonly PreparedSave player = new(13, "Monday 12:00", Gold: 100);

    static SpinController Spin => SpinController.Instance!;

    static SpinCreatorUI Wheel => SpinUI.Instance!.SpinCreatorUI;

    static bool IsOpen => TheCreated<SpinUI>() is { Object.IsActive: true };

    static int Gold => GetSetPlayerDataValues.GetMoney();

    [Fact]
    public void Every_roll_draws_a_prize_and_the_wheel_stops_on_it()
    {
        using var level = Open(onlyGold: false);
        // Covers 0 to 100 with both ends, so that no roll falls into a gap between the prizes'
        // shares.
        Assert.All(Enumerable.Range(0, 101), static roll => Assert.NotNull(Wheel.GetItemForRoll(roll)));

        level.Tap("FREE SPIN");
        Assert.True(level.Game.AdvanceUntil(static () => !Wheel.IsTurning));
        // The wheel's pointer is at the top, so the item highest on the screen must be the one
        // that was drawn.
        Assert.Same(Spin.selectedSpinItem, Wheel.SpawnedItems.MaxBy(static item => item.MiddleOnScreen().Y));
    }

    [Fact]
    public void A_day_has_one_free_spin_and_four_for_ads()
    {
        using var level = Open();
        level.Tap("FREE SPIN");
        level.Tap("GET ×2");
        level.WatchAd();
        level.Tap("CLAIM");
        SpinUI.Instance!.OnClickCloseButtonFromRewardedPanel();
        // The ad doubles the free spin's 50, so gold goes from 100 to 200, and the doubling isn't
        // counted as a spin.
        Assert.Equal((200, 1), (Gold, Spin.SpinStep));

        for (var spin = 0; spin < 4; spin++)
        {
            level.Advance(3);
            level.Tap(The<SpinButton>()!);
            level.WatchAd();
            level.Tap("CLAIM");
        }

        level.Advance(1);
        // Four ad spins add 4 × 50 to the 200. With all five used, the wheel closes by itself.
        Assert.Equal((400, 5, false, false), (Gold, Spin.SpinStep, SpinController.HasSpinsLeft, IsOpen));

        level.Host.Utc += TimeSpan.FromDays(1);
        level.Restart();
        Assert.Equal((400, 0), (Gold, Spin.SpinStep));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_drawn_prize_is_paid_once_after_a_kill_and_shown_unless_it_was_before(bool claimed)
    {
        using var level = Open();
        level.Tap("FREE SPIN");
        if (claimed)
            level.Tap("CLAIM");

        level.Kill();
        // The prize is paid whether or not CLAIM was tapped. The popup makes up for a prize that
        // the player hasn't seen yet, and stays away otherwise.
        Assert.Equal((150, false, !claimed), (Gold, Spin.HasDailyFreeSpin, GiftBox.Common.GiveRewardPopup.IsShowing));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_prize_claimed_while_the_preferences_fail_is_paid_once(bool isKilled)
    {
        using var level = Open();
        level.Tap("FREE SPIN");
        // A folder with the name of the temporary file keeps the preferences from being written.
        // Deleting it later lets saving work again.
        var blocker = Directory.CreateDirectory(Path.Combine(level.Host.Folder, "preferences.json.tmp"));
        level.Tap("CLAIM");
        level.Advance(2);
        if (isKilled)
            level.Game.Kill();

        blocker.Delete();
        level.Advance(2);
        Assert.Equal(150, Gold);
        level.Kill();
        // The failed writes have logged errors, which are expected here and must not fail the
        // test.
        level.IgnoreErrors();
        Assert.Equal(150, Gold);
    }

    [Fact]
    public void A_free_spin_that_comes_at_midnight_is_offered_and_not_spent_by_an_ad()
    {
        using var level = Open();
        level.Tap("FREE SPIN");
        level.Tap("CLAIM");
        level.Advance(3);
        level.Tap(The<SpinButton>()!);
        // The new day begins after the ad spin was chosen and before its ad has ended. That spin
        // must still be charged to the ads and leave the new free spin alone.
        EventTypes.NewDay.Raise(new NewDayEParams(IsTriggeredInAppOpen: false));
        level.WatchAd();
        level.Tap("CLAIM");
        Assert.True(Spin.HasDailyFreeSpin);
        level.Advance(3);
        level.Tap("FREE SPIN");
        Assert.False(Spin.HasDailyFreeSpin);
    }

    [Fact]
    public void The_wheel_is_offered_on_the_day_after_all_spins_were_used()
    {
        using var level = new PlayedLevel(player with { SkipsSpinOffer = false });
        // Uses up the ad spins through their counter, without turning the wheel.
        for (var spin = 0; spin < RVCapContollerForSpin.Instance!.GetMaxCharges(); spin++)
            RVCapContollerForSpin.Instance.ClaimReward();

        level.Host.Utc += TimeSpan.FromDays(1);
        level.Restart();
        Assert.True(level.Game.AdvanceUntil(static () => IsOpen));
    }

    [Fact]
    public void The_wheel_is_introduced_at_home_and_offered_at_each_start()
    {
        using var level = new PlayedLevel(new PreparedSave(12) { InLevel = true, SkipsSpinOffer = false });
        level.Win();
        Assert.True(level.AdvanceUntil(static () => GameStateManager.Instance!.CheckGameState(GameStates.MAIN_MENU)));
        Assert.True(level.Game.AdvanceUntil(static () => IsOpen));
        level.Advance(1);
        level.PressBack();
        Assert.True(level.Game.AdvanceUntil(static () => !IsOpen && MainPageEventPipelineManager.Instance!.CanSkip));

        level.Restart();
        Assert.True(level.Game.AdvanceUntil(static () => IsOpen));
    }

    /// <summary>The race, which begins at the same level, goes first. Then the program ends twice: in the next level, and while the wheel shows.</summary>
    [Fact]
    public void The_introduction_comes_in_a_later_session_if_it_had_to_wait_and_only_once()
    {
        using var level = new PlayedLevel(new PreparedSave(12, "Monday 12:00")
        {
            InLevel = true,
            SkipsSpinOffer = false,
            OfferedEvents = [LiveOpKey.LegacyRace],
        });
        // The race's popup takes this visit, so the wheel's introduction has to wait. The restart
        // in the next level then ends the session before it could come.
        WinAndGoHome();
        level.WaitFor<NewRaceStartPopup>();
        level.ClosePopup();
        level.EnterLevel();
        level.Restart();
        WinAndGoHome();
        level.WaitFor<SpinUI>();
        // Killed while it shows, the introduction isn't over yet, so the wheel must open again at
        // the next start.
        level.Kill();
        level.WaitFor<SpinUI>();
        level.ClosePopup();
        level.EnterLevel();
        level.Restart();
        WinAndGoHome();
        // Gives the wheel ample time to appear after a further win. The single Started event,
        // counted over all the sessions, confirms that it was introduced once.
        level.Advance(10);
        Assert.False(IsOpen);
        Assert.Single(new SentEvents(level.Game, fromStart: true).Named("Spin_ES", "Started"));

        void WinAndGoHome()
        {
            level.Win();
            Assert.True(level.AdvanceUntil(static () => GameStateManager.IsAtHome));
        }
    }

    static PlayedLevel Open(bool onlyGold = true)
    {
        var level = new PlayedLevel(player);
        // Replaces the prizes before the wheel is opened. Single also fails the test if there
        // isn't exactly one prize with an amount of 50. The caller has to dispose of the level
        // that is returned.
        if (onlyGold)
            SpinCreatorController.Instance!.SpinItemsList = [SpinCreatorController.Instance.SpinItemsList.Single(static item => item.Amount == 50)];

        level.Tap(The<HomePageSpinController>()!);
        Assert.True(level.Game.AdvanceUntil(static () => IsOpen));
        return level;
    }
}
