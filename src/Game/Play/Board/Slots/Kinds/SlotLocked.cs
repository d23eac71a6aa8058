namespace Quenmarsh.Vellacor.Endless;

/// <summary>A closed slot that opens for gold, or for free from a given level.</summary>
public sealed partial class SlotLocked : SlotBase
{
    const float SecondsUntilSale = 1;

    /// <summary>The level from which the slot opens for free; 0 means never.</summary>
    public int unlockAtCheckpointNumber;

    /// <summary>What the level's values keep about the price. The player pays <see cref="SlotAdaptedPrice"/>.</summary>
    public float SlotOpenPrice;

    /// <inheritdoc cref="SlotOpenPrice"/>
    public float CurrentSlotOpenPrice;

    public int slotPriceInCheckPointSystem;
    public int slotExpensivePriceInCheckPointSystem;
    public int slotMoreExpensivePriceInCheckPointSystem;

    double saleStart;

    /// <summary>Stays true once set, as the player's level never falls.</summary>
    public bool IsFreeByCheckpointNumber { get; set; }

    /// <summary>The price now: it falls as the player comes closer to the level that opens the slot.</summary>
    public int SlotAdaptedPrice => OpenTypeByLevel switch
    {
        LockedOpenType.WithBasePrice => PriceOr(slotPriceInCheckPointSystem, 600),
        LockedOpenType.WithBasePricePlus1 => PriceOr(slotExpensivePriceInCheckPointSystem, 1200),
        _ => PriceOr(slotMoreExpensivePriceInCheckPointSystem, 1800),
    };

    LockedOpenType OpenTypeByLevel => (unlockAtCheckpointNumber - GetSetPlayerDataValues.GetCheckPointRealStage()) switch
    {
        <= 4 => LockedOpenType.WithBasePrice,
        <= 6 => LockedOpenType.WithBasePricePlus1,
        _ => LockedOpenType.WithBasePricePlus2,
    };

    /// <summary>The player has reached the level that opens the slot.</summary>
    public bool IsFreeNow => unlockAtCheckpointNumber != 0 && GetSetPlayerDataValues.GetCheckPointRealStage() >= unlockAtCheckpointNumber;

    public void SetSlotCurrentPrice(float value) => CurrentSlotOpenPrice = MathF.Truncate(value);

    public int GetSlotOpenPrice() => (int)SlotOpenPrice;

    public void SetUnlockAtCheckpointNumber(int value)
    {
        unlockAtCheckpointNumber = value;
        GetAttachedSlotSystem()?.SlotInactive.ShowUnlockLevel();
        InitializeSlotDecoration();
    }

    public bool CheckHasAmountMoneyToOpenSlot() => ControlAndCheckManager.Instance?.HasAmountMoney(SlotAdaptedPrice) == true;

    public override void OnSlotSave() => OnSlotSaveAction?.Invoke();

    /// <summary>The slot was offered for rent until now: the next tap may still be meant for the rent and must not spend gold.</summary>
    public void DelaySale() => saleStart = Time.Now + SecondsUntilSale;

    /// <summary>While a booster is armed the tap is meant for it, so the slot opens only if it is free.</summary>
    public override void ClickOnSlot()
    {
        if (!IsFreeNow && Time.Now < saleStart)
            return;

        if (IsFreeNow || ArmedBoosterController.Armed is null)
        {
            OpenSlot(checkPointIsActive: true);
        }
        else
        {
            AudioEnum.WrongMove.Raise();
            BoosterMenuUI.Instance?.Hint.Shake();
        }

        VibrationController.SelectionHaptic();
    }

    public override void PlayOpenSequence() => decorator.OnPlayOpenSequence();

    static int PriceOr(int price, int usualPrice) => price > 0 ? price : usualPrice;
}
