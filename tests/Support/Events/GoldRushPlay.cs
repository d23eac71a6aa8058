using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests;

/// <summary>Steps that the tests of the gold rush share.</summary>
public static class GoldRushPlay
{
    public static readonly PreparedSave Player = new(45, "Monday 12:00", Gold: 0);

    public static DrillOfferController Offer => DrillOfferController.Instance!;

    public static int Gold => GetSetPlayerDataValues.GetMoney();

    public static bool IsPopupOpen => HomeTurn.IsOpen<DrillOfferMainPopupController>();

    public static PreparedSave Offered(this PreparedSave save) => save with { OfferedEvents = [LiveOpKey.DrillOffer] };

    /// <summary>Reports won levels, as the level's end does.</summary>
    public static void Win(int levels = 1)
    {
        for (var i = 0; i < levels; i++)
            EventTypes.LEVEL_UP.Raise(new LevelUpEParams(1, GetSetPlayerDataValues.GetCheckPointRealStage(), isRealCheckPoint: true, attemptCount: 1));
    }

    /// <summary>Moves the clock forward to a time in the week, and lets the game notice.</summary>
    public static void SkipTo(this PlayedLevel level, DayOfWeek day, double hour)
    {
        var now = TimeZoneInfo.ConvertTimeFromUtc(level.Host.Utc, level.Host.Zone);
        var then = now.Date.AddDays(((int)day - (int)now.DayOfWeek + 7) % 7).AddHours(hour);
        level.Host.Utc += (then > now ? then : then.AddDays(7)) - now;
        level.Advance(1.5f);
    }

    /// <summary>Buys the tier on offer through the store, and closes the result.</summary>
    public static void BuyTier(this PlayedLevel level)
    {
        level.Buy(Offer.GetCurrentTierProductType());
        level.Tap("CONTINUE");
        level.Advance(1);
    }

    public static void OpenPopup(this PlayedLevel level)
    {
        Offer.Turns.QueueMainPopupFromButton(DrillOfferOpenSource.HomePage);
        level.WaitFor<DrillOfferMainPopupController>();
        level.WaitUntilIdle();
    }

    public static void ClosePopup(this PlayedLevel level)
    {
        level.WaitUntilIdle();
        level.PressBack();
        level.Advance(0.5f);
        Assert.False(IsPopupOpen);
    }

    /// <summary>Waits for the end of whatever the popup plays.</summary>
    public static void WaitUntilIdle(this PlayedLevel level) =>
        Assert.True(level.Game.AdvanceUntil(static () => !DrillOfferMainPopupController.Instance!.IsCloseBlockedByAnimation));

    public static void EnterLevel(this PlayedLevel level)
    {
        level.Tap(MainPageUIController.Instance!.PlayButton);
        Assert.True(level.Game.AdvanceUntil(static () => GameStateManager.Instance!.CheckGameState(GameStates.PLAYING)));
    }

    public static void GoHome(this PlayedLevel level)
    {
        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        level.Advance(0.5f);
    }

    /// <summary>After a purchase the popup opens by itself and drops the padlocks.</summary>
    public static void DropPadlocks(this PlayedLevel level)
    {
        level.WaitFor<DrillOfferMainPopupController>();
        level.ClosePopup();
    }

    /// <summary>The popup opens by itself and pays the full carts of an ended cycle.</summary>
    public static void TakePayout(this PlayedLevel level)
    {
        Assert.True(Offer.IsExpiredClaimRecoveryPresentationActive);
        level.WaitFor<DrillOfferMainPopupController>();
        level.ClosePopup();
        Assert.False(Offer.IsExpiredClaimRecoveryPresentationActive);
        level.Advance(1.5f);
    }
}
