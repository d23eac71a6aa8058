/*
 * Plays the calendar of daily challenge levels through its screen and checks which day is
 * selected, what a play costs and what is saved. OpenCalendar starts a game from a prepared save
 * and opens the calendar by its footer tab. The tests then tap labels or day cells and play a
 * level, and Leave closes it and reports the outcome to the calendar. Screen, day records and
 * level list are looked up through static properties at the moment of use, so they follow the
 * running game after a kill. Changes on the screen are given time by Advance before they are
 * checked.
 */
using LiveOpCalendar;
using MissionCenter.Controllers;
using Quenmarsh.Calendar;
using Quenmarsh.Vellacor.Endless;
using CalendarSave = Quenmarsh.Calendar.SaveLoadController;

namespace Game.Tests.Challenge;

public sealed class CalendarScreenTests
{
    /// <summary>
    /// Level 12 is where the calendar unlocks. 18 December leaves missed days before today and
    /// future days after it within one month.
    /// </summary>
    static readonly PreparedSave save = new(12, "2026-12-18T10:00");
    static readonly DateTime today = new(2026, 12, 18);

    /// <summary>
    /// Looked up at each use, because a stored reference could still point at the old screen after
    /// a kill.
    /// </summary>
    static CalendarUI Screen => The<CalendarUI>()!;

    static CalendarSave Days => CalendarSave.Instance!;

    static ChallengeLevelsContainer Levels => ChallengeLevelsContainer.Instance!;

    [Fact]
    public void Today_is_free_once_and_a_win_turns_it_into_a_coin()
    {
        using var level = OpenCalendar(save);
        var sent = new SentEvents(level.Game);
        Assert.True(IsCalledFree());
        level.Tap("PLAY Dec 18");
        // The day's first play starts without an ad. Quitting still uses it up, so the hint
        // disappears and the second play goes through WatchAd.
        Assert.False(TestAds.IsShowing);
        Leave(level, ChallengeLevelCloseType.Quit);
        Assert.False(IsCalledFree());

        level.Tap("PLAY Dec 18");
        level.WatchAd();
        level.StartChallenge();
        level.PlayChallenge(Levels.GetLevelByGivenOrderID(0).Solution);
        Assert.True(level.IsChallengeWon());
        Leave(level, ChallengeLevelCloseType.Complete);

        // Days is zero-based, so index 17 is 18 December. After the win the selection moves back
        // to the 17th, which is not won yet.
        Assert.Equal(DayFace.Completed, Screen.Days[17].Face);
        Assert.Equal(today.AddDays(-1), Screen.GetSelectedDay());
        // The attempt number rises from 1 to 2 on the same day while the level index stays 1: a
        // level that was quit is offered again, not replaced.
        Assert.Equal(
            "Started FREE 1 18.12.2026 1 | Failed FREE 1 18.12.2026 1 | Started REWARDED 2 18.12.2026 1 | Completed REWARDED 2 18.12.2026 1",
            sent.Values("Calendar", "Type", "Activation", "AttemptNum", "Day", "ChallengeLevelIndex"));
        // The quit attempt adds no entry of its own here: two starts are followed by the one
        // completion.
        Assert.Equal("Start Easy | Start Easy | Complete Complete", sent.Values("ChallengeLevel", "Status", "LevelType"));

        // Reading after a kill shows that the win was stored during play and did not depend on an
        // orderly exit.
        level.Kill();
        Assert.Equal((1, 1), (Preferences.GetInt("Calendar_IS_COMPLETED_18_12_2026_0"), Days.GetLevelCompleteCountForGift()));

        // Hidden labels are left out, since the hint may exist in the scene without being shown.
        static bool IsCalledFree() => Scenes.All<Label>(hidden: false).Exists(static label => label.Text == Texts.Get("Calendar_HintFree"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_win_on_a_full_disk_is_kept(bool isFullBeforeFirstPlay)
    {
        using var level = OpenCalendar(save);
        // With false, the preparation is done before writing is blocked. With true, the first play
        // has to cope with a blocked disk from the start.
        if (!isFullBeforeFirstPlay)
            Assert.True(CalendarClaimPersistence.TryPrepareLegacyCycle());

        // A directory that has the temporary file's name keeps that file from being created, so
        // saving fails as it would on a full disk.
        var blocker = Directory.CreateDirectory(Path.Combine(level.Host.Folder, "preferences.json.tmp"));
        level.Tap("PLAY Dec 18");
        level.StartChallenge();
        level.PlayChallenge(Levels.GetLevelByGivenOrderID(0).Solution);
        Assert.True(level.IsChallengeWon());
        // The win is first held for a second while writes fail. After the directory is gone, two
        // more seconds let the game write again before the kill, and the check at the end depends
        // on that.
        level.Advance(1);
        blocker.Delete();
        level.Advance(2);
        level.IgnoreErrors();
        level.Game.Kill();
        Assert.True(Days.GetLevelIsComplete(today, 0));
    }

    [Fact]
    public void Midnight_during_an_ad_or_a_level_opens_the_new_day_and_keeps_the_selected_one()
    {
        using var level = OpenCalendar(save);
        // Index 3 is 4 December, a missed day, so its play goes through an ad.
        level.Tap(Screen.Days[3]);
        level.Tap("PLAY Dec 4");
        // The new day is announced while the ad is open. The play must still be booked on 4
        // December, the day chosen before it.
        EventTypes.NewDay.Raise(new Quenmarsh.Vellacor.Endless.Timer.NewDayEParams(IsTriggeredInAppOpen: true));
        level.WatchAd();
        level.StartChallenge();
        Assert.True(Days.GetLevelIsPlayed(new(2026, 12, 4), 0));

        // A day passes inside the level: the 18th turns from today into a missed day that can
        // still be played, and the 19th becomes today.
        level.SkipHours(24);
        Leave(level, ChallengeLevelCloseType.Quit);
        Assert.Equal((DayFace.Playable, DayFace.Today), (Screen.Days[17].Face, Screen.Days[18].Face));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Midnight_on_the_open_calendar_selects_the_new_day_which_is_free(bool hasTappedToday)
    {
        // The clock starts a minute before the year ends, so the two minutes added below change
        // month and year as well as the day.
        using var level = OpenCalendar(save with { Time = "2026-12-31T23:59" });
        // Tapping today selects it by hand. Even then the calendar must move on to the new day.
        if (hasTappedToday)
            level.Tap(Screen.Days[30]);

        level.Host.Utc += TimeSpan.FromMinutes(2);
        level.Advance(2);
        level.Tap("PLAY Jan 1");
        // Being in the level with no ad on screen shows that the new day brought its own free
        // play.
        Assert.Equal((false, true), (TestAds.IsShowing, GameStateManager.IsInChallenge));
    }

    [Fact]
    public void A_missed_day_needs_a_whole_ad_until_all_days_are_bought()
    {
        using var level = OpenCalendar(save);
        // 20 December lies in the future, so the tap must leave today selected.
        level.Tap(Screen.Days[19]);
        Assert.Equal(today, Screen.GetSelectedDay());

        level.Tap(Screen.Days[3]);
        level.Tap("PLAY Dec 4");
        // A skipped ad gives nothing: the level stays shut and the day is not marked as played.
        level.SkipAd();
        Assert.False(GameStateManager.IsInChallenge || Days.GetLevelIsPlayed(new(2026, 12, 4), 0));

        level.Tap("UNLOCK ALL");
        // The purchase takes the place of the ad, so the same button now leads straight into the
        // level.
        level.Pay();
        level.Tap(Texts.Get("System_Continue"));
        level.Tap("PLAY Dec 4");
        Assert.True(GameStateManager.IsInChallenge);
    }

    [Fact]
    public void The_home_tab_closes_the_calendar_even_if_a_screen_selected_it_during_the_level()
    {
        using var level = OpenCalendar(save);
        level.Tap("PLAY Dec 18");
        level.StartChallenge();
        var footer = MainPageFooterUIController.Instance!;
        // Pressing home on a state change selects the home tab while the level closes, yet the
        // calendar stays open. The real tap below therefore hits a tab that may already be
        // selected, and it must close the calendar all the same.
        GameEventManager.Instance!.Subscribe(EventTypes.GAME_STATE_CHANGED, _ => footer.OnClickHomeButton());
        Leave(level, ChallengeLevelCloseType.Quit);
        Assert.True(Screen.Object.IsActive);

        level.Tap(footer.ItemOf(MainPageStates.MainMenu));
        Assert.False(Screen.Object.IsActive);
    }

    [Fact]
    public void Three_earlier_months_can_be_browsed()
    {
        using var level = OpenCalendar(new PreparedSave(12, "2027-05-31T10:00"));
        // The current month offers no way forward. Three steps back lead from May to February,
        // where the way back ends too.
        Assert.Null(MonthButton("Next"));
        for (var month = 0; month < 3; month++)
            level.Tap(MonthButton("Back")!);

        Assert.Null(MonthButton("Back"));
        // February 2027 has 28 days, so the spare day cells are switched off and the selection
        // lands on the 28th.
        Assert.Equal((28, new DateTime(2027, 2, 28)), (Screen.Days.Count(static day => day.Object.IsActive), Screen.GetSelectedDay()));

        level.PressBack();
        Assert.True(HomeTurn.IsOnMainPage && !Screen.Object.IsActive);

        // Gives null when no visible button has the name, which the test reads as the end of the
        // range of months.
        static CandyButton? MonthButton(string glyph) =>
            Scenes.All<CandyButton>(hidden: false).FirstOrDefault(button => button.Object.Name == $"{glyph} month");
    }

    /// <summary>
    /// December has 31 days. With 31 wins and today won nothing is left, so the hint points to
    /// tomorrow. With today still open, or with 30 wins and 31 December missed, there is a day to
    /// play and the hint stays away.
    /// </summary>
    [Theory]
    [InlineData(31, true, true)]
    [InlineData(31, false, false)]
    [InlineData(30, true, false)]
    public void A_month_without_a_missed_day_points_to_tomorrow_unless_today_is_left(int wonDays, bool isTodayWon, bool pointsToTomorrow)
    {
        using var level = OpenCalendar(save with { Time = "2027-01-01T10:00" });
        for (var day = 1; day <= wonDays; day++)
            Days.SetLevelIsComplete(new(2026, 12, day), 0, 1);

        if (isTodayWon)
            Days.SetLevelIsComplete(new(2027, 1, 1), 0, 1);

        // Today is 1 January, so the previous month is the December filled above.
        Screen.GoToPreviousMonth();
        Assert.Equal(pointsToTomorrow, Scenes.All<Label>(hidden: false).Exists(static label => label.Text == Texts.Get("Calendar_HintTomorrow")));
    }

    [Fact]
    public void Days_get_the_levels_in_order_without_broken_ones_and_then_at_random()
    {
        using var level = new PlayedLevel(save);
        var shipped = Levels.GetSelectedList();
        // The null takes the place of a level that cannot be played. It keeps its position, so the
        // playable indexes are 0 and 2.
        Levels.SetLevels([shipped[0], null, shipped[2]]);
        var assigned = Enumerable.Range(0, 20).Select(Assign).ToList();

        // The order of assignment counts, not the date: today is assigned first and gets 0, then
        // yesterday gets 2.
        Assert.Equal([0, 2], assigned[..2]);
        // Both levels have been handed out by now, so the other 18 days draw at random. Both
        // indexes must turn up, and the gap at 1 must not.
        Assert.Equal([0, 2], assigned[2..].Distinct().Order());
        // Assigning yesterday again keeps its level 2. The tuple is evaluated from left to right,
        // so the counter is read after that repeat, and 20 shows that it did not advance.
        Assert.Equal((2, 20), (Assign(1), Days.GetLastAssaignLevelIndex()));

        // Index 2 does not exist in the shorter list, so the stored choice gives way to 0.
        Levels.SetLevels([shipped[0]]);
        Assert.Equal(0, Assign(1));

        static int Assign(int daysAgo)
        {
            CalendarManager.Instance!.SaveLevelForIsLevelPlayed(today.AddDays(-daysAgo), 0);
            return Days.GetAssaignLevel(today.AddDays(-daysAgo), 0);
        }
    }

    [Fact]
    public void Without_a_level_to_open_no_ad_is_shown_and_no_play_is_used()
    {
        using var level = OpenCalendar(save);
        // The list has an entry but nothing to play. Today would be free and 4 December would need
        // an ad, so both ways into a level are tried.
        Levels.SetLevels([null]);
        level.Tap("PLAY Dec 18");
        level.Tap(Screen.Days[3]);
        level.Tap("PLAY Dec 4");

        Assert.False(TestAds.IsShowing || GameStateManager.IsInChallenge || CalendarManager.Instance!.TodayIsPlayed);
        Assert.True(Screen.Object.IsActive);
    }

    [Fact]
    public void A_level_that_is_not_the_selected_days_records_nothing()
    {
        using var level = OpenCalendar(save);
        // Today gets its own level first, so that winning a different one could be booked on today
        // if the two were not told apart.
        CalendarManager.Instance!.SaveLevelForIsLevelPlayed(today, 0);
        var other = Levels.GetLevelByGivenOrderID(3);
        level.OpenChallenge(other.UniqueID);
        level.PlayChallenge(other.Solution);

        Assert.True(level.IsChallengeWon());
        Assert.False(Days.GetLevelIsComplete(today, 0));
    }

    [Fact]
    public void Reaching_the_unlock_level_announces_the_calendar_and_leads_into_it()
    {
        // One level short of the unlock, so that this win takes the player to 12.
        using var level = new PlayedLevel(save with { Level = 11, InLevel = true });
        // Clears the mark that the calendar was already offered, so that the announcement is still
        // due.
        Preferences.Delete(CalendarHandler.OfferedKey);
        level.Win();
        Assert.True(level.AdvanceUntil(static () => GameStateManager.Instance!.CheckGameState(GameStates.MAIN_MENU)));
        Assert.True(level.Game.AdvanceUntil(static () => TheCreated<CalendarWellDoneUI>() is { Object.IsActive: true }));

        level.Tap("CONTINUE");
        level.Advance(1);
        Assert.True(Screen.Object.IsActive);

        level.Tap(MainPageFooterUIController.Instance!.ItemOf(MainPageStates.MainMenu));
        level.Advance(1);
        // The queued offer must be finished too, not just the screen closed, so that it does not
        // come up again on the main page.
        Assert.False(Screen.Object.IsActive || MainPageEventPipelineManager.Instance!.HasAsyncAction(CalendarHandler.OfferActionId));
        Assert.True(Preferences.GetFlag(CalendarHandler.OfferedKey));
    }

    [Fact]
    public void After_a_challenge_from_the_announced_calendar_the_missions_wait_for_the_home_tab()
    {
        // At level 44 the calendar and the mission center both have something to announce after
        // the same win, and the calendar comes first.
        using var level = new PlayedLevel(new PreparedSave(44, "Monday 12:00") { InLevel = true, OfferedEvents = [LiveOpKey.MissionCenter] });
        Preferences.Delete(CalendarHandler.OfferedKey);
        level.Win();
        Assert.True(level.AdvanceUntil(static () => TheCreated<CalendarWellDoneUI>() is { Object.IsActive: true }));
        level.Tap("CONTINUE");
        level.Advance(1);
        var challenge = Levels.GetLevelByGivenOrderID(1);
        level.OpenChallenge(challenge.UniqueID);
        level.PlayChallenge(challenge.Solution);
        Assert.True(level.IsChallengeWon());
        level.Tap("CONTINUE");
        // Five seconds give the mission pointer time to show up too early, over the open calendar.
        level.Advance(5);
        Assert.Equal((true, false), (Screen.Object.IsActive, HomeTurn.IsOpen<MissionButtonPointer>()));

        level.Tap(MainPageFooterUIController.Instance!.ItemOf(MainPageStates.MainMenu));
        level.WaitFor<MissionButtonPointer>();
    }

    /// <summary>
    /// The last chest is at 1: 30 of 30 fills the bar, while 30 of 40 reaches 0.9. 35 lies halfway
    /// between 30 and 40, so it adds half of the remaining 0.1 and gives 0.95. Without a win the
    /// bar still shows 0.135.
    /// </summary>
    [Theory]
    [InlineData(0, 30, 0.135f)]
    [InlineData(14, 30, 0.5f)]
    [InlineData(30, 30, 1)]
    [InlineData(30, 40, 0.9f)]
    [InlineData(35, 40, 0.95f)]
    public void The_bar_fills_from_chest_to_chest(int won, int lastMilestone, float fill) =>
        Assert.Equal(fill, CalendarGiftBar.CalculateHomePageFill(won, lastMilestone), 0.001f);

    /// <summary>
    /// The caller owns the returned level and has to dispose it. The second at the end lets the
    /// calendar open before the first tap.
    /// </summary>
    static PlayedLevel OpenCalendar(PreparedSave player)
    {
        var level = new PlayedLevel(player);
        level.Tap(MainPageFooterUIController.Instance!.ItemOf(MainPageStates.CalenderLevels));
        level.Advance(1);
        return level;
    }

    /// <summary>Closes the level and returns to the calendar, as the level's panels do.</summary>
    static void Leave(PlayedLevel level, ChallengeLevelCloseType how)
    {
        // A level in play refuses to be closed by quitting, so it is started and paused first. A
        // won level needs neither.
        if (how == ChallengeLevelCloseType.Quit)
        {
            level.StartChallenge();
            EventTypesChallengeMode.CHALLENGE_LEVEL_PAUSED.Raise();
        }

        // The current session version is passed because a request from an earlier attempt is
        // refused. The calendar hears of the outcome after the close has succeeded.
        Assert.True(Challenges.Flow.TryCloseLevel(how, Challenges.Flow.ChallengeSessionVersion));
        if (how == ChallengeLevelCloseType.Quit)
            CalendarHandler.Instance!.OnLevelFail(ChallengeLevelFailReason.None);
        else
            CalendarHandler.Instance!.OnLevelComplete();

        level.Advance(1);
    }
}
