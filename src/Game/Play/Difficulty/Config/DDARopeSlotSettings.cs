/*
 * Keeps the rope settings, checks them and makes copies with repaired values. A SlotCount below 0
 * means that no count is set, which is the default and fails IsValid. Copy keeps that state as -1
 * and otherwise lets IsActive decide, so a count of 3 becomes 1 when active and 0 when not.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The difficulty engine's settings for the rope.</summary>
public sealed class DDARopeSlotSettings
{
    public bool IsActive;
    public int SlotCount = -1;
    public RopeSlotType Type;
    public RopeSlotColorSelectionMode ColorSelectionMode;
    public RopeSlotPlacementMode PlacementMode;
    public RopeSlotColorSource ColorSource;
    public int SpecificVudoIndex;
    public bool UseLegacySpecificVudo;
    public int StartingCount = 1;

    /// <summary>
    /// The legacy coin choice needs both the SpecificVudoGroup source and an index from 0 up. Copy
    /// carries these values over unchanged.
    /// </summary>
    public bool IsValid() =>
        SlotCount >= 0 && StartingCount >= 1 && Enum.IsDefined(Type) && Enum.IsDefined(ColorSelectionMode) && Enum.IsDefined(PlacementMode)
        && (!UseLegacySpecificVudo || ColorSource == RopeSlotColorSource.SpecificVudoGroup && SpecificVudoIndex >= 0);

    /// <summary>A copy with its values brought into range.</summary>
    public DDARopeSlotSettings Copy() => new()
    {
        IsActive = IsActive,
        SlotCount = SlotCount < 0 ? -1 : IsActive ? 1 : 0,
        Type = Enum.IsDefined(Type) ? Type : default,
        ColorSelectionMode = Enum.IsDefined(ColorSelectionMode) ? ColorSelectionMode : default,
        PlacementMode = Enum.IsDefined(PlacementMode) ? PlacementMode : default,
        ColorSource = ColorSource,
        SpecificVudoIndex = SpecificVudoIndex,
        UseLegacySpecificVudo = UseLegacySpecificVudo,
        StartingCount = Math.Max(1, StartingCount),
    };
}
