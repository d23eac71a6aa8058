/*
 * Checks the queues through which the home page shows its popups and animations one after another.
 * The async queue runs its head, and the next action starts when the head is removed. Most tests
 * use actions that only write their id to a shared list and never finish by themselves, so the
 * test removes them and then reads the list to see what ran and in which order. The rest covers
 * taps on play and other buttons while pages wait, offers carried over to later visits or
 * sessions, and the rotation of session start offers.
 */
using System.Numerics;
using Quenmarsh.Vellacor.Endless;
using static Game.Tests.Home.HomeSession;

namespace Game.Tests.Home;

public sealed class PipelineTests : IDisposable
{
    /// <summary>
    /// Start has checked that the queue is empty, so the first action that a test adds becomes the
    /// head and runs at once.
    /// </summary>
    readonly PlayedLevel level = Start();
    readonly List<string> runs = [];

    public void Dispose() => level.Dispose();

    [Fact]
    public void Actions_take_turns_by_priority_and_wait_while_another_tab_is_open()
    {
        // The first action runs at once and keeps its turn, although 30 is added later and a lower
        // number goes first. The second offer with the same id is dropped and can't move the first
        // one from 99 to 0. Equal priorities keep the order in which they were added.
        Add("first", 50);
        Add("offer", 99);
        Add("result", 30);
        Add("second offer", 99);
        Add("offer", 0);
        Assert.Equal(["first"], runs);

        // The removal empties the head while the shop is open, so nothing follows until the main
        // menu is back and a frame has passed.
        MainPageController.Instance!.ChangeState(MainPageStates.Shop);
        Pipeline.RemoveAsyncActionFromQueue();
        level.Frame();
        Assert.Equal(["first"], runs);

        MainPageController.Instance.ChangeState(MainPageStates.MainMenu);
        level.Frame();
        Pipeline.RemoveAsyncActionFromQueue();
        Pipeline.RemoveAsyncActionFromQueue();
        Assert.Equal(["first", "result", "offer", "second offer"], runs);
    }

    [Fact]
    public void Only_removal_by_id_reruns_the_head_when_a_waiting_action_goes()
    {
        Add("head", 0);
        var owned = Add("owned", 1);
        Add("listed", 1);
        Add("named", 1);
        // Removing a waiting action by reference, or with the IfQueued method, leaves the head
        // alone. The plain removal by id starts the head again even though another action was
        // removed, so callers have to expect a second run.
        Pipeline.RemoveOwnedAsyncAction(owned);
        Pipeline.RemoveAsyncActionFromQueueIfQueued("listed");
        Assert.Equal(["head"], runs);

        Pipeline.RemoveAsyncActionFromQueue("named");
        Assert.Equal(["head", "head"], runs);
        // The head is still in the queue, but nothing waits behind it, which gives -1.
        Assert.Equal(-1, Pipeline.PriorityOfNextAction);
    }

    [Theory]
    [InlineData(false, "DrillOfferOffer* LavaQuestOffer RollingOfferPanel*", "DrillOfferOffer RollingOfferPanel")]
    [InlineData(false, "LavaQuestOffer DrillOfferOffer HatRushOffer", "LavaQuestOffer DrillOfferOffer")]
    [InlineData(false, "CollectionOffer HatRushOffer LavaQuestOffer", "HatRushOffer LavaQuestOffer")]
    [InlineData(true, "CollectionOffer HatRushOffer LavaQuestOffer", "CollectionOffer LavaQuestOffer")]
    public void Two_offers_may_wait_and_the_one_on_screen_is_never_dropped(bool isStarted, string added, string kept)
    {
        // After ClearQueues the offers only wait, so even the first of them can be dropped.
        // Otherwise the first starts at once and must stay. That is why the same three ids keep
        // HatRushOffer in one row and CollectionOffer in the other.
        if (!isStarted)
            Pipeline.ClearQueues();

        // A star at the end of an id marks a session start offer and is cut off before the id is
        // queued.
        foreach (var id in added.Split(' '))
            Pipeline.AddAsyncActionToQueue(new(null, 99, id.TrimEnd('*'), forced: true, isSessionStartOffer: id.EndsWith('*')));

        Assert.Equal(kept.Split(' '), added.Replace("*", "").Split(' ').Where(Pipeline.HasAsyncAction));
    }

    [Fact]
    public void The_developer_log_says_why_a_page_is_not_shown()
    {
        level.Host.Developer = true;
        // The build type is worked out again after the developer flag was set, so that the log
        // lines are written.
        LevelManager.Instance!.ChangeBuildType();
        List<string> lines = [];
        Log.Written += Listen;
        ComeHome("offer", "second");
        level.Advance(1.2f);
        ComeHome("prize", "third");
        GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
        Log.Written -= Listen;
        // On the first visit the offer takes the turn and the second page is put off. On the next
        // one the third page is held back because of the earlier visit. The prize can't wait for
        // another visit, so it is reported when the player leaves.
        Assert.Equal(["second, others go first on this visit", "third, an earlier visit has brought a page", "prize, the player has left the home page"], lines);

        void ComeHome(params string[] pages)
        {
            GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
            GameStateManager.Instance.ChangeState(GameStates.MAIN_MENU);
            foreach (var id in pages)
                Pipeline.AddAsyncActionToQueue(new(static () => { }, 99, id, forced: true) { CanWait = id != "prize" });
        }

        void Listen(LogLine line)
        {
            // The pattern matches only a line that contains the marker exactly once. Other log
            // lines are ignored.
            if (line.Text.Split("Not Shown: ") is [_, var reason])
                lines.Add(reason.Replace("</color>", ""));
        }
    }

    [Fact]
    public void A_page_that_a_fast_player_never_waits_for_holds_no_other_back()
    {
        for (var visit = 0; visit < 7; visit++)
        {
            GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
            GameStateManager.Instance.ChangeState(GameStates.MAIN_MENU);
            foreach (var id in (string[])["offer", "hint"])
                Pipeline.AddAsyncActionToQueue(new(() => runs.Add($"{id} {visit}"), 99, id, forced: id == "offer") { CanWait = true });

            level.Tap(Page.PlayButton);
        }

        // Play is tapped at once on each of the seven visits, so the unforced hint never gets its
        // turn. The offer stays away on visits 1 to 5 and must be back on visit 6, without the
        // hint going ahead of it.
        Assert.Equal(["offer 0", "offer 6"], runs);
    }

    [Fact]
    public void What_was_put_off_comes_first_in_the_next_session()
    {
        AddOffers();
        Assert.False(Pipeline.HasAsyncAction("third"));

        level.Restart();
        level.Advance(3);
        AddOffers();
        // In the first session the third page found no place. After the restart it has to get one
        // before the second, although the pages are added in the same order.
        Assert.Equal((false, true), (Pipeline.HasAsyncAction("second"), Pipeline.HasAsyncAction("third")));

        static void AddOffers()
        {
            foreach (var id in (string[])["first", "second", "third"])
                Pipeline.AddAsyncActionToQueue(new(static () => { }, 99, id, forced: true) { CanWait = true });
        }
    }

    [Fact]
    public void A_tap_on_another_button_brings_the_waiting_page_but_not_those_behind_it()
    {
        Add("animation", 0);
        var first = Add("first", 30, forced: true);
        Add("flight", 40);
        Add("second", 50, forced: true);
        // AllowsTap does more than answer: it drops the running animation and starts the first
        // forced page. The page behind it must not follow when that one closes, because the player
        // isn't on the way to a level.
        Assert.False(Pipeline.AllowsTap());
        Pipeline.RemoveOwnedAsyncAction(first);
        Assert.Equal((false, "animation first"), (Pipeline.IsOnWayToLevel, string.Join(' ', runs)));
    }

    [Fact]
    public void After_a_tap_on_play_all_waiting_pages_follow_without_the_animations_between_them()
    {
        Add("animation", 0);
        var first = Add("first", 30, forced: true);
        Add("flight", 40);
        Add("second", 50, forced: true);
        // The tap drops the animations, both the running one and the flight between the pages. The
        // second page therefore follows directly when the first is removed.
        level.Tap(Page.PlayButton);
        Assert.Equal(["animation", "first"], runs);

        Pipeline.RemoveOwnedAsyncAction(first);
        Assert.Equal(["animation", "first", "second"], runs);
    }

    [Theory]
    [InlineData("nothing", GameStates.PLAYING)]
    [InlineData("touch", GameStates.MAIN_MENU)]
    [InlineData("back key", GameStates.MAIN_MENU)]
    [InlineData("settings before", GameStates.MAIN_MENU)]
    [InlineData("pause before", GameStates.MAIN_MENU)]
    public void The_level_that_a_page_held_up_starts_after_it_unless_the_player_does_something_else(string does, GameStates expected)
    {
        var page = Add("page", 30, forced: true);
        level.Tap(Page.PlayButton);
        level.Advance(2);
        Assert.Equal(GameStates.MAIN_MENU, State);

        // These two cases act while the page is still up, the others only after it has gone.
        // Either way the level that was asked for must be given up.
        if (does == "settings before")
            level.Tap(Page.SettingsButton);
        else if (does == "pause before")
            level.Game.Minimise(3600);

        Pipeline.RemoveOwnedAsyncAction(page);
        // The level doesn't start in the same moment as the page goes. The touch or the back key
        // has to fall into this short gap.
        level.Advance(0.3f);
        if (does == "touch")
            level.Tap(new Vector2(540, 900));
        else if (does != "nothing")
            level.PressBack();

        level.Advance(2);
        Assert.Equal(expected, State);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Without_hearts_the_level_that_a_page_held_up_asks_for_them_once(bool isTappedAgain)
    {
        var page = Add("page", 30, forced: true);
        HeartController.Instance!.ChangeCurrentHeartAmount(-HeartController.Instance.currentHeartAmount);
        level.Tap(Page.PlayButton);
        Pipeline.RemoveOwnedAsyncAction(page);
        // This click comes while the held-up level is still pending. Together they may ask for
        // hearts only once, so nothing must be on screen after one back press.
        if (isTappedAgain)
            Page.PlayButtonUI.OnClickButton();

        level.Advance(2);
        Assert.Same(HeartController.Instance.SelectedNotEnoughHeartUIController, UIShowController.Instance!.GetCurrentShowingUI());

        level.PressBack();
        level.Advance(2);
        Assert.Null(UIShowController.Instance.GetCurrentShowingUI());
    }

    [Fact]
    public void A_forced_action_blocks_play_and_starting_a_level_empties_the_queue()
    {
        Add("animation", 0);
        var forced = Add("reward", 30, forced: true);
        level.Tap(Page.PlayButton);
        Assert.Equal(GameStates.MAIN_MENU, State);

        Assert.Equal(["animation", "reward"], runs);
        level.Advance(0.5f);
        // The button rests as long as the forced action is in the queue. It needs a frame after
        // the removal to wake up, and only then does the tap start the level.
        Assert.True(Page.PlayButtonUI.IsResting);

        Pipeline.RemoveOwnedAsyncAction(forced);
        level.Frame();
        Assert.False(Page.PlayButtonUI.IsResting);
        level.Tap(Page.PlayButton);
        Assert.Equal(GameStates.PLAYING, State);
        Assert.False(Pipeline.AnyActionInAsyncQueue);
    }

    [Fact]
    public void A_sync_action_that_queues_another_runs_once()
    {
        Pipeline.AddSyncActionToQueue(new(() =>
        {
            runs.Add("outer");
            // The inner action is queued while the outer one is still running. Adding it must not
            // start the outer one again.
            Pipeline.AddSyncActionToQueue(new(() => runs.Add("inner"), 0, "inner", forced: false));
        }, 0, "outer", forced: false));
        Assert.Equal(["outer", "inner"], runs);
    }

    /// <summary>
    /// Digits are the numbers of the offer types. An eligible type that declines takes up no place:
    /// with 0, 1 and 3 eligible and 1 declining, two are still queued. A negative maximum queues
    /// nothing, and where no offer is shown the stored type stays as it was.
    /// </summary>
    [Theory]
    [InlineData("RollingOffer", "01234", "", 3, 1, "234", "NoAds")]
    [InlineData("RollingOffer", "04", "", 3, 2, "40", "HotDeals")]
    [InlineData("SeasonPass", "013", "1", 2, 0, "30", "SeasonPass")]
    [InlineData("NoAds", "134", "", 2, 2, "34", "SeasonPass")]
    [InlineData("junk", "12", "", 1, 1, "1", "RollingOffer")]
    [InlineData("GoldRush", "01234", "", -2, 0, "", "GoldRush")]
    public void Session_offers_rotate_from_the_first_unseen_one(string stored, string eligible, string declining, int max, int shown, string queued, string next)
    {
        GlobalVariables.RemoteConfigRecord.SessionStartOfferPool = new(true, max);
        Preferences.SetText(SessionStartOfferPool.NextStartOfferTypePrefsKey, stored);
        foreach (var type in Enum.GetValues<SessionStartOfferType>())
            SessionStartOfferPool.Register(type, () => eligible.Contains($"{type:d}"), () => !declining.Contains($"{type:d}"));

        Assert.Equal(queued.Length, SessionStartOfferPool.TryQueueSelectedOffersForSessionStart());
        var offers = SessionStartOfferPool.QueuedOfferTypesForCurrentSession;
        foreach (var offer in offers.Take(shown))
            SessionStartOfferPool.NotifyOfferShown(offer);

        Assert.Equal(queued, string.Concat(offers.Select(static offer => (int)offer)));
        Assert.Equal(next, Preferences.GetText(SessionStartOfferPool.NextStartOfferTypePrefsKey));
    }

    /// <summary>
    /// Queues an action that only records its id and stays until it is removed. The returned object
    /// allows removal by reference, which also works where ids could be confused.
    /// </summary>
    MainPageEventPipelineAction Add(string id, int priority, bool forced = false)
    {
        var action = new MainPageEventPipelineAction(() => runs.Add(id), priority, id, forced);
        Pipeline.AddAsyncActionToQueue(action);
        return action;
    }
}
