/*
 * Checks how a HomeTurn takes its place among the actions of the home page's pipeline. Request
 * queues the turn, the pipeline starts it when its time comes, and closing its screen removes it,
 * so that the next action can run. The tests put plain actions before or behind a turn to see who
 * waits for whom, and move the game on in small steps between the checks. Most use AddTurn, whose
 * screen is the daily bonus popup.
 */
using GiftBox.Common;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.LiveOps;

public sealed class HomeTurnTests
{
    static MainPageEventPipelineManager Pipeline => MainPageEventPipelineManager.Instance!;

    /// <summary>
    /// False both before the popup has been created and while its object is inactive.
    /// </summary>
    static bool IsOpen => TheCreated<DailyBonusUIController>() is { Object.IsActive: true };

    [Theory]
    [InlineData("button")]
    [InlineData("back")]
    [InlineData("hidden")]
    public void A_turn_removes_only_its_own_action_however_its_screen_closes(string way)
    {
        using var level = new PlayedLevel(new PreparedSave(9));
        var turn = AddTurn(static () => true);
        turn.Request();
        Assert.True(level.Game.AdvanceUntil(static () => IsOpen));
        level.Advance(0.6f);
        Assert.False(Pipeline.CanSkip);
        var starts = 0;
        // This action counts its start and never reports an end, so it has to stay in the queue
        // once it has begun.
        Pipeline.AddAsyncActionToQueue(new MainPageEventPipelineAction(() => starts++, 2000, "Other", false, false));

        // The last way hides the object without calling the popup's own close method, and the turn
        // must notice that too.
        if (way == "back")
            level.PressBack();
        else if (way == "button")
            DailyBonusUIController.Instance!.OnClickCloseButton();
        else
            DailyBonusUIController.Instance!.Object.SetActive(false);

        level.Advance(1);
        // One start shows that the turn made room. That the other action is still queued shows
        // that the turn removed its own entry and not the current one.
        Assert.Equal((false, true, true, 1), (turn.IsQueued, Pipeline.CanSkip, Pipeline.HasAsyncAction("Other"), starts));
    }

    [Fact]
    public void A_request_made_in_a_level_shows_at_home_once()
    {
        using var level = new PlayedLevel(new PreparedSave(9) { InLevel = true });
        var turn = AddTurn(static () => true);
        turn.Request();
        level.Win();

        Assert.True(level.AdvanceUntil(() => turn.IsShowing));
    }

    [Fact]
    public void A_turn_that_is_no_longer_wanted_shows_nothing()
    {
        using var level = new PlayedLevel(new PreparedSave(9));
        var asked = 0;
        // Wanted when first asked and no longer when asked again. The count of 2 proves that the
        // turn asks once more before it shows.
        AddTurn(() => ++asked == 1).Request();
        level.Advance(1);

        Assert.Equal((2, false, true), (asked, IsOpen, Pipeline.CanSkip));
    }

    /// <summary>The end of the scene also ends the animation for which the offer waits.</summary>
    [Fact]
    public void An_offer_that_waits_while_a_sign_in_replaces_the_scene_shows_in_the_next_one()
    {
        using var level = new PlayedLevel(new PreparedSave(26, "Wednesday 12:00") { InLevel = true });
        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        level.Advance(1.4f);
        // Without the stored date the offer doesn't count as shown today and can be queued.
        Preferences.Delete(HotDealController.ShownDateKey);
        Assert.True(HotDealController.Instance!.TryQueueForSessionStart());
        // The play button's action is still running, so the offer has to wait behind it when the
        // scene is replaced.
        Assert.Equal(MainPageUIController.PlayButtonActionID, Pipeline.CurrentAsyncAction?.ActionID);

        Scenes.Reload();
        Assert.True(level.AdvanceUntil(HomeTurn.IsOpen<HotDeal1Pack2UI>));
    }

    [Fact]
    public void An_offer_that_waits_holds_play_and_a_tap_brings_it_at_once()
    {
        using var level = new PlayedLevel(new PreparedSave(3, "2026-06-01T14:00"));
        level.Advance(3);
        // Its start does nothing and nobody ends it, so it holds the queue until the tap.
        Pipeline.AddAsyncActionToQueue(new MainPageEventPipelineAction(static () => { }, 0, "Animation", forced: false));
        var offer = AddTurn(static () => true);
        offer.CanWait = static () => true;
        offer.Request();
        level.Advance(1);
        Assert.Equal((true, false, false), (offer.IsQueued, offer.IsShowing, Pipeline.CanSkip));

        level.Tap(Scenes.Find<MainPageUIController>()!.PlayButton);
        // Checked without advancing the game, because the tap itself must bring the offer. A
        // second later the player is still at home, so the tap didn't start the level as well.
        Assert.True(offer.IsShowing);
        level.Advance(1);
        Assert.Equal((true, true), (IsOpen, GameStateManager.IsAtHome));
    }

    [Fact]
    public void On_the_way_to_a_level_a_forced_page_waits_for_one_that_is_open()
    {
        using var level = new PlayedLevel(new PreparedSave(9));
        level.Advance(3);
        HomeTurn.Install(
            Pipeline.Object.Scene!, "Result", 20, forced: false, static () => true, static () => HomeTurn.Popup(DailyBonusUIController.Instance)).Request();
        Assert.True(level.Game.AdvanceUntil(static () => IsOpen));
        var isNextOpen = false;
        Pipeline.AddAsyncActionToQueue(new MainPageEventPipelineAction(() => isNextOpen = true, 30, "Next", forced: true));
        // Asks for the forced actions while the unforced popup is open. The next page may open
        // only after that popup is closed.
        Pipeline.ShowForcedNow();
        level.Advance(1);
        Assert.False(isNextOpen);

        DailyBonusUIController.Instance!.OnClickCloseButton();
        level.Advance(1);
        Assert.True(isNextOpen);
    }

    [Fact]
    public void Play_goes_on_while_the_rewards_of_a_forced_turn_still_fly()
    {
        using var level = new PlayedLevel(new PreparedSave(9));
        level.Advance(3);
        var paid = 0;
        HomeTurn.Install(Pipeline.Object.Scene!, "Reward", 30, forced: true, static () => true, ShowReward).Request();
        level.Advance(1);
        level.PressBack();
        level.Advance(0.5f);
        // The rewards have left the popup but not arrived, and the turn still holds the queue.
        // This is the moment in which play must be possible.
        Assert.Equal((true, false), (GiveRewardPopup.IsFlying, Pipeline.CanSkip));

        level.Tap(Scenes.Find<MainPageUIController>()!.PlayButton);
        Assert.True(level.Game.AdvanceUntil(static () => !GameStateManager.IsAtHome, atMost: 1));
        level.Advance(5);
        // Leaving home during the flight must neither lose the payment callback nor run it twice.
        Assert.Equal((1, false), (paid, GiveRewardPopup.IsShowing));

        IEnumerator<Wait> ShowReward()
        {
            GiveRewardPopup.ShowGranted([new ItemReward(ItemName.money, 100)], () => paid++);
            // Keeps the turn going until the popup is gone, which includes the flight.
            yield return Wait.Until(static () => !GiveRewardPopup.IsShowing);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Rewards_fly_on_by_themselves_only_for_a_player_on_the_way_to_a_level_and_after_all_were_seen(bool isOnWay)
    {
        using var level = new PlayedLevel(new PreparedSave(9));
        level.Advance(3);
        if (isOnWay)
            Pipeline.ShowForcedNow();

        GiveRewardPopup.ShowGranted(Enumerable.Repeat(new ItemReward(ItemName.money, 100), 5));
        level.Advance(2.5f);
        // After 2.5 seconds the five rewards are still on show in both cases. At 4 seconds they
        // are gone for a player on the way to a level, and wait for anyone else.
        Assert.Equal((true, false), (GiveRewardPopup.IsShowing, GiveRewardPopup.IsFlying));

        level.Advance(1.5f);
        Assert.Equal(!isOnWay, GiveRewardPopup.IsShowing);
    }

    /// <summary>
    /// The screen is looked up when the turn shows and not when it is installed.
    /// </summary>
    static HomeTurn AddTurn(Func<bool> stillWanted) =>
        HomeTurn.Install(Pipeline.Object.Scene!, "Sample", 30, forced: true, stillWanted, static () => HomeTurn.Popup(DailyBonusUIController.Instance));
}
