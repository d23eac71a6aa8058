namespace Quenmarsh.Vellacor.Endless;

/// <summary>What it costs to open the slot, and the price that the level's values keep beside it.</summary>
partial class SlotSystem
{
    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    /// <summary>What the player pays now.</summary>
    public float GetSlotCurrentPrice() => SlotLocked.SlotAdaptedPrice;

    public void SetSlotCurrentPrice(float value) => SlotLocked.SetSlotCurrentPrice(value);

    public int GetSlotOpenPrice() => SlotLocked.GetSlotOpenPrice();

    public void HalveThePriceOfClosedSlot()
    {
        if (Level.AdaptiveDiscount)
            DecreaseSlotPriceToCurrentMoneyAmount();
        else
            SetSlotCurrentPrice(DownToTen(GetSlotOpenPrice() / 2f));
    }

    /// <summary>Down to what the player has.</summary>
    public void DecreaseSlotPriceToCurrentMoneyAmount() => SetSlotCurrentPrice(DownToTen(Level.CurrentMoneyAmount));

    public void SetNormalPriceToClosedSlot() => SetSlotCurrentPrice(GetSlotOpenPrice());

    static int DownToTen(float price) => (int)price / 10 * 10;
}
