namespace Quenmarsh.Vellacor.Endless;

/// <summary>The difficulty engine's settings for frozen slots.</summary>
public sealed class DDAFrozenSlotSettings
{
    public bool IsActive;
    public int SlotCount;
    public int RequiredMergeCount;
    public DDAFrozenSlotPlacementMode PlacementMode;

    /// <summary>A copy with its values brought into range.</summary>
    public DDAFrozenSlotSettings Copy() => new()
    {
        IsActive = IsActive,
        SlotCount = Math.Max(0, SlotCount),
        RequiredMergeCount = Math.Max(0, RequiredMergeCount),
        PlacementMode = Enum.IsDefined(PlacementMode) ? PlacementMode : default,
    };
}

public enum DDAFrozenSlotPlacementMode { Random, HighestTopVudo, OneBelowHighest, ExcludeTopTwo }
