/*
 * Follows the order in which the collection's pages take their turns in the main page's pipeline:
 * the offer, the season's end, the transition and the packs of a reward. The tests raise the
 * game's events or call a canvas's handlers directly, then ask the pipeline for waiting actions by
 * id and check which canvases are open. Time moves when the level is told to advance, so a check
 * right after an event sees what was queued at once.
 */
using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;
using static Engine.Instances;
using static Game.Tests.CardPacks;

namespace Game.Tests;

public sealed class CollectionFlowTests
{
    static readonly PreparedSave player = new(45, "Monday 12:00");

    static CollectionUIManager Flow => CollectionUIManager.Instance!;

    static MainPageEventPipelineManager Pipeline => MainPageEventPipelineManager.Instance!;

    /// <summary>
    /// The first two cases differ by one level, around the unlock level 32. The third has the level
    /// but a date at which no season runs.
    /// </summary>
    [Theory]
    [InlineData(31, "Monday 12:00", false)]
    [InlineData(32, "Monday 12:00", true)]
    [InlineData(32, "2026-01-05T12:00", false)]
    public void The_offer_needs_the_unlock_level_and_a_running_season(int stage, string time, bool isOffered)
    {
        using var level = new PlayedLevel(new PreparedSave(stage, time));
        EventOffers.Allow(LiveOpCalendar.LiveOpKey.Collection);

        EventTypes.ReturnedMainMenuAfterCheckPointReached.Raise();

        Assert.Equal(isOffered, Pipeline.HasAsyncAction(CollectionUIManager.OFFER_ACTION_ID));
    }

    /// <summary>
    /// The unlock level is 32, so levels 32 and 33 are the two at which the offer gives way. From
    /// 34 on it joins the queue behind the other pages.
    /// </summary>
    [Theory]
    [InlineData(33, false)]
    [InlineData(34, true)]
    public void The_offer_gives_way_to_other_pages_only_for_two_levels(int stage, bool isOffered)
    {
        using var level = new PlayedLevel(new PreparedSave(stage, "Monday 12:00"));
        EventOffers.Allow(LiveOpCalendar.LiveOpKey.Collection);
        // Two forced pages are queued before the event, so the offer finds the pipeline already in
        // use.
        foreach (var result in new[] { "race", "quest" })
            Pipeline.AddAsyncActionToQueue(new(static () => { }, 0, result, forced: true));

        EventTypes.ReturnedMainMenuAfterCheckPointReached.Raise();

        Assert.Equal(isOffered, Pipeline.HasAsyncAction(CollectionUIManager.OFFER_ACTION_ID));
    }

    [Fact]
    public void A_restart_of_the_pipeline_does_not_bring_the_closed_offer_back()
    {
        using var level = new PlayedLevel(player);
        // Marks the tour as done, so that closing the offer does not lead on to it.
        Album.IsTutorialShown = true;
        Flow.ShowOfferCanvas();
        Assert.True(level.Game.AdvanceUntil(() => IsOpen<CollectionOfferCanvas>()));
        The<CollectionOfferCanvas>()!.OnClickCloseButton();

        Pipeline.TryStartAsyncActionQueueIfPossible();

        Assert.False(IsOpen<CollectionOfferCanvas>());
        // Closing the offer still grants the welcome pack. It is opened first, as tuple elements
        // are evaluated in order, and the queue is checked afterwards.
        Assert.Equal((1, false), (level.OpenPacks(), Pipeline.HasAsyncAction(CollectionUIManager.OFFER_ACTION_ID)));
    }

    [Theory]
    [InlineData(ItemName.money, 1)]
    [InlineData(ItemName.none, 0)]
    public void The_season_end_leads_to_the_next_offer_past_a_waiting_or_unpayable_grand_prize(ItemName prize, int claims)
    {
        using var level = new PlayedLevel(player);
        // With each set already paid, the grand prize is the one reward left. Money can be paid
        // and makes one claim, while none cannot be paid and must not hold up the season's end.
        EnterSeason(album => album.claimedSetRewardIDs = Season.allSets.ConvertAll(set => set.setID));
        Season.ActiveGrandPrizeRewards[0].itemName = prize;
        level.Host.Utc = new DateTime(2027, 1, 2, 12, 0, 0, DateTimeKind.Utc);
        CollectionEventTypes.SEASON_ENDED.Raise();
        // A completed set would normally ask for the completion page. Raised after the season's
        // end, it must not bring that page up or leave it waiting.
        CollectionEventTypes.SET_COMPLETED.Raise();

        Assert.True(level.Game.AdvanceUntil(() => IsOpen<CollectionSeasonTransitionCanvas>()));
        The<CollectionSeasonTransitionCanvas>()!.OnClickContinueButton();
        Assert.True(level.Game.AdvanceUntil(() => IsOpen<CollectionOfferCanvas>()));
        The<CollectionOfferCanvas>()!.OnClickCloseButton();

        // The list of claims may be null if nothing was claimed, which counts as 0.
        Assert.Equal((1, claims), (level.OpenPacks(waitSeconds: 1), GlobalVariables.GameData.CollectionClaims?.Count ?? 0));
        Assert.False(IsOpen<CollectionSeasonCompletionCanvas>() || Pipeline.HasAsyncAction(CollectionUIManager.SEASON_COMPLETION_ACTION_ID));
    }

    [Fact]
    public void The_packs_of_a_set_reward_open_once_after_a_kill()
    {
        using var level = new PlayedLevel(player);
        var set = Season.allSets[0];
        EnterSeason(album => album.ownedCardIDs = set.Cards.ConvertAll(card => card.id));
        var reward = Season.GetSetReward(set)!;
        (reward.itemName, reward.amount, reward.scaledAmount) = (ItemName.pack_brown, 2, 2);

        // The claim is recorded but not completed when the game ends. The next start has to
        // deliver its two packs, and the start after that must find nothing left.
        Assert.True(CollectionClaimPersistence.TryClaim(CollectionClaimPersistence.CurrentCycleId, set, out _));
        level.Kill();
        Assert.Equal(2, level.OpenPacks());
        level.Kill();

        Assert.Equal((0, set.setID), (level.OpenPacks(), Album.claimedSetRewardIDs.Single()));
    }

    /// <summary>
    /// Unlike a wait, this lets no time pass. A canvas that was created but is inactive counts as
    /// closed.
    /// </summary>
    static bool IsOpen<T>() where T : Component => TheCreated<T>() is { Object.IsActive: true };
}
