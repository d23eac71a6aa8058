/*
 * Plain settings data for frozen slots: a switch, two counts and a mode that selects where the
 * slots go.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The difficulty engine's settings for frozen slots.</summary>
public sealed partial class DDAFrozenSlotSettings
{
    public bool IsActive;
    public int SlotCount;
    public int RequiredMergeCount;
    public DDAFrozenSlotPlacementMode PlacementMode;
}

public enum DDAFrozenSlotPlacementMode { Random, HighestTopVudo, OneBelowHighest, ExcludeTopTwo }
