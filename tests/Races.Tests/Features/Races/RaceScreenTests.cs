/*
 * Walks through the pages of the races as a player sees them and compares what is open with the
 * state of the run. Most tests bring a stage to its end with Space.Play or a debug finish, wait
 * for the result page, press its button or go back, and then check which page follows and whether
 * the home page is free. Tap and TakeReward wait for pages to settle, so the tests don't have to
 * count frames. A few tests look at the drawing alone: portraits, names, frames and the mini bar.
 */
using GiftBox.Common;
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Races.LegacyRace.Runtime;
using Races.RaceCommon.Scripts.Core;
using Races.RaceCommon.Scripts.UI;
using Races.RaceEngineModule.Scripts.Data;
using static Game.Tests.RacePlay;
using static Quenmarsh.Vellacor.Endless.HomeTurn;

namespace Game.Tests;

/// <summary>The races as the player goes through them at home: offer, race, result, reward, next stage.</summary>
public sealed class RaceScreenTests
{
    /// <summary>
    /// With the event among the offered ones, the start page opens by itself. Tests that use plain
    /// Friday open pages themselves or start the race directly.
    /// </summary>
    static PreparedSave Offered => Friday with { OfferedEvents = [LiveOpKey.SpaceRace] };

    [Fact]
    public void A_won_stage_leads_through_its_reward_to_the_next_offer()
    {
        using var level = new PlayedLevel(Offered);
        level.WaitFor<SpaceRaceStartPopup>();
        Tap(level, "START", SpaceRaceUIManager.Instance!.StartPopup);
        level.WaitFor<SpaceRaceMainPopup>();
        Assert.Equal("Active 1 L0", Space.Status);

        level.PressBack();
        level.Advance(1);
        // Closing the page leaves the race running; it only frees the home page.
        Assert.True(level.IsHomeFree);

        Space.Play(level);
        level.WaitFor<SpaceRaceMainPopup>();
        Assert.False(level.IsHomeFree);
        Tap(level, "CLAIM", SpaceRaceUIManager.Instance!.MainPopup);
        // Checked before the reward is tapped away: the gold is paid with the tap on the button,
        // not at the end of the show.
        Assert.Equal(1100, GetSetPlayerDataValues.GetMoney());
        TakeReward(level);

        level.WaitFor<SpaceRaceStartPopup>();
        Assert.False(IsOpen<SpaceRaceMainPopup>());
        Assert.Equal("InOffer 2 L0", Space.Status);
        level.PressBack();
        level.Advance(1);
        Assert.True(level.IsHomeFree);
        // Going back from the offer of the next stage is no rejection, so it costs no waiting
        // time.
        Assert.Equal(0, Space.RejectRaceCount);
    }

    /// <summary>While a page waits, the home page asks once a second.</summary>
    [Fact]
    public void Asking_whether_a_race_may_be_offered_writes_nothing()
    {
        // In a level, the offer can't open and stays due, so it can be asked for twice.
        using var level = new PlayedLevel(Offered with { InLevel = true });
        var preferences = Path.Combine(level.Host.Folder, "preferences.json");
        Assert.Contains(DueIntroductions, static due => due.LiveOp == LiveOpKey.SpaceRace);
        // With the file gone, any write during the next frame or question would bring it back.
        File.Delete(preferences);
        level.Frame();
        Assert.Contains(DueIntroductions, static due => due.LiveOp == LiveOpKey.SpaceRace);
        Assert.False(File.Exists(preferences));
    }

    [Fact]
    public void Portraits_stay_on_top_of_their_lanes_or_follow_the_rockets()
    {
        using var level = new PlayedLevel(Friday);
        Space.StartRace();
        // One point for the player sets one rocket apart from the others. Without it, following
        // the rockets would look the same as standing on top.
        Space.DebugAddPlayerScore(1);
        Open(SpaceRaceUIManager.Instance!.MainPopup);
        level.Advance(2);
        // A set drops equal heights, so one entry means that the portraits are level.
        Assert.Single(Heights());

        SpaceTrack.GlobalProfileFollowsRocket = true;
        level.Frame();
        // The second height is the player's, one point ahead of the rivals.
        Assert.Equal(2, Heights().Count);

        // The setting is static. Switching it back tests the way back and also leaves it off for
        // the tests that follow.
        SpaceTrack.GlobalProfileFollowsRocket = false;
        level.Frame();
        Assert.Single(Heights());

        // Shown at once, past the queue of offers.
        static void Open(QueuedPanel page) => UIShowController.Instance!.AddOffer(page, page.Priority, showNow: true);

        static HashSet<float> Heights() => [.. Scenes.All<RacerPortrait>().Select(static portrait => portrait.Object.Transform.AnchoredPosition.Y)];
    }

    [Fact]
    public void A_name_of_the_greatest_length_is_whole_on_each_track_and_in_the_result()
    {
        const string name = "MaximilianBerg";

        using var level = new PlayedLevel(Friday);
        List<RaceParticipantUIData> racers = [.. Enumerable.Range(1, 5).Select(static place => new RaceParticipantUIData { participantId = $"{place}", order = place, name = name })];
        var page = UIShowController.Instance!.Object.AddChild("Page");
        // The tracks are built on a bare page, without a race, because only their drawing matters
        // here.
        foreach (var track in (RaceTrack[])[Add<CarTrack>(), Add<BigTrack>(), Add<IslandTrack>(), Add<SpaceTrack>()])
            track.Show(racers, goal: 5, animate: false);

        RaceResultView.Add(page, RaceKind.Space).Show(new RaceResult("", "", "", IsFestive: false, racers, []) { ListsEverybody = true });
        // Compares the characters that were laid out, so a shortened name would differ even though
        // the viewer was given the whole one.
        Assert.All(page.AllInChildren<UserIdentifyViewer>(), static shown => Assert.Equal(name, shown.Text.Layout.Characters));

        // Each track gets an object of its own below the page, so the search from the page finds
        // the names of the four.
        T Add<T>() where T : RaceTrack, new() => page.AddChild("Track").Add<T>();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_button_of_a_lost_result_leads_on_to_the_next_try_and_escape_does_not(bool byButton)
    {
        using var level = new PlayedLevel(Friday);
        Space.StartRace();
        // The race may offer itself from here on. That the start page stays away after escape is
        // therefore due to escape.
        EventOffers.Allow(LiveOpKey.SpaceRace);
        Space.DebugForceFinishAtRank(4);
        level.WaitFor<SpaceRaceMainPopup>();
        if (byButton)
            Tap(level, "CONTINUE", SpaceRaceUIManager.Instance!.MainPopup);
        else
            level.PressBack();

        level.Advance(2);
        // Both ways settle the result and put stage 1 on offer again. The difference is whether
        // its page opens right away.
        Assert.Equal((byButton, "InOffer 1 L0"), (IsOpen<SpaceRaceStartPopup>(), Space.Status));
        if (byButton)
            level.PressBack();

        level.Advance(1);
        Assert.True(level.IsHomeFree);
    }

    /// <summary>Until the next stage or try has started, no win counts.</summary>
    [Theory]
    [InlineData(1, "CLAIM")]
    [InlineData(4, "CONTINUE")]
    public void A_stage_that_ends_in_a_level_leads_on_to_the_next_offer(int rank, string button)
    {
        using var level = new PlayedLevel(Offered with { InLevel = true });
        Space.StartRace();
        Space.DebugForceFinishAtRank(rank);
        level.Win();
        // This button belongs to the page of the won level. The one of the race is tapped below,
        // on its own page.
        level.Tap("CLAIM");
        level.WaitFor<SpaceRaceMainPopup>();
        Tap(level, button, SpaceRaceUIManager.Instance!.MainPopup);
        // A lost stage has no reward page, and then this merely waits a second.
        TakeReward(level);
        level.WaitFor<SpaceRaceStartPopup>();
    }

    /// <summary>Until it has started, no win counts, and on most visits other events take the places for offers that can wait.</summary>
    [Fact]
    public void After_a_closed_result_the_next_try_is_offered_on_the_next_visit_home()
    {
        // Almost every event competes for the places on this visit, so the next try has to hold
        // its own against them.
        using var level = new PlayedLevel(Friday with { OfferedEvents = [.. Enum.GetValues<LiveOpKey>().Except([LiveOpKey.Collection, LiveOpKey.MissionCenter])] });
        CloseOthersUntil(IsOpen<SpaceRaceStartPopup>);
        Tap(level, "START", SpaceRaceUIManager.Instance!.StartPopup);
        Space.DebugForceFinishAtRank(4);
        // The same page also shows the running race, so being open is not enough.
        CloseOthersUntil(static () => IsOpen<SpaceRaceMainPopup>() && SpaceRaceUIManager.Instance!.MainPopup.ShowsResult);
        level.PressBack();
        CloseOthersUntil(() => level.IsHomeFree);
        Assert.Equal("InOffer 1 L0", Space.Status);

        // Going into a level and back makes it a new visit.
        level.EnterLevel();
        level.GoHome();
        CloseOthersUntil(IsOpen<SpaceRaceStartPopup>);

        void CloseOthersUntil(Func<bool> condition)
        {
            // Counts the seconds in a row in which nothing is open, and starts again at 0 whenever
            // a page is. Three quiet seconds may pass between two pages; after the fourth the
            // visit counts as finished and the test fails instead of running forever.
            for (var freeSeconds = 0; !condition(); freeSeconds = level.IsHomeFree ? freeSeconds + 1 : 0)
            {
                Assert.True(freeSeconds < 4, "Nothing more opens on this visit.");
                // Back is pressed only while something is open. The condition was checked before,
                // so the page that the test waits for is not closed.
                if (!level.IsHomeFree)
                    level.PressBack();

                level.Advance(1);
            }
        }
    }

    [Fact]
    public void A_tap_on_a_lost_result_shows_it_before_the_next_try()
    {
        using var level = new PlayedLevel(Friday);
        Space.StartRace();
        Space.DebugForceFinishAtRank(4);
        // Tells the flow about the tap directly, before the result has opened by itself.
        SpaceRaceUIManager.Instance!.Flow.HandleHomeButtonClicked();
        level.WaitFor<SpaceRaceMainPopup>();
        // The race still has its result to show, so the tap must not lead straight to the start
        // page.
        Assert.True(SpaceRaceUIManager.Instance.MainPopup.ShowsResult);
        Tap(level, "CONTINUE", SpaceRaceUIManager.Instance.MainPopup);
        level.WaitFor<SpaceRaceStartPopup>();
        Assert.Equal("InOffer 1 L0", Space.Status);
    }

    /// <summary>The big race has no second try, and the space race none after its event.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nothing_follows_a_race_that_is_lost_for_good(bool isBigRace)
    {
        using var level = new PlayedLevel(Friday with { Time = "Saturday 10:00" });
        RaceUIManagerBase ui = isBigRace ? BigRaceUIManager.Instance! : SpaceRaceUIManager.Instance!;
        ui.Manager.StartRace();
        if (isBigRace)
            ui.Manager.DebugForceFinishAtRank(4);
        else
            level.SkipHours(2 * 24);

        Assert.True(level.Game.AdvanceUntil(() => ui.IsPopupOpen && ui.MainPopup.ShowsResult));
        Assert.Contains(ui.MainPopup.Object.AllInChildren<Label>(), static label => $"{label.Text}".EndsWith("Next time!", StringComparison.Ordinal));
        Tap(level, "CONTINUE", ui.MainPopup);
        level.Advance(2);
        Assert.Equal((true, false), (level.IsHomeFree, ui.IsPopupOpen));
        // The weekend of the big race goes on, so its button stays; the space race has left the
        // calendar.
        Assert.Equal(isBigRace ? HomeFace.Ready : HomeFace.Hidden, ui.RaceButton!.Face);
    }

    [Fact]
    public void A_full_disk_that_refuses_a_reward_is_explained()
    {
        using var level = new PlayedLevel(Friday);
        // The notice has to be in the scene before the claim fails, or nothing would show the
        // text.
        Scenes.Current!.Add<UnsavedNotice>();
        Space.StartRace();
        Space.DebugForceFinishAtRank(1);
        level.WaitFor<SpaceRaceMainPopup>();
        // A folder takes the name of the temporary file, so the preferences can't be written. The
        // line below makes the files of the save fail as well.
        var blocker = Directory.CreateDirectory(Path.Combine(level.Host.Folder, "preferences.json.tmp"));
        SaveLoadController.Instance!.Facade = new(files: new FailingFiles(1, permanently: true));
        Tap(level, "CLAIM", SpaceRaceUIManager.Instance!.MainPopup);
        level.Advance(0.5f);
        // The claim is still pending and no gold has been added, so nothing is lost or paid in
        // advance.
        Assert.Equal(("PendingClaim 1 L0", 1000), (Space.Status, GetSetPlayerDataValues.GetMoney()));
        Assert.Contains(Scenes.All<Label>(), static label => label.Object.IsActive && label.Text == Texts.Get("Save_DiskRefuses"));

        blocker.Delete();
        // Both obstacles are gone, and the same claim can be tried again.
        SaveLoadController.Instance.Facade = new();
        // The refused writes are expected to have logged errors, which must not fail this test.
        level.IgnoreErrors();
        level.Tap(SpaceRaceUIManager.Instance.RaceButton!);
        level.WaitFor<SpaceRaceMainPopup>();
        Tap(level, "CLAIM", SpaceRaceUIManager.Instance.MainPopup);
        // 1100 and not 1200: the failed attempt has left no second payment behind.
        Assert.Equal(1100, GetSetPlayerDataValues.GetMoney());
    }

    /// <summary>The big race always lasts ten hours, whatever is left of its weekend.</summary>
    [Theory]
    [InlineData(false, "Friday 10:00")]
    [InlineData(true, "Saturday 10:00")]
    public void An_offer_closes_when_its_event_ends(bool isBigRace, string time)
    {
        using var level = new PlayedLevel(Friday with { Time = time });
        RaceUIManagerBase ui = isBigRace ? BigRaceUIManager.Instance! : SpaceRaceUIManager.Instance!;
        // Opened by a tap, so this doesn't depend on whether the event offers itself.
        level.Tap(ui.RaceButton!);
        level.Advance(3);
        Assert.True(ui.IsPopupOpen);
        // Three days lead from Friday to Monday 10:00 and from Saturday to Tuesday, after the
        // weekend in both cases.
        level.SkipHours(3 * 24);
        level.Advance(3);
        Assert.Equal((false, true), (ui.IsPopupOpen, level.IsHomeFree));
    }

    [Fact]
    public void A_refused_offer_waits_half_an_hour_and_a_tapped_one_does_not_count()
    {
        using var level = new PlayedLevel(Offered);
        level.WaitFor<SpaceRaceStartPopup>();
        level.Advance(1);
        level.PressBack();
        level.Advance(1);
        // This page came by itself, so closing it counts as a rejection.
        Assert.Equal((1, true), (Space.RejectRaceCount, level.IsHomeFree));

        level.Tap(SpaceRaceUIManager.Instance!.RaceButton!);
        level.WaitFor<SpaceRaceStartPopup>();
        level.Advance(1);
        level.PressBack();
        level.Advance(1);
        // The button still opens the page during the waiting time, and closing it leaves the count
        // at 1.
        Assert.Equal((1, true), (Space.RejectRaceCount, level.IsHomeFree));
    }

    [Fact]
    public void The_home_button_tells_the_state_of_the_race()
    {
        using var level = new PlayedLevel(Friday);
        var button = SpaceRaceUIManager.Instance!.RaceButton!;
        // The button has one line for the time and for words, so the texts are found in the same
        // place as a countdown.
        Assert.Equal("START", button.Button.Time);

        Space.StartRace();
        level.Advance(1);
        Assert.Equal(HomeFace.Running, button.Face);

        Space.DebugForceFinishAtRank(4);
        level.Advance(1);
        Assert.Equal("RESULT", button.Button.Time);
    }

    [Theory]
    [InlineData(35, "Friday 10:00", HomeFace.Locked)]
    [InlineData(36, "Friday 10:00", HomeFace.Ready)]
    [InlineData(36, "Thursday 10:00", HomeFace.Hidden)]
    public void The_home_button_shows_while_the_calendar_has_the_race(int stage, string time, HomeFace face)
    {
        // Stage 36 unlocks the race. On Friday, a stage too early shows the button locked; on
        // Thursday it is hidden even for a player who has reached it.
        using var level = new PlayedLevel(new PreparedSave(stage, time));

        Assert.Equal(face, SpaceRaceUIManager.Instance!.RaceButton!.Face);
    }

    [Fact]
    public void A_big_race_pays_the_third_place_and_rests()
    {
        using var level = new PlayedLevel(new PreparedSave(45, "Saturday 10:00", Gold: 1000));
        var race = BigRaceManager.Instance!;
        race.StartRace();
        race.DebugForceFinishAtRank(3);
        level.WaitFor<BigRaceMainPopup>();
        Tap(level, "CLAIM", BigRaceUIManager.Instance!.MainPopup);
        TakeReward(level);

        Assert.Equal(1100, GetSetPlayerDataValues.GetMoney());
        // There is no next stage on offer as in the space race: a paid big race goes into its
        // pause.
        Assert.Equal(RaceEngineState.Cooldown, race.Engine!.CurrentState);
        Assert.True(level.IsHomeFree);
    }

    [Fact]
    public void Racers_wear_their_frames_on_the_track()
    {
        using var level = new PlayedLevel(Friday);
        Space.StartRace();
        // The player's frame is chosen while the race is already running, and the track must still
        // show it.
        ProfileUserDataVariableService.FrameID.Value = 3;
        var ui = SpaceRaceUIManager.Instance!;
        UIShowController.Instance!.AddOffer(ui.MainPopup, ui.MainPopup.Priority, showNow: true);
        level.WaitFor<SpaceRaceMainPopup>();

        var frames = UserProfileAssetHolder.Current.frameAssets;
        // Both sides are in the order of the ranks, so a right frame on the wrong racer fails too.
        Assert.Equal(
            ui.GetPlayersData().OrderBy(static racer => racer.order).Select(racer => frames.GetSpriteByIndex(racer.frameId, includeHidden: true)!.frame),
            ui.MainPopup.Object.AllInChildren<RacerPortrait>().Select(static portrait =>
                portrait.Object.AllInChildren<Picture>().Select(static picture => picture.Art).OfType<PortraitFrameArt>().First().Frame));
    }

    [Fact]
    public void Icons_on_the_mini_bar_keep_their_distance_in_the_order_of_the_ranks()
    {
        // With equal progress the five icons would lie on one spot. They are spread 4 apart
        // instead, from 10 to 26 at the start. At the end they stay within 270, so the first one
        // is at 254 and none is pushed out.
        Assert.Equal([10, 14, 18, 22, 26], Places(0));
        Assert.Equal([254, 258, 262, 266, 270], Places(1));

        static IEnumerable<float> Places(float progress) => RaceMiniBar.CalculateTargetXByPlayerId(
            Enumerable.Range(0, 5).Select(id => new RaceParticipantUIData { playerId = id, order = id + 1, visualSliderValue = progress })).Values;
    }

    /// <summary>The home button below the page may have the same text.</summary>
    static void Tap(PlayedLevel level, string text, QueuedPanel page)
    {
        // Gives the page time to open. The search then stays below this page and skips inactive
        // buttons; without a match, First throws and the test fails.
        level.Advance(2);
        level.Tap(page.Object.AllInChildren<CandyButton>().First(button => button.Object.IsActive && button.Text == text));
    }

    static void TakeReward(PlayedLevel level)
    {
        // One tap may not be enough, so it goes on until the reward is gone. The last second lets
        // the page that follows open.
        while (GiveRewardPopup.IsShowing)
        {
            level.Advance(1);
            level.Tap(Screen.Size / 2);
        }

        level.Advance(1);
    }
}
