/*
 * Turns game events into counts on the current chapter's record, from which MacroDDAManager later
 * computes scores. WhenActive subscribes the handlers; each checks its parameter, looks up the
 * chapter and does nothing if there is none. Boosters and play-ons are also registered for the
 * current level, so that the level's share of the score can be capped.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Counts boosters, play-ons and purchases into the current chapter's record.</summary>
public sealed class ChapterPerformanceController : Component
{
    static ChapterPerformance? Chapter => DDAController.Instance?.GetChapterPerformance();

    public static void ApplyIapPurchase(float fallbackPrice)
    {
        if (Chapter is not { } chapter)
            return;

        // MadeIAP is a flag that stays 1 however many purchases follow, while TotalIAP adds up
        // their prices.
        chapter.MadeIAP = 1;
        chapter.TotalIAP += fallbackPrice;
    }

    protected override void WhenActive()
    {
        this.Listen(EventTypesBooster.BOOSTER_CUSTOM_EVENT, OnBoosterCustomEvent);
        this.Listen(EventTypes.PLAYON, OnPlayOn);
        this.Listen(IAPResultType.PURCHASE_SUCCEED, OnIAPPurchaseSucceed);
    }

    static void OnBoosterCustomEvent(object? parameter)
    {
        if (parameter is not BoostersCustomParameters { BoosterSubType: BoosterSubTypes.USED } booster
            || GameStateManager.Instance?.GetCurrentGameState() == GameStates.CHALLENGE_MODE || Chapter is not { } chapter)
            return;

        var level = TrackedLevel;
        // The chapter count and the level's count must rise together. MacroDDAManager treats
        // chapter points that no level accounts for as untracked and doesn't cap them.
        switch (booster.BoosterType)
        {
            case BoosterTypes.RENT:
                chapter.RentUsedCount++;
                chapter.RegisterLevelScoreRentUsage(level);
                break;
            case BoosterTypes.FREE_MOVE:
                chapter.FreeMoveUsedCount++;
                chapter.RegisterLevelScoreFreeMoveUsage(level);
                break;
            case BoosterTypes.SHUFFLE:
                chapter.ShuffleUsedCount++;
                chapter.RegisterLevelScoreShuffleUsage(level);
                break;
            case BoosterTypes.HAMMER:
                chapter.HammerUsedCount++;
                chapter.RegisterLevelScoreHammerUsage(level);
                break;
            case BoosterTypes.SLOT_BUY:
                chapter.SlotBuyUsedCount++;
                // Returns before RegisterBoosterUsage and registers nothing for the level; slot
                // purchases have no weight in the chapter score either.
                return;
            default:
                return;
        }

        chapter.RegisterBoosterUsage();
    }

    /// <summary>-1 in versions that keep no level scores.</summary>
    static int TrackedLevel => DDAController.ShouldTrackLevelScore ? DDAState.Level : -1;

    static void OnPlayOn(object? parameter)
    {
        if (parameter is not PlayOnEventParameters { PlayOnType: PlayOnTypes.Free or PlayOnTypes.Purchased or PlayOnTypes.LifeSaver } || Chapter is not { } chapter)
            return;

        chapter.PlayOnUsedCount++;
        chapter.RegisterLevelScorePlayOnUsage(TrackedLevel);
    }

    static void OnIAPPurchaseSucceed(object? parameter)
    {
        // Without an IAPManager the price is 0, and the purchase still sets the MadeIAP flag.
        if (parameter is IAPPurchaseEventParameters { IAPResultType: IAPResultType.PURCHASE_SUCCEED } purchase)
            ApplyIapPurchase(IAPManager.Instance?.GetFallbackUsdPrice(purchase.IAPProductType) ?? 0);
    }
}
