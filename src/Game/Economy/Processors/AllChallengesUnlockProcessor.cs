/*
 * Grants by saving a flag, raising an event and refreshing the calendar's button; the base call
 * does this and reports the purchase before the popup appears.
 */
using Quenmarsh.Calendar;

namespace Quenmarsh.Vellacor.Endless.IAP;

/// <summary>Unlocks every level of the challenge calendar.</summary>
public sealed class AllChallengesUnlockProcessor(ProductRow row, List<MProduct> items) : IAPProcessorBase(row, items)
{
    public const string UnlockedKey = "Calendar_Unlocked_All_Levels";

    public override PurchaseResult ProcessPurchase(StoreProduct product)
    {
        var result = base.ProcessPurchase(product);
        ResultPopups?.ShowSuccessPopup(product);
        return result;
    }

    public override void OnPurchasesCompleted()
    {
        // Saved first, so an event handler that reads the flag already finds it set.
        Preferences.SetFlag(UnlockedKey, true);
        EventTypesCalendar.UNLOCK_ALL_CHALLENGES_PURCHASED.Raise();
        CalendarManager.Instance?.UpdateUnlockButton();
    }
}
