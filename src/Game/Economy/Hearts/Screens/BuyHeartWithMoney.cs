/*
 * Sells all missing hearts in one purchase. ShowOffer displays the count and price on activation
 * and after each heart count event; OnRewardedClicked computes both again, so the charge follows
 * the state at the click. The hearts are added in a callback of SpendMoney, after the balance has
 * dropped and before the money event is raised.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Refills the hearts for gold.</summary>
public sealed partial class BuyHeartWithMoney : Component
{
    const string Product = nameof(ItemName.heart);
    const float PulseScale = 1.05f;
    const float PulseSeconds = 0.5f;

    public static int GiveableHeartCount => HeartController.Instance?.MissingHearts ?? 0;

    /// <summary>A refill economy charges a full set, however many hearts are missing.</summary>
    public static int CalculatedPrice =>
        (GetSetPlayerDataValues.IsRefillType() ? HeartController.Instance?.maxHeartAmount ?? 0 : GiveableHeartCount)
        * (MainEconomyController.Instance?.GetHeartPrice() ?? 0);

    IMonetizationUITrackable? Owner => Object.GetInParents<IMonetizationUITrackable>();

    public void OnRewardedClicked()
    {
        // With a maximum of 5, 2 missing and 100 gold per heart, the price is 200, or 500 in a
        // refill economy. Both are read before the purchase changes the count they derive from.
        var (count, price) = (GiveableHeartCount, CalculatedPrice);
        if (count < 1 || HeartController.Instance is not { } hearts || MoneyManager.Instance is not { } money)
            return;

        if (!MonetizationUITracking.TryRaiseOwnerClick(Owner, Product, MonetizationUIType.vudo))
            CustomLogger.Log($"[MonetizationUI] Missing injected coin owner on {Object.Path}", CustomLogger.Color.Red);

        // MoneyManager lets the balance go negative, so this check must come before the spending.
        if (money.GetCurrentMoneyAmount() < price)
        {
            button.Refuse();
            EventTypes.NotEnoughMoneyForHeart.Raise();
            return;
        }

        HeartGain.Begin(button, count);
        money.SpendMoney(price, () => hearts.ChangeWithNextSave(count));
        SaveLoadController.Instance?.SaveGameData();
        EventManager.Instance?.SendTrade(Product, new(ItemType.currency, ItemName.money, price), new(ItemType.heart, ItemName.heart, count));
        HeartGain.End(count, HeartCountChangeType.Purchased, GainedType.Currency);
    }

    protected override void WhenActive()
    {
        this.Listen(EventTypes.HEART_COUNT_CHANGED, ShowOffer);
        ShowOffer();
        button.ScaleTo(PulseScale, PulseSeconds).With(Ease.InOutSine).Forever(toAndFro: true).UntilHidden();
        MonetizationUITracking.RaiseImpression(Product, Owner?.MonetizationLocation ?? "");
    }

    /// <summary>
    /// The pulse can end at any scale up to 1.05, so the size is reset here.
    /// </summary>
    protected override void WhenInactive() => button.Object.Transform.Scale = Vector3.One;
}
