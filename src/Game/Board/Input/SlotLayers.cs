namespace Quenmarsh.Vellacor.Endless;

/// <summary>The layers by which a press finds the slot under it. The object with the slot's collider carries the layer.</summary>
public static class SlotLayers
{
    public const string Opened = "Opened slots";
    public const string Locked = "Locked slots";
    public const string Rentable = "Slots for rent";
    public const string Inactive = "Inactive slots";
}
