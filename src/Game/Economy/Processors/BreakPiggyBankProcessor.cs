namespace Quenmarsh.Vellacor.Endless.IAP;

/// <summary>Empties the piggy bank into the player's gold.</summary>
public sealed class BreakPiggyBankProcessor(ProductRow row, List<MProduct> items) : IAPProcessorBase(row, items)
{
    const int FlyingCoins = 20;

    public override ProductAvailability Availability => PiggyBankController.CanBreak ? ProductAvailability.Ready : ProductAvailability.Unavailable;

    static GameData Save => GlobalVariables.GameData;

    /// <summary>The item list keeps the amount from when the catalogue was built; the grant pays the current one.</summary>
    public override IEnumerable<(ItemName Item, int Amount)> GetGrantedItems() =>
        [(ItemName.break_piggy_bank, 1), (ItemName.money, Save.PiggyBankMoneyAmount)];

    public override void OnPurchasesCompleted()
    {
        var amount = Save.PiggyBankMoneyAmount;
        if (TheCreated<PiggyBankPanelUIController>() is { Object.IsActive: true } panel)
            PurchaseFlights.FlyGold(panel.IAPUIItem.SpawnTransform, FlyingCoins);

        (Save.PiggyBankPreviousMoneyAmount, Save.PiggyBankMoneyAmount) = (0, 0);
        var change = new PiggyBankMoneyAddEventParameters(amount, -amount);
        EventTypesPiggyBank.PiggyBankMoneyChange.Raise(change);
        EventTypesPiggyBank.PiggyBankBreak.Raise(change);
        MoneyManager.Instance!.ChangeMoneyAmount(amount);
    }
}
