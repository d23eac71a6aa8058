namespace Quenmarsh.Vellacor.Endless;

/// <summary>What it costs to open the slot.</summary>
partial class SlotSystem
{
    /// <summary>What the player pays now.</summary>
    public float GetSlotCurrentPrice() => SlotLocked.SlotAdaptedPrice;

    public void SetSlotCurrentPrice(float value) => SlotLocked.SetSlotCurrentPrice(value);

    public int GetSlotOpenPrice() => SlotLocked.GetSlotOpenPrice();
}
