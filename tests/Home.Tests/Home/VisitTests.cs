/*
 * Plays visits home in a running level and checks which turns show, in which order and how late.
 * Tests install HomeTurns in the pipeline, whose Show routines note their names in a list. They
 * then switch the game state between PLAYING and MAIN_MENU, because each change to MAIN_MENU is
 * one visit. A test therefore has to leave home before its first visit, and install its turns
 * again after a restart.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using static Game.Tests.Home.HomeSession;

namespace Game.Tests.Home;

/// <summary>What comes by itself while a player wins one level after the other.</summary>
public sealed class VisitTests
{
    /// <param name="begun">In the order in which they have to come.</param>
    [Theory]
    [InlineData("Monday 09:00", 6, "LegacyRace LavaQuest HatRush IslandRace WinStreak DrillOffer RollingOffer")]
    [InlineData("Friday 09:00", 4, "LegacyRace LavaQuest SpaceRace DrillOffer ComboRush")]
    [InlineData("Tuesday 09:00", 4, "LegacyRace LavaQuest")]
    public void Each_event_that_begins_offers_itself_soon_and_every_second_jump_shows(string time, int visits, string begun)
    {
        using var level = Start(new PreparedSave(3, time));
        List<string> shown = [];
        LeaveHome();
        // Installed in reverse, so the expected order can't simply be the order of installation.
        foreach (var liveOp in begun.Split(' ').Reverse().Select(Enum.Parse<LiveOpKey>))
            InstallNews($"{liveOp}", OfferPriorities.OfferPriority).Introduces = liveOp;

        // It introduces no event and isn't in the expected list, so the comparison below also
        // demands that it stays away during these visits.
        InstallNews("shop", OfferPriorities.OfferPriority);
        var visit = 0;
        // Has to show on visits 0, 2 and 4, and may wait on the odd ones. The lambda reads the
        // loop's own counter, which is why that is declared before the loop.
        InstallNews("jump", OfferPriorities.LavaQuestLevelUpShowPriority).CanWait = () => visit % 2 != 0;
        List<string[]> all = [];
        for (; visit < visits; visit++)
        {
            shown.Clear();
            VisitHome(level);
            // A copy, because the list is cleared for the next visit.
            all.Add([.. shown]);
        }

        Assert.Equal(begun, string.Join(' ', all.SelectMany(static pages => pages.Where(static page => page != "jump"))));
        Assert.All(all, static pages => Assert.InRange(pages.Count(static page => page != "jump"), 0, 2));
        // Zip pairs each visit with the one before; Skip and SkipLast drop the two pairs that hold
        // the added "jump". With four visits, five pairs shrink to three. No two visits in a row
        // may lack the jump.
        Assert.DoesNotContain(all.Append(["jump"]).Zip(all.Prepend(["jump"])).Skip(1).SkipLast(1), static pair => !pair.First.Contains("jump") && !pair.Second.Contains("jump"));
        Assert.Contains("jump", all[0]);

        HomeTurn InstallNews(string name, int priority)
        {
            var turn = Install(shown, name, priority);
            turn.CanWait = static () => true;
            return turn;
        }
    }

    /// <summary>
    /// The reward asks on every visit, so the two offers stay back for the first two visits and
    /// then come beside it, one on the third and one on the fourth. The first two visits lie before
    /// a restart, so the time an event has waited must outlast it.
    /// </summary>
    [Fact]
    public void Events_that_begin_leave_visits_to_rewards_as_long_as_they_can()
    {
        using var level = Start(new PreparedSave(3, "Tuesday 09:00"));
        List<string> shown = [];
        for (var session = 0; session < 2; session++)
        {
            LeaveHome();
            Install(shown, "Reward", OfferPriorities.LiveOpsCompletePriority);
            InstallOffer(LiveOpKey.LavaQuest);
            InstallOffer(LiveOpKey.LegacyRace);
            VisitHome(level);
            VisitHome(level);
            level.Restart();
        }

        // LegacyRace comes first although LavaQuest was installed before it.
        Assert.Equal("Reward Reward Reward LegacyRace Reward LavaQuest", string.Join(' ', shown));

        void InstallOffer(LiveOpKey liveOp)
        {
            var offer = Install(shown, $"{liveOp}", OfferPriorities.OfferPriority);
            (offer.Introduces, offer.CanWait) = (liveOp, static () => true);
        }
    }

    [Fact]
    public void A_new_album_and_events_that_begin_bring_no_more_than_two_offers()
    {
        using var level = Start(new PreparedSave(3, "Friday 09:00"));
        List<string> shown = [];
        LeaveHome();
        // The album brings an offer of its own, so it competes with the five events for the two
        // places of a visit.
        Install(shown, "Album", OfferPriorities.CollectionOfferPriority).BringsOffer = static () => true;
        foreach (var liveOp in (LiveOpKey[])[LiveOpKey.LavaQuest, LiveOpKey.LegacyRace, LiveOpKey.SpaceRace, LiveOpKey.DrillOffer, LiveOpKey.ComboRush])
        {
            var offer = Install(shown, $"{liveOp}", OfferPriorities.OfferPriority);
            (offer.Introduces, offer.CanWait) = (liveOp, static () => true);
        }

        for (var visit = 0; visit < 4; visit++)
        {
            shown.Clear();
            VisitHome(level);
            Assert.InRange(shown.Count, 1, 2);
        }

        // The list is cleared before each visit, so this counts the pages of the fourth visit
        // alone.
        Assert.Equal(2, shown.Count);
    }

    /// <param name="visits">What is new on each visit: results, a new album, and events that begin during the one before.</param>
    [Theory]
    [InlineData("Friday 09:00", "LavaQuest Result, Result, Result, ComboRush, ")]
    [InlineData("Saturday 09:00", "LavaQuest AncientAdventure DrillOffer ComboRush BigRace SpaceRace Result, SeasonPass LegacyRace Album Result, , , ")]
    [InlineData("Saturday 09:00", "DrillOffer Result, Result, Result, SeasonPass ComboRush, , ")]
    [InlineData("Saturday 09:00", "SeasonPass ComboRush Album, , , ")]
    [InlineData("Friday 09:00", "LavaQuest LegacyRace SpaceRace DrillOffer ComboRush Result Prize, Result Prize, SeasonPass, , ")]
    [InlineData("Friday 09:00", "LavaQuest LegacyRace SpaceRace DrillOffer ComboRush Result Prize, Result Prize, Result Prize, Album Result Prize, ")]
    [InlineData("Saturday 09:00", "LavaQuest SeasonPass Result, AncientAdventure ComboRush Result, LegacyRace Result, Album, SpaceRace DrillOffer, , , ")]
    public void However_many_events_begin_none_waits_longer_than_four_visits(string time, string visits)
    {
        using var level = Start(new PreparedSave(3, time));
        // Empty entries stay: "ComboRush, " at the end of a row adds one more visit with nothing
        // new, which gives waiting events another chance to show.
        var news = visits.Split(',', StringSplitOptions.TrimEntries);
        var visit = 0;
        // The first visit on which each event could show, from which its wait is counted.
        Dictionary<LiveOpKey, int> begun = [];
        List<(string Page, int Visit)> shown = [];
        string[] results = ["Result", "Prize"];
        // The condition looks up the news of the current visit whenever it is called, so one turn
        // serves all visits.
        foreach (var result in results)
            Add(result, OfferPriorities.LiveOpsCompletePriority, () => news[visit].Contains(result));

        Add("Album", OfferPriorities.CollectionOfferPriority, () => news[visit].Contains("Album")).BringsOffer = static () => true;
        LeaveHome();
        BeginEvents();
        for (; visit < news.Length; visit++)
        {
            GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
            level.Advance(2);
            // Events of the next visit begin while the player is still at home, so they are
            // installed in the middle of a visit, after its pages have had two seconds.
            if (visit + 1 < news.Length)
                BeginEvents(visit + 1);

            LeaveHome();
        }

        // Single fails if an event never showed or showed twice. An event that began for visit 1
        // may show on visit 1 at the earliest, and on visit MostVisits at the latest.
        Assert.All(begun, item => Assert.InRange(shown.Single(page => page.Page == $"{item.Key}").Visit - item.Value, 0, EventIntroductions.MostVisits - 1));
        // CountBy yields only visits that had an offer, so a visit without one passes. The album
        // counts as an offer here; results and prizes don't.
        Assert.All(shown.Where(page => !results.Contains(page.Page)).CountBy(static page => page.Visit), static offers => Assert.InRange(offers.Value, 1, 2));

        void BeginEvents(int on = 0)
        {
            // Words that aren't event keys, such as Result and Album, are dropped here, and so is
            // the empty text of a visit without news.
            foreach (var liveOp in news[on].Split(' ').Where(static name => Enum.TryParse<LiveOpKey>(name, out _)).Select(Enum.Parse<LiveOpKey>))
            {
                begun[liveOp] = on;
                // The turn is wanted as long as the event is due, unlike the turns of Install,
                // which are wanted on every visit. SeasonPass is the one event here that can't
                // wait.
                var offer = Add($"{liveOp}", OfferPriorities.OfferPriority, () => EventIntroductions.IsDue(liveOp));
                (offer.Introduces, offer.CanWait) = (liveOp, () => liveOp != LiveOpKey.SeasonPass);
            }
        }

        HomeTurn Add(string name, int priority, Func<bool> stillWanted)
        {
            var turn = HomeTurn.Install(Pipeline.Object.Scene!, name, priority, forced: true, stillWanted, Show);
            turn.RequestsOnArrival = true;
            return turn;

            IEnumerator<Wait> Show()
            {
                shown.Add((name, visit));
                yield break;
            }
        }
    }

    /// <summary>
    /// Two turns share the name "Track": an offer that can wait, and one with the priority of a
    /// button click. Only the offer is requested, so neither may show while the reward takes the
    /// visit.
    /// </summary>
    [Fact]
    public void A_page_that_has_to_wait_does_not_come_in_the_turn_of_its_button()
    {
        using var level = Start(new PreparedSave(3, "Tuesday 09:00"));
        List<string> shown = [];
        Install(shown, "Reward", OfferPriorities.LiveOpsCompletePriority);
        var track = Install(shown, "Track", OfferPriorities.OfferPriority);
        (track.CanWait, track.RequestsOnArrival) = (static () => true, false);
        Install(shown, "Track", OfferPriorities.ButtonClickPriority).RequestsOnArrival = false;
        LeaveHome();
        track.Request();
        VisitHome(level);
        Assert.Equal(["Reward"], shown);
    }

    /// <summary>
    /// The mark outlasts a restart and holds for one event only, so LavaQuest stays due. A day
    /// later HatRush is due again.
    /// </summary>
    [Fact]
    public void An_event_introduces_itself_once_in_each_run()
    {
        using var level = Start(new PreparedSave(3, "Tuesday 09:00"));
        Assert.True(EventIntroductions.IsDue(LiveOpKey.HatRush));

        EventIntroductions.MarkShown(LiveOpKey.HatRush);
        level.Restart();
        Assert.Equal((false, true), (EventIntroductions.IsDue(LiveOpKey.HatRush), EventIntroductions.IsDue(LiveOpKey.LavaQuest)));

        level.SkipHours(24);
        Assert.True(EventIntroductions.IsDue(LiveOpKey.HatRush));
    }

    [Theory]
    [InlineData("Monday 12:00", "SeasonPass WinStreak HatRush LegacyRace IslandRace LavaQuest AncientAdventure DrillOffer RollingOffer MissionCenter")]
    [InlineData("Saturday 12:00", "ComboRush BigRace SpaceRace")]
    public void Each_event_offers_itself_to_a_player_who_taps_play_at_once(string time, string events)
    {
        foreach (var liveOp in events.Split(' ').Select(Enum.Parse<LiveOpKey>))
        {
            // Each event gets a level of its own, as the only one offered, so no other event can
            // take its place or delay it.
            using var level = new PlayedLevel(new PreparedSave(60, time) { InLevel = true, OfferedEvents = [liveOp] });
            // The check comes before each visit, so the assertion inside fails only after
            // MostVisitsOnMonday visits have passed without the offer.
            for (var visit = 1; !Scenes.All<HomeTurn>().Exists(turn => turn.Introduces == liveOp && turn.IsShowing); visit++)
            {
                Assert.True(visit <= EventIntroductions.MostVisitsOnMonday, $"{liveOp} doesn't offer itself.");
                LeaveHome();
                EventTypes.LEVEL_UP.Raise(new LevelUpEParams(1, 60 + visit, isRealCheckPoint: true, attemptCount: 1));
                level.Advance(2);
                GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
                EventTypes.ReturnedMainMenuAfterCheckPointReached.Raise();
                level.Advance(0.1f);
                // Stands for the player who taps play after a tenth of a second: when the pipeline
                // can't be skipped, what is forced shows now.
                if (!Pipeline.CanSkip)
                    Pipeline.ShowForcedNow();
            }
        }
    }

    /// <summary>
    /// The offer isn't forced, yet it has to come because its event runs out of visits. The list
    /// must still be empty when the last of the MostVisits visits starts, so the offer has to come
    /// on exactly that one.
    /// </summary>
    [Fact]
    public void A_player_who_never_waits_at_home_still_meets_an_event_in_time()
    {
        using var level = Start(new PreparedSave(3, "Tuesday 09:00"));
        List<string> shown = [];
        LeaveHome();
        var offer = Install(shown, "Offer", OfferPriorities.OfferPriority, forced: false);
        (offer.Introduces, offer.CanWait) = (LiveOpKey.LavaQuest, static () => true);
        for (var visit = 1; visit <= EventIntroductions.MostVisits; visit++)
        {
            Assert.Empty(shown);
            GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
            if (!Pipeline.CanSkip)
                Pipeline.ShowForcedNow();

            level.Advance(0.1f);
            LeaveHome();
        }

        Assert.Equal(["Offer"], shown);
    }

    /// <summary>
    /// Expects the game to be away from home, so that the change of state is an arrival. Two
    /// seconds give the turns time to run; leaving again prepares the next visit.
    /// </summary>
    static void VisitHome(PlayedLevel level)
    {
        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        level.Advance(2);
        LeaveHome();
    }

    static void LeaveHome() => GameStateManager.Instance!.ChangeState(GameStates.PLAYING);

    /// <summary>Adds a turn that comes on every visit home, and notes that it has shown.</summary>
    static HomeTurn Install(List<string> shown, string name, int priority, bool forced = true)
    {
        var turn = HomeTurn.Install(Pipeline.Object.Scene!, name, priority, forced, static () => true, Show);
        turn.RequestsOnArrival = true;
        return turn;

        // The body runs when the pipeline steps through the routine, not when Show is called, so a
        // name is noted only for a turn that really ran. It ends at once and doesn't hold up the
        // next turn.
        IEnumerator<Wait> Show()
        {
            shown.Add(name);
            yield break;
        }
    }
}
