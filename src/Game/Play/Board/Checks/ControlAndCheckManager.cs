namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Tracks running board actions, checks after each change what the player can do,
/// and updates the deal and merge buttons.
/// </summary>
public sealed partial class ControlAndCheckManager : Component
{
    const int MinSlotsForDiscount = 4;

    public static ControlAndCheckManager? Instance => The<ControlAndCheckManager>();

    /// <summary>Coins are being thrown out of the rented slot.</summary>
    public bool IsVudoThrowing;

    public bool IsShuffling => ShuffleController.Instance is { IsShuffling: true };

    public bool IsDealing => DealController.Instance is { IsDealing: true };

    public bool IsTransferring => TransferController.Instance is { IsTransferring: true };

    public bool GetIsBoardActionInProgress => IsShuffling || IsDealing || IsVudoThrowing || IsTransferring;

    /// <summary>The last result of <see cref="ControlCanDeal"/>.</summary>
    public bool CanDeal { get; private set; }

    /// <summary>True if a slot can merge and the tutorial allows it.</summary>
    public bool CanMerge { get; private set; }

    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    static SlotController? Slots => TableManager.CurrentSlots;

    /// <summary>Puts the lifted bundle back down, at once.</summary>
    public static void PutBackHeldCoins() => EventTypes.CANCEL_HOLD.Raise(new CancelHoldEventParameters(0));

    public bool HasAmountMoney(float price) => Level.CurrentMoneyAmount >= price;

    /// <summary>Locked slots become cheaper for players with fewer slots than coin values.</summary>
    public bool DiscountCondition()
    {
        var opened = GetSetPlayerDataValues.GetOpenedSlotCount();
        return opened >= MinSlotsForDiscount
            && opened <= GameDataContainer.Instance.GetNotClosedOpenedCoinsCount()
            && opened < Level.SlotPriceDiscountLimit;
    }

    // A deal brings special coins only to players with enough slots.

    public bool CanDealHiddenVudoAfterOpenXAmountSlot() => HasOpened(Level.CanDealHiddenVudoAfterSlotX);

    public bool CanDealRainbowVudoAfterOpenXAmountSlot() => HasOpened(Level.GetCanDealRainbowVudoAfterSlotX());

    public bool CanDealIcedVudoAfterOpenXAmountSlot() => HasOpened(Level.GetCanDealIcedVudoAfterSlotX());

    public bool CanDealStickedVudoAfterOpenXAmountSlot() => HasOpened(Level.GetCanDealStickedVudoAfterSlotX());

    static bool HasOpened(int slots) => GetSetPlayerDataValues.GetOpenedSlotCount() >= slots;
}
