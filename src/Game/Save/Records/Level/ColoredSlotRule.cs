/*
 * Describes the colour rule of one slot as plain values; LevelValuesVirtual keeps a list of these
 * rules and fills it with copies made by Copy.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>How one coloured slot of a table gets its colour, and when the colour changes.</summary>
public sealed class ColoredSlotRule
{
    public ColoredSlotColorSource ColorSource;
    public int SpecificVudoIndex;
    public ColoredSlotColorUpdateTrigger UpdateTrigger;

    public ColoredSlotRule() { }

    public ColoredSlotRule(ColoredSlotColorSource colorSource, int specificVudoIndex, ColoredSlotColorUpdateTrigger updateTrigger)
    {
        ColorSource = colorSource;
        SpecificVudoIndex = specificVudoIndex;
        UpdateTrigger = updateTrigger;
    }

    /// <summary>
    /// A shallow clone is a full copy here because the fields are an int and two enums; a field of
    /// a reference type would be shared.
    /// </summary>
    public ColoredSlotRule Copy() => (ColoredSlotRule)MemberwiseClone();
}

public enum ColoredSlotColorSource : byte { ActiveVudoGroup, SpecificVudoGroup }

public enum ColoredSlotColorUpdateTrigger : byte { None, EveryMerge, GoalUpdate }
