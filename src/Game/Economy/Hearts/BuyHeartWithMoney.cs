/*
 * Sells the missing hearts for coins. WhenActive shows the offer and has it refreshed when the
 * heart count changes; a click works out count and price again, refuses if the balance is too low,
 * and otherwise gives the hearts, takes the coins, saves and then reports the trade.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Fills the player's hearts up for coins.</summary>
public sealed partial class BuyHeartWithMoney : Component
{
    const string Product = "heart";

    /// <summary>
    /// With 3 of 5 hearts this is 2. At 100 coins per heart the price is then 200, or 500 for the
    /// refill type.
    /// </summary>
    public static int GiveableHeartCount => HeartController.Instance is { } hearts ? hearts.GetMaxHeartAmount() - hearts.currentHeartAmount : 0;

    /// <summary>Some economies sell only all hearts together, however many are missing.</summary>
    public static int CalculatedPrice =>
        (GetSetPlayerDataValues.IsRefillType() ? HeartController.Instance?.GetMaxHeartAmount() ?? 0 : GiveableHeartCount)
        * (MainEconomyController.Instance?.GetHeartPrice() ?? 0);

    /// <summary>Of the screen that it stands on.</summary>
    string MonetizationLocation => Object.GetInParents<IMonetizationUITrackable>()?.MonetizationLocation ?? "";

    protected override void WhenActive()
    {
        this.Listen(EventTypes.HEART_COUNT_CHANGED, ShowOffer);
        ShowOffer(null);
        MonetizationUITracking.RaiseImpression(Product, MonetizationLocation);
    }

    void OnRewardedClicked()
    {
        // Both are read before the purchase, because they depend on the current heart count, which
        // the purchase changes.
        var (count, price) = (GiveableHeartCount, CalculatedPrice);
        if (count < 1 || HeartController.Instance is not { } hearts || MoneyManager.Instance is not { } money)
            return;

        // Raised before the balance check, so a refused click is tracked too.
        MonetizationUITracking.RaiseClick(Product, MonetizationLocation, MonetizationUIType.vudo);
        if (money.GetCurrentMoneyAmount() < price)
        {
            EventTypes.NotEnoughMoneyForHeart.Raise();
            button.Refuse();
            return;
        }

        var player = GlobalVariables.GameData.Player;
        // Counts hearts, while the step count below counts purchases: buying 3 at once adds 3 here
        // and 1 there.
        player.HeartPurchaseCount += count;
        player.HeartPurchaseStepCount++;
        hearts.ChangeWithNextSave(count);
        money.SpendMoney(price);
        // Saved after both changes, so that one save holds the hearts and their payment.
        SaveLoadController.Instance?.SaveGameData();
        EventManager.Instance?.SendTrade(Product, new(ItemType.currency, ItemName.money, price), new(ItemType.heart, ItemName.heart, count));
        hearts.RaiseCountChanged(count, HeartCountChangeType.Purchased, GainedType.Currency);
    }
}
