namespace Quenmarsh.Vellacor.Endless;

/// <summary>Adapts the stored price of a table's first locked slot to the player's gold.</summary>
public static class SlotPriceManipulation
{
    const float LowestPrice = 500;
    const float HighestPrice = 2500;

    /// <summary>No discount for those who can pay anyway, if the level says so.</summary>
    public static void DiscountingSlotPrice(SlotController slotController)
    {
        if (slotController.GetFirstLockedSlot() is not { } locked)
            return;

        var level = GlobalVariables.CurrentLevelData;
        if (level.SlotPriceDiscountOffIfHasAmountMoneyToBuy && level.CurrentMoneyAmount >= locked.GetSlotCurrentPrice())
            return;

        locked.HalveThePriceOfClosedSlot();
    }

    /// <summary>A little less than the player has, or will have soon.</summary>
    public static void AdaptiveSetFirstLockedSlotPrice(SlotController slotController, float giveableMoneyAmount)
    {
        var level = GlobalVariables.CurrentLevelData;
        if (level.Slots.Find(static slot => slot.slotType == SlotType.SlotLocked) is not { } saved)
            return;

        var price = PriceFor(level.CurrentMoneyAmount + giveableMoneyAmount);
        saved.SlotOpenPrice = price;
        saved.SlotCurrentPrice = price;
        slotController.GetFirstLockedSlot()?.SetSlotCurrentPrice(price);
    }

    /// <summary>Nine tenths of the money, up to the next hundred.</summary>
    internal static float PriceFor(float money)
    {
        var price = money * 0.9f;
        return Math.Clamp(price + 100 - price % 100, LowestPrice, HighestPrice);
    }
}
