/*
 * Holds the rope's settings and checks its numbers and modes.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The difficulty engine's settings for the rope.</summary>
public sealed partial class DDARopeSlotSettings
{
    public bool IsActive;
    public int SlotCount;
    public RopeSlotType Type;
    public RopeSlotColorSelectionMode ColorSelectionMode;
    public RopeSlotPlacementMode PlacementMode;
    public RopeSlotColorSource ColorSource;
    public int SpecificVudoIndex;
    public bool UseLegacySpecificVudo;
    public int StartingCount;

    /// <summary>
    /// The legacy coin needs the matching colour source and an index from 0 up. Without the legacy
    /// switch, neither of the two is looked at.
    /// </summary>
    public bool IsValid() =>
        SlotCount >= 0 && StartingCount >= 1 && Enum.IsDefined(Type) && Enum.IsDefined(ColorSelectionMode) && Enum.IsDefined(PlacementMode)
        && (!UseLegacySpecificVudo || ColorSource == RopeSlotColorSource.SpecificVudoGroup && SpecificVudoIndex >= 0);
}
