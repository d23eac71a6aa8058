namespace Quenmarsh.Vellacor.Endless;

/// <summary>Remembers whether the newbie pack is still on offer.</summary>
public static class NewbieOfferHelper
{
    const string PurchasedKey = "NewbieOfferPurchased";

    /// <summary>Any purchase ends the offer.</summary>
    public static bool IsTaken => Preferences.GetFlag(PurchasedKey) || GlobalVariables.GameData.Player.IAP_Count > 0;

    public static void MarkAsPurchased()
    {
        Preferences.SetFlag(PurchasedKey, true);

        // If this fails, the purchase's save flushes again and reports it.
        Preferences.Flush();
    }
}
