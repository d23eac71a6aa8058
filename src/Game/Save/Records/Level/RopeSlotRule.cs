/*
 * Describes the rope of a table in two styles that share one record. The three-value constructor
 * fills the older colour source, the four-value one the newer selection and placement modes; the
 * fields a constructor doesn't name keep their defaults.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>What the rope of a table asks for, and where it is tied.</summary>
public sealed class RopeSlotRule
{
    public RopeSlotType Type;
    public RopeSlotColorSelectionMode ColorSelectionMode;
    public RopeSlotPlacementMode PlacementMode;
    public RopeSlotColorSource ColorSource;
    public int SpecificVudoIndex;
    public bool UseLegacySpecificVudo;
    public int StartingCount = 1;

    public RopeSlotRule() { }

    /// <summary>For older rules, in which the rope didn't choose its own colour.</summary>
    public RopeSlotRule(RopeSlotColorSource colorSource, int specificVudoIndex, int startingCount)
    {
        ColorSource = colorSource;
        SpecificVudoIndex = specificVudoIndex;
        // Set only when the older rule names a specific coin group, since only then does
        // SpecificVudoIndex matter.
        UseLegacySpecificVudo = colorSource == RopeSlotColorSource.SpecificVudoGroup;
        StartingCount = startingCount;
    }

    /// <summary>
    /// Leaves UseLegacySpecificVudo false and ColorSource at its first member, ActiveVudoGroup.
    /// </summary>
    public RopeSlotRule(
        RopeSlotType type,
        RopeSlotColorSelectionMode colorSelectionMode,
        RopeSlotPlacementMode placementMode,
        int startingCount)
    {
        Type = type;
        ColorSelectionMode = colorSelectionMode;
        PlacementMode = placementMode;
        StartingCount = startingCount;
    }

    public RopeSlotRule Copy() => (RopeSlotRule)MemberwiseClone();
}

public enum RopeSlotType : byte { Colored, Normal }

public enum RopeSlotColorSelectionMode : byte { Random, HighestActiveVudo, OneBelowHighestActiveVudo }

public enum RopeSlotPlacementMode : byte { Random, HighestTopVudo, OneBelowHighest }

/// <summary>
/// None is the last member, so an unset field means ActiveVudoGroup and not None.
/// </summary>
public enum RopeSlotColorSource : byte { ActiveVudoGroup, SpecificVudoGroup, None }
