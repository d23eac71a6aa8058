namespace Quenmarsh.Vellacor.Endless;

/// <summary>The difficulty engine's settings for shuttered slots.</summary>
public sealed partial class DDAShutteredSlotSettings
{
    public bool IsActive;
    public int SlotCount;
    public DDAShutteredSlotPlacementMode PlacementMode;

    public bool IsValid() => SlotCount >= 0 && Enum.IsDefined(PlacementMode);
}
