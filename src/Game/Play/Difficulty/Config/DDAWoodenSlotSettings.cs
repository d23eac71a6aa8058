namespace Quenmarsh.Vellacor.Endless;

/// <summary>The difficulty engine's settings for wooden covers.</summary>
public sealed class DDAWoodenSlotSettings
{
    public bool IsActive;
    public int SlotCount = -1;
    public int Durability = 1;
    public WoodenSlotPlacementMode PlacementMode;

    public bool IsValid() => SlotCount >= 0 && Durability >= 1 && Enum.IsDefined(PlacementMode);

    /// <summary>A copy with its values brought into range.</summary>
    public DDAWoodenSlotSettings Copy() => new()
    {
        IsActive = IsActive,
        SlotCount = Math.Max(0, SlotCount),
        Durability = Math.Max(1, Durability),
        PlacementMode = Enum.IsDefined(PlacementMode) ? PlacementMode : default,
    };
}
