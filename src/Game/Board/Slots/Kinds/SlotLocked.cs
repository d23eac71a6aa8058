namespace Quenmarsh.Vellacor.Endless;

/// <summary>A closed position that the player opens for coins, or for nothing once he has come far enough.</summary>
public sealed partial class SlotLocked : SlotBase
{
    /// <summary>The level from which the slot opens for nothing; 0 means never.</summary>
    public int unlockAtCheckpointNumber;

    /// <summary>What the level's values keep about the price. The player pays <see cref="SlotAdaptedPrice"/>.</summary>
    public float SlotOpenPrice;

    /// <inheritdoc cref="SlotOpenPrice"/>
    public float CurrentSlotOpenPrice;

    public int slotPriceInCheckPointSystem;
    public int slotExpensivePriceInCheckPointSystem;
    public int slotMoreExpensivePriceInCheckPointSystem;

    /// <summary>The price now: it falls as the player comes closer to the level that opens the slot.</summary>
    public int SlotAdaptedPrice
    {
        get
        {
            var levelsAhead = unlockAtCheckpointNumber - GetSetPlayerDataValues.GetCheckPointRealStage();
            return levelsAhead switch
            {
                <= 4 => PriceOr(slotPriceInCheckPointSystem, 600),
                <= 6 => PriceOr(slotExpensivePriceInCheckPointSystem, 1200),
                _ => PriceOr(slotMoreExpensivePriceInCheckPointSystem, 1800),
            };
        }
    }

    public void SetSlotCurrentPrice(float value) => CurrentSlotOpenPrice = MathF.Truncate(value);

    public int GetSlotOpenPrice() => (int)SlotOpenPrice;

    public override void OnSlotSave() => OnSlotSaveAction?.Invoke();

    /// <summary>Slots can't be opened yet.</summary>
    public override void ClickOnSlot() { }

    public override void PlayOpenSequence() => decorator.OnPlayOpenSequence();

    static int PriceOr(int price, int usualPrice) => price > 0 ? price : usualPrice;
}
