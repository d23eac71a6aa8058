/*
 * Checks how an album is bound to its season while the clock, time zone, calendar and stored text
 * change under it, and that rewards are paid once. An entered season stays active after its end
 * until TransitionToNextSeason runs or the end is handled at a start; until then
 * HasPendingOfflineTransition reports it. The claim tests go through TryClaim, which records the
 * reward, and Complete, which finishes it, with kills in between. Album, season and claims are
 * shared global state, so values to compare are read before the step that changes them.
 */
using LiveOpCalendar;
using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;
using static Game.Tests.CardPacks;

namespace Game.Tests;

public sealed class CollectionSeasonTests
{
    /// <summary>
    /// Sixteen years of 365 days are 140,160 hours. Leap days are left out, which does no harm as
    /// the same number is used to go back and to return.
    /// </summary>
    const double YearsInHours = 16 * 365 * 24;

    static readonly PreparedSave player = new(45, "Monday 12:00");
    /// <summary>
    /// A time after season 4 has ended, when season 1 is running.
    /// </summary>
    static readonly DateTime nextSeason = new(2027, 1, 2, 12, 0, 0, DateTimeKind.Utc);

    static CollectionManager Seasons => CollectionManager.Instance!;

    /// <summary>
    /// The furthest offsets in use to the east and to the west of UTC.
    /// </summary>
    [Theory]
    [InlineData(14)]
    [InlineData(-12)]
    public void A_change_of_time_zone_keeps_the_season(int hours)
    {
        using var level = new PlayedLevel(player);
        EnterSeason();
        var cycleId = CollectionClaimPersistence.CurrentCycleId;

        level.Host.Zone = TimeZoneInfo.CreateCustomTimeZone("Far", TimeSpan.FromHours(hours), "Far", "Far");
        // The season is worked out again at the start, now in the other zone. A cycle id that
        // depended on local time would change and cut the album off from its claims.
        level.Restart();

        Assert.False(Seasons.HasPendingOfflineTransition);
        Assert.Equal(cycleId, CollectionClaimPersistence.CurrentCycleId);
    }

    [Fact]
    public void An_entered_season_stays_until_the_transition_and_each_new_cycle_ends_it()
    {
        using var level = new PlayedLevel(player);
        EnterSeason(album => (album.starBalance, album.ownedCardIDs, album.persistedPackDeliveryIds) = (70, [40101], ["old"]));

        level.Host.Utc = nextSeason;
        level.Restart();
        // The calendar has moved on, but the album is still shown as season 4. The change is
        // merely pending until the player is led through it.
        Assert.Equal((4, true), (Season.seasonID, Seasons.HasPendingOfflineTransition));

        Seasons.TransitionToNextSeason();
        Assert.Equal((1, 0, 0, 2), (Season.seasonID, Album.starBalance, Album.ownedCardIDs.Count, Album.userHistoricalCollectionID));
        // The ids of delivered packs outlive the album's reset, or an old delivery could be given
        // a second time.
        Assert.True(CollectionSaveManager.Instance!.HasPackDelivery("old"));

        EnterSeason();
        Assert.False(Seasons.HasPendingOfflineTransition);
        // Leads to 7 March 2027, in a later cycle. The season entered in January must then count
        // as ended.
        level.Host.Utc = nextSeason.AddMonths(2).AddDays(5);
        Assert.True(Seasons.HasPendingOfflineTransition);
    }

    [Fact]
    public void A_running_season_goes_on_when_its_start_is_moved()
    {
        using var level = new PlayedLevel(player);
        EnterSeason(album => album.starBalance = 70);
        var cycleId = CollectionClaimPersistence.CurrentCycleId;
        var calendar = LiveOpsCalendarBasicRegistry.ActiveCalendarDTO;
        // Moves the start day of the running season's calendar entry, as a calendar update from
        // outside would.
        calendar.liveOpCalendarDayOfWeekDTOs!.Find(entry => entry?.variantName == "Space")!.startDay = 5;
        LiveOpsCalendarBasicRegistry.SetLiveOpsCalendarFromDTO(calendar);

        Seasons.UpdateSeasonFromCalendar();
        level.Host.Utc = nextSeason;
        // With the old start day the season would be over at this time. It now runs on with the
        // same cycle id, so stars and claims stay valid, and it ends within the next four days.
        Assert.Equal((4, false, 70, cycleId), (Season.seasonID, Seasons.HasPendingOfflineTransition, Album.starBalance, CollectionClaimPersistence.CurrentCycleId));
        level.Host.Utc = nextSeason.AddDays(4);
        Assert.True(Seasons.HasPendingOfflineTransition);
    }

    /// <summary>An empty battery starts the clock in 2010, when there were no seasons.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_clock_that_is_far_behind_does_not_close_the_album(bool hasEntered)
    {
        using var level = new PlayedLevel(player);
        if (hasEntered)
            EnterSeason();

        level.SkipHours(-YearsInHours);
        level.Restart();
        // With no season in 2010, packs stay visible to a player who had entered one before the
        // clock fell back, and stay hidden from one who had not.
        Assert.Equal(hasEntered, CollectionPackRewardHelper.IsPackVisible);
        if (hasEntered)
        {
            CollectionPackRewardHelper.OpenPackFromItemNames([ItemName.pack_blue], true, "Test");
            Assert.Equal(1, level.OpenPacks());
        }

        level.SkipHours(YearsInHours);
        level.Advance(1);
        // Once the clock is right again, season 4 goes on without a transition. The opened pack
        // has left cards in the album of the player who had entered.
        Assert.Equal((4, hasEntered, false), (Season.seasonID, Album.ownedCardIDs.Count > 0, Seasons.HasPendingOfflineTransition));
    }

    [Fact]
    public void A_season_joined_while_the_clock_was_ahead_waits_for_its_time()
    {
        using var level = new PlayedLevel(player with { OfferedEvents = [LiveOpKey.Collection] });
        // Sixty days ahead another season is running, and the album is filled there with 70 stars
        // and a card.
        level.SkipHours(60 * 24);
        level.Kill();
        EnterSeason(album => (album.starBalance, album.ownedCardIDs) = (70, [10101]));

        level.SkipHours(-60 * 24);
        // Marks the hot deal as already shown today, so that it does not come up in place of the
        // offer.
        Preferences.SetText(HotDealController.ShownDateKey, HotDealController.Today);
        level.Restart();
        level.WaitFor<CollectionOfferCanvas>();
        // The current season starts with an empty album. The one from the future is put aside and
        // not mixed into it.
        Assert.Equal((4, 0), (Season.seasonID, Album.starBalance));
        Instances.The<CollectionOfferCanvas>()!.OnClickCloseButton();
        Assert.Equal(1, level.OpenPacks());

        level.SkipHours(60 * 24);
        level.Kill();
        Assert.True(Seasons.HasPendingOfflineTransition);
        Seasons.TransitionToNextSeason();
        // When its time has come, the album from before returns with its 70 stars, and its offer
        // counts as shown.
        Assert.Equal((1, 70, true), (Season.seasonID, Album.starBalance, Album.IsOfferShown));
    }

    /// <summary>
    /// The cases are text that was cut off, a list that is null, a balance below zero, and an array
    /// in place of an object. The last three are valid JSON, so parsing alone would not catch them.
    /// </summary>
    [Theory]
    [InlineData("{ \"ownedCardIDs\": [1,")]
    [InlineData("{ \"ownedCardIDs\": null, \"IsOfferShown\": true }")]
    [InlineData("{ \"starBalance\": -5 }")]
    [InlineData("[]")]
    public void A_damaged_album_is_kept_aside(string text)
    {
        using var level = new PlayedLevel(player);
        Preferences.SetText(CollectionSaveManager.SAVE_KEY, text);
        level.Restart();

        Assert.Equal((4, 0), (Season.seasonID, Album.starBalance));
        // The text is kept unchanged under a second key, while the game goes on with an empty
        // album.
        Assert.Equal(text, Preferences.GetText($"{CollectionSaveManager.SAVE_KEY}_Damaged"));
    }

    /// <summary>
    /// A set pays 100. A damaged album is begun anew and its set is paid again, which makes 200. An
    /// older copy still matches the recorded claim, so it stays at 100.
    /// </summary>
    [Theory]
    [InlineData(true, 200)]
    [InlineData(false, 100)]
    public void An_album_that_is_damaged_or_older_than_its_claims_does_not_block_the_seasons_end(bool isDamaged, int paidGold)
    {
        using var level = new PlayedLevel(player);
        var gold = GetSetPlayerDataValues.GetMoney();
        EnterSeason(FindThirdSet);
        // The album as stored before the claim. Put back later, it lacks the claimed set although
        // the claim itself is recorded.
        var beforeClaim = Preferences.GetText(CollectionSaveManager.SAVE_KEY);
        ClaimAndComplete(Season.allSets[2]);

        Preferences.SetText(CollectionSaveManager.SAVE_KEY, isDamaged ? "{" : beforeClaim);
        level.Restart();
        EnterSeason(FindThirdSet);
        level.Advance(2);

        Assert.True(CollectionSeasonEnd.TryClaimOpenRewards());
        Assert.Equal(gold + paidGold, GetSetPlayerDataValues.GetMoney());
    }

    /// <summary>
    /// The third set pays 100 gold, which may arrive once however often the claim is tried.
    /// </summary>
    [Fact]
    public void A_set_is_paid_once() => ClaimHarness.PaysOnce(
        player, _ => ClaimAndComplete(Season.allSets[2]), GetSetPlayerDataValues.GetMoney, 100, _ => EnterSeason(FindThirdSet));

    /// <summary>The claim is only completed when its popup closes.</summary>
    [Fact]
    public void A_set_whose_popup_was_open_when_the_program_ended_is_not_shown_again()
    {
        using var level = new PlayedLevel(player);
        EnterSeason(FindThirdSet);
        Assert.True(CollectionClaimPersistence.TryClaim(CollectionClaimPersistence.CurrentCycleId, Season.allSets[2], out var claim));
        CollectionClaimPersistence.ShowPopup(claim, onCompleted: null);
        level.Advance(1);
        Assert.True(GiftBox.Common.GiveRewardPopup.IsShowing);

        // The popup was open but not closed, so the claim is still incomplete at this moment. The
        // next start has to complete it without showing the popup again.
        level.Kill();
        Assert.False(level.Game.AdvanceUntil(static () => GiftBox.Common.GiveRewardPopup.IsShowing, atMost: 5));
        Assert.True(GlobalVariables.GameData.CollectionClaims![0].Completed);
    }

    /// <summary>
    /// The watched sum joins gold and loop index, so 2501 stands for 2500 gold and one step into
    /// the loop. Either part happening twice would change it.
    /// </summary>
    [Fact]
    public void The_grand_prize_is_paid_once_and_starts_the_loop() => ClaimHarness.PaysOnce(
        player, _ => ClaimAndComplete(null), () => GetSetPlayerDataValues.GetMoney() + Album.currentLoopIndex, 2501,
        _ => EnterSeason(ClaimAllSets));

    [Theory]
    [InlineData(null)]
    [InlineData("badge_unknown")]
    public void The_grand_prize_unlocks_its_badge_and_an_unknown_badge_does_not_block_it(string? badgeId)
    {
        using var level = new PlayedLevel(player);
        EnterSeason();
        // Neither claim is due yet: the sets are unpaid, and the cards of the first one are
        // missing. Both must be refused.
        Assert.False(CollectionClaimPersistence.TryClaim(CollectionClaimPersistence.CurrentCycleId, null, out _));
        Assert.False(CollectionClaimPersistence.TryClaim(CollectionClaimPersistence.CurrentCycleId, Season.allSets[0], out _));

        ClaimAllSets(Album);
        var badge = Season.ActiveBadgeID;
        Assert.True(CollectionClaimPersistence.TryClaim(CollectionClaimPersistence.CurrentCycleId, null, out var claim));
        // Replaces the badge after the claim was recorded and before it is completed. With null
        // the real badge stays in place.
        claim.BadgeId = badgeId ?? claim.BadgeId;
        level.Advance(1.5f);

        Assert.Equal((true, 1, false), (claim.Completed, Album.currentLoopIndex, Album.IsOfferShown));
        // The real badge is unlocked if the claim names it. An unknown one leaves it locked, yet
        // the claim completes and the loop begins in both cases.
        Assert.Equal(badgeId is not null, UserProfileUnlockRuntimeController.Instance!.IsLocked(badge));
    }

    [Fact]
    public void The_seasons_end_pays_the_last_set_and_the_grand_prize_and_the_next_season_is_no_loop()
    {
        using var level = new PlayedLevel(player);
        EnterSeason(ClaimAllSets);
        // Taking one set back out makes the grand prize depend on it. The set has to be paid
        // first, and the prize becomes due through that.
        Album.claimedSetRewardIDs.Remove(Season.allSets[2].setID);
        var gold = GetSetPlayerDataValues.GetMoney();
        level.Host.Utc = nextSeason;

        Assert.True(CollectionSeasonEnd.TryClaimOpenRewards());
        level.Kill();

        // The 2600 are 100 for the set and 2500 for the grand prize. The loop index is 0 because a
        // regular season follows, not a repeat of the old one.
        Assert.Equal((gold + 2600, 1, 0), (GetSetPlayerDataValues.GetMoney(), Season.seasonID, Album.currentLoopIndex));
        Assert.False(MainPageEventPipelineManager.Instance!.HasAsyncAction(CollectionUIManager.SEASON_COMPLETION_ACTION_ID));
    }

    static void FindThirdSet(CollectionSaveData album) => album.ownedCardIDs = Season.allSets[2].Cards.ConvertAll(card => card.id);

    /// <summary>
    /// Fills both the cards and the claimed sets, which leaves the grand prize as the one open
    /// reward.
    /// </summary>
    static void ClaimAllSets(CollectionSaveData album) =>
        (album.ownedCardIDs, album.claimedSetRewardIDs) = ([.. Season.AllCards.Select(card => card.id)], Season.allSets.ConvertAll(set => set.setID));

    /// <summary>
    /// A null set stands for the grand prize. A refused claim is passed over silently, so repeated
    /// calls are possible and the caller has to check the payment.
    /// </summary>
    static void ClaimAndComplete(CollectionSetData? set)
    {
        if (CollectionClaimPersistence.TryClaim(CollectionClaimPersistence.CurrentCycleId, set, out var claim))
            CollectionClaimPersistence.Complete(claim);
    }
}
