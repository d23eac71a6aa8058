namespace Quenmarsh.Vellacor.Endless;

/// <summary>The difficulty engine's settings for shuttered slots.</summary>
public sealed class DDAShutteredSlotSettings
{
    public bool IsActive;
    public int SlotCount = -1;
    public DDAShutteredSlotPlacementMode PlacementMode;

    public bool IsValid() => SlotCount >= 0 && Enum.IsDefined(PlacementMode);

    /// <summary>A copy with its values brought into range.</summary>
    public DDAShutteredSlotSettings Copy() => new()
    {
        IsActive = IsActive,
        SlotCount = Math.Max(0, SlotCount),
        PlacementMode = Enum.IsDefined(PlacementMode) ? PlacementMode : default,
    };
}
