namespace Quenmarsh.Vellacor.Endless;

/// <summary>One slot position of a table. It owns an object of each slot kind and shows exactly one of them.</summary>
public sealed partial class SlotSystem : Component
{
    public SlotType SlotType;

    /// <summary>The kind that answers taps and saves.</summary>
    public SlotBase? CurrentActiveSlot;

    /// <summary>What the slot costs now.</summary>
    public float CurrentPrice;

    public bool IsValidSlotType(params ReadOnlySpan<SlotType> slotTypes) => slotTypes.Contains(SlotType);

    public float GetSlotCurrentPrice() => CurrentPrice;
}
