/*
 * Credits the pack through the inherited Grant, after starting coin and booster flights from the
 * shop card if there is one. The flights only decorate: without a card the player still receives
 * everything.
 */
using static Quenmarsh.Vellacor.Endless.IAPRewardType;

namespace Quenmarsh.Vellacor.Endless.IAP;

/// <summary>Delivers the early packs and no-ads products without a popup. Their contents fly from the shop card.</summary>
public sealed class DirectPackProcessor(ProductRow row, List<MProduct> items) : IAPProcessorBase(row, items)
{
    bool IsElite => Family == ProductFamily.EarlyElite;

    public override void OnPurchasesCompleted()
    {
        if (ShopController.Instance?.GetSpesificIAPUIItem(ProductType) is { } card)
            FlyFrom(card);

        // Grant skips rewards with amount 0, so the list can name more than the product holds. The
        // family changes only the order.
        Grant(IsElite ? [Coins, ShuffleBooster, HammerBooster, FreeMoveBooster, NoAds] : [Coins, HammerBooster, ShuffleBooster, FreeMoveBooster, NoAds]);
    }

    void FlyFrom(IAPUIItem card)
    {
        if (AmountOf(Coins) > 0)
            PurchaseFlights.FlyGold(IsElite ? card.SpawnTransform : card.Object);

        IAPRewardType[] boosters = IsElite ? [ShuffleBooster, HammerBooster, FreeMoveBooster] : [FreeMoveBooster, HammerBooster, ShuffleBooster];
        foreach (var booster in boosters.Where(booster => AmountOf(booster) > 0))
            PurchaseFlights.FlyBooster(booster, card, AmountOf(booster));
    }
}
