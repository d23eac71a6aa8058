/*
 * Caps how many of each element a level may get, with one field for each element type. Clamp is
 * the way in: it looks up the field through GetLimit and applies it only while IsEnabled is set.
 * ToJson writes the same fields out as text, so a new limit needs a field, an enum value, an arm
 * in GetLimit and an entry in ToJson.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The most a level may hold of each element. A limit below 0 is none.</summary>
public sealed class InGameElementPerTypeLimits
{
    /// <summary>
    /// Off by default, so a newly created instance caps nothing, whatever the limits below say.
    /// </summary>
    public bool IsEnabled;
    public int HiddenVudoMaxGroupCountByDeal = -1;
    public int RainbowVudoMaxGroupCountByDeal = -1;
    public int IcedVudoMaxGroupCountByDeal = -1;
    public int StickedVudoMaxGroupCountByDeal = -1;
    public int ShutteredVudoMaxGroupCountByDeal = -1;
    public int ShutteredSlotMaxCountAtLevelStart = -1;
    public int FrozenSlotMaxCountAtLevelStart = -1;
    public int GlassBlockerMaxPairCountByDeal = -1;
    public int ColoredSlotMaxCountAtLevelStart = -1;
    public int WoodenSlotMaxCountAtLevelStart = -1;
    public int RopeSlotMaxCountAtLevelStart = -1;

    /// <summary>
    /// A type without an arm here gets -1 and therefore goes uncapped, with no error to show it.
    /// </summary>
    public int GetLimit(InGameElementLimitType type) => type switch
    {
        InGameElementLimitType.HiddenVudo => HiddenVudoMaxGroupCountByDeal,
        InGameElementLimitType.RainbowVudo => RainbowVudoMaxGroupCountByDeal,
        InGameElementLimitType.IcedVudo => IcedVudoMaxGroupCountByDeal,
        InGameElementLimitType.StickedVudo => StickedVudoMaxGroupCountByDeal,
        InGameElementLimitType.ShutteredVudo => ShutteredVudoMaxGroupCountByDeal,
        InGameElementLimitType.ShutteredSlot => ShutteredSlotMaxCountAtLevelStart,
        InGameElementLimitType.FrozenSlot => FrozenSlotMaxCountAtLevelStart,
        InGameElementLimitType.GlassBlocker => GlassBlockerMaxPairCountByDeal,
        InGameElementLimitType.ColoredSlot => ColoredSlotMaxCountAtLevelStart,
        InGameElementLimitType.WoodenSlot => WoodenSlotMaxCountAtLevelStart,
        InGameElementLimitType.RopeSlot => RopeSlotMaxCountAtLevelStart,
        _ => -1,
    };

    /// <summary>
    /// With IsEnabled set, a count of 5 gives 3 under a limit of 3, 0 under a limit of 0 and 5
    /// under a limit of -1. Zero thus bans the element, while a negative limit leaves it free. A
    /// count of -2 gives 0 even when the limits are disabled.
    /// </summary>
    public int Clamp(InGameElementLimitType type, int configuredCount)
    {
        var count = Math.Max(0, configuredCount);
        var limit = GetLimit(type);
        return IsEnabled && limit >= 0 ? Math.Min(count, limit) : count;
    }

    /// <summary>
    /// The fields are plain numbers and a bool, so the shallow clone shares nothing with its source
    /// and either can be changed alone.
    /// </summary>
    public InGameElementPerTypeLimits Copy() => (InGameElementPerTypeLimits)MemberwiseClone();

    /// <summary>One line of JSON in a fixed form: the difficulty engine hashes it.</summary>
    public string ToJson() => new JObject
    {
        ["isEnabled"] = IsEnabled,
        ["hiddenVudoMaxGroupCountByDeal"] = HiddenVudoMaxGroupCountByDeal,
        ["rainbowVudoMaxGroupCountByDeal"] = RainbowVudoMaxGroupCountByDeal,
        ["icedVudoMaxGroupCountByDeal"] = IcedVudoMaxGroupCountByDeal,
        ["stickedVudoMaxGroupCountByDeal"] = StickedVudoMaxGroupCountByDeal,
        ["shutteredVudoMaxGroupCountByDeal"] = ShutteredVudoMaxGroupCountByDeal,
        ["shutteredSlotMaxCountAtLevelStart"] = ShutteredSlotMaxCountAtLevelStart,
        ["frozenSlotMaxCountAtLevelStart"] = FrozenSlotMaxCountAtLevelStart,
        ["glassBlockerMaxPairCountByDeal"] = GlassBlockerMaxPairCountByDeal,
        ["coloredSlotMaxCountAtLevelStart"] = ColoredSlotMaxCountAtLevelStart,
        ["woodenSlotMaxCountAtLevelStart"] = WoodenSlotMaxCountAtLevelStart,
        ["ropeSlotMaxCountAtLevelStart"] = RopeSlotMaxCountAtLevelStart,
    }.ToString(Formatting.None);
}

public enum InGameElementLimitType
{
    HiddenVudo,
    RainbowVudo,
    IcedVudo,
    StickedVudo,
    ShutteredVudo,
    ShutteredSlot,
    FrozenSlot,
    GlassBlocker,
    ColoredSlot,
    WoodenSlot,
    RopeSlot,
}
