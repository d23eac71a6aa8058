/*
 * Checks that calendar milestones pay their gift exactly once, through failed writes, refusals,
 * damaged data, kills and repeated openings. A completed level raises the win count; at a
 * milestone a claim is recorded, a popup presents it and the claim is then marked as presented.
 * Card packs travel separately under a delivery id of their own. Tests mostly set the count just
 * below a milestone with StartWith, raise one win and dismiss the popup with ClosePopup. Two
 * classes share the name SaveLoadController, hence the aliases.
 */
using GiftBox.Common;
using Quenmarsh.Calendar;
using Quenmarsh.Vellacor.Endless;
using CalendarSave = Quenmarsh.Calendar.SaveLoadController;
using MainSave = Quenmarsh.Vellacor.Endless.SaveLoadController;

namespace Game.Tests.Challenge;

public sealed class CalendarGiftTests
{
    /// <summary>
    /// Starting without gold makes the balance afterwards equal to what was paid.
    /// </summary>
    static readonly PreparedSave save = new(12, Gold: 0);

    static CalendarSave Days => CalendarSave.Instance!;

    static int Gold => GetSetPlayerDataValues.GetMoney();

    static List<CalendarClaim> Claims => GlobalVariables.GameData.CalendarClaims ?? [];

    [Theory]
    [InlineData(7, 100)]
    [InlineData(30, 500)]
    public void A_milestone_pays_once_whichever_write_is_interrupted(int milestone, int gold) => ClaimHarness.PaysOnce(
        save,
        level =>
        {
            // The harness may run this step again after an interrupted write. The win is raised
            // just when it is still missing, so a repeat does not count it twice.
            if (Days.GetLevelCompleteCountForGift() == milestone - 1)
                EventTypesCalendar.ON_LEVEL_COMPLETE.Raise();

            level.Advance(1.2f);
        },
        static () => Gold,
        gold,
        _ => StartWith(milestone - 1));

    [Fact]
    public void A_milestone_reached_on_a_full_disk_is_paid_once_it_has_room()
    {
        using var level = new PlayedLevel(save);
        StartWith(6);
        MainSave.Instance!.Facade = new(files: new FailingFiles(1, permanently: true));
        EventTypesCalendar.ON_LEVEL_COMPLETE.Raise();
        level.Advance(3);
        // While the write fails, neither gold nor a claim may appear, since a payment without its
        // record could be made again later.
        Assert.Equal((0, 0, false), (Gold, Claims.Count, MainSave.Instance.RequiresApplicationRestart));

        MainSave.Instance.Facade = new();
        level.IgnoreErrors();
        ClosePopup(level);
        Assert.Equal(100, Gold);
    }

    [Fact]
    public void Refused_milestones_are_paid_later_and_the_cycle_starts_again()
    {
        using var level = new PlayedLevel(save);
        var cycle = Days.GiftCycle;
        var hammers = BoosterInfo.Of(BoosterTypes.HAMMER).GetStock();
        // Claims are refused while another grant is running, so 31 wins pass all four milestones
        // without recording one.
        GrantInProgress.Run(new object(), static () =>
        {
            for (var won = 0; won < 31; won++)
                EventTypesCalendar.ON_LEVEL_COMPLETE.Raise();
        });
        Assert.Empty(Claims);

        for (var popup = 0; popup < 4; popup++)
            ClosePopup(level);

        // Milestones 7 and 30 give 100 and 500 gold, so 14 and 21 add the remaining 500. The
        // hammers are compared with the stock read beforehand.
        Assert.Equal((1100, hammers + 4), (Gold, BoosterInfo.Of(BoosterTypes.HAMMER).GetStock()));
        Assert.Equal([7, 14, 21, 30], Claims.Where(static claim => claim.PresentationCompleted).Select(static claim => claim.Milestone));
        Assert.Equal(0, Days.GetLevelCompleteCountForGift());
        Assert.NotEqual(cycle, Days.GiftCycle);
    }

    [Fact]
    public void A_save_from_before_gift_cycles_is_not_paid_again()
    {
        using var level = new PlayedLevel(save);
        Preferences.SetInt(CalendarSave.CompleteCountKey, 47);
        level.Advance(4);

        // 47 wins are one full cycle of 30 and 17 of the next. Milestones 7 and 14 lie below 17
        // but count as already paid, so no gold arrives.
        Assert.Equal((17, 0), (Days.GetLevelCompleteCountForGift(), Gold));
    }

    [Theory]
    [InlineData("{ not json")]
    [InlineData("""{ "CycleId": "a", "Milestone": 7, "Rewards": [{ "GiftType": 3, "GiftCount": -5 }] }""")]
    public void A_damaged_pending_claim_is_set_aside_and_prepared_again(string text)
    {
        using var level = new PlayedLevel(save);
        // The value is dropped; the read has to come before the count is set. A count found
        // without a cycle earns nothing, as with the 47 wins above, while here 7 must still pay.
        _ = Days.GiftCycle;
        Preferences.SetInt(CalendarSave.CompleteCountKey, 7);
        Preferences.SetText(CalendarSave.PendingClaimKey, text);
        level.Restart();
        level.Advance(2);

        // The unreadable or invalid text, such as one with a count of -5, is kept unchanged under
        // another key, and the milestone pays from a newly prepared claim.
        Assert.Equal((100, text), (Gold, Preferences.GetText("Calendar_PendingClaim_Damaged")));
        Assert.False(Preferences.Has(CalendarSave.PendingClaimKey));
    }

    [Fact]
    public void Packs_that_cannot_open_wait_without_blocking_the_home_page()
    {
        using var level = new PlayedLevel(save);
        GiftData[] gifts = [new(GiftBoxController.GiftTypes.PACK_PURPLE, 2), new(GiftBoxController.GiftTypes.PACK_BLUE, 1)];
        Assert.True(CalendarClaimPersistence.TryPrepare(7, gifts, out var claim));
        ClosePopup(level);
        level.Advance(3);

        Assert.Equal([ItemName.pack_purple, ItemName.pack_purple, ItemName.pack_blue], claim.Packs);
        // Two purple packs and one blue become three deliveries, numbered from 0, so 2 is the blue
        // one.
        Assert.Contains(claim.PackDeliveryId(2), Preferences.GetText("Calendar_PendingCollectionPacks"), StringComparison.Ordinal);
        Assert.False(claim.PresentationCompleted || GiveRewardPopup.IsShowing);
        // An undelivered pack leaves the claim unfinished, yet the player must still be able to
        // start a level.
        level.Tap(MainPageUIController.Instance!.PlayButton);
        Assert.True(level.Game.AdvanceUntil(static () => !HomeTurn.IsOnMainPage));
    }

    [Fact]
    public void A_milestones_pack_reaches_the_album_also_after_a_kill()
    {
        using var level = new PlayedLevel(new PreparedSave(45, "Friday 10:00", Gold: 0));
        CardPacks.EnterSeason();
        StartWith(6);
        EventTypesCalendar.ON_LEVEL_COMPLETE.Raise();
        ClosePopup(level);
        // The kill comes right after the popup closes, so the pack and the finished claim must
        // both be stored by then.
        level.Kill();

        Assert.Equal(1, level.OpenPacks());
        Assert.True(Claims[0].PresentationCompleted);
        Assert.True(The<IPackReceiver>()!.HasPackDelivery(Claims[0].PackDeliveryId(0)));
        Assert.Equal(100, Gold);
    }

    [Fact]
    public void On_the_calendar_a_milestones_pack_opens_right_after_its_popup_and_only_once()
    {
        using var level = new PlayedLevel(new PreparedSave(45, "Friday 10:00", Gold: 0));
        CardPacks.EnterSeason();
        MainPageFooterUIController.Instance!.OnClickCalendarButton();
        StartWith(6);
        EventTypesCalendar.ON_LEVEL_COMPLETE.Raise();
        ClosePopup(level);

        Assert.Equal(1, level.OpenPacks());
        Assert.True(Claims[0].PresentationCompleted && The<CalendarUI>()!.Object.IsActive);
        level.PressBack();
        // Leaving the calendar for the home page must not deliver the same pack a second time.
        Assert.Equal((0, true), (level.OpenPacks(), HomeTurn.IsOnMainPage));
    }

    [Fact]
    public void The_gift_box_pays_only_the_recorded_claim()
    {
        using var level = new PlayedLevel(save);
        StartWith(6);
        EventTypesCalendar.ON_LEVEL_COMPLETE.Raise();
        // The second opening goes through the same buttons and must find nothing left to pay.
        for (var opening = 0; opening < 2; opening++)
        {
            The<CalendarGiftBoxUI>()!.ChangeActivation(true);
            level.Tap(Texts.Get("GiftBox_Open"));
            level.Tap("CLAIM");
            level.Advance(1);
        }

        Assert.Equal(100, Gold);
        Assert.True(Assert.Single(Claims).PresentationCompleted);
    }

    /// <summary>Starts a cycle whose earlier milestones are paid.</summary>
    static void StartWith(int won)
    {
        // The count has to be set first, because preparing the cycle treats wins already there as
        // settled. After StartWith(6), one more win reaches milestone 7.
        Preferences.SetInt(CalendarSave.CompleteCountKey, won);
        Assert.True(CalendarClaimPersistence.TryPrepareLegacyCycle());
    }

    static void ClosePopup(PlayedLevel level)
    {
        // Waits for the popup to appear by itself, gives it a second, then closes it with the back
        // button and waits until it is gone, so that a following popup is not mistaken for this
        // one.
        Assert.True(level.Game.AdvanceUntil(static () => GiveRewardPopup.IsShowing));
        level.Advance(1);
        level.PressBack();
        Assert.True(level.Game.AdvanceUntil(static () => !GiveRewardPopup.IsShowing));
    }
}
