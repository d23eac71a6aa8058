/*
 * Turns authored element parameters into the values a deal may use, and tells whether a coin can
 * be dealt at all. Resolve works on a copy in three steps: clone, replace the nested records, then
 * apply the per-type limits. The authored object stays unchanged, so it can be resolved again for
 * the next use.
 */
namespace Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;

partial class DDAIGEParams
{
    /// <summary>
    /// A shallow copy: nested records are still shared with the source until Resolve replaces them.
    /// </summary>
    public DDAIGEParams Copy() => (DDAIGEParams)MemberwiseClone();

    /// <summary>The values in force: a copy without the invalid element records, capped by the per-type limits.</summary>
    public DDAIGEParams Resolve()
    {
        var resolved = Copy();
        resolved.PerTypeLimits = PerTypeLimits?.Copy();
        resolved.ColoredSlot = ColoredSlot?.Copy();
        resolved.FrozenSlot = FrozenSlot?.Copy();
        resolved.ShutteredVudo = ShutteredVudo?.Copy();
        // From here on an invalid record becomes null instead of being brought into range, so it
        // counts as not configured.
        resolved.ShutteredSlot = ShutteredSlot?.IsValid() == true ? ShutteredSlot.Copy() : null;
        resolved.GlassBlocker = GlassBlocker?.IsValid() == true ? GlassBlocker.Copy() : null;
        resolved.WoodenSlot = WoodenSlot?.IsValid() == true ? WoodenSlot.Copy() : null;
        resolved.RopeSlot = RopeSlot?.IsValid() == true ? RopeSlot.Copy() : null;
        // Must come last, because it writes into the nested records, which have to be copies by
        // then.
        resolved.ApplyPerTypeLimits();
        return resolved;
    }

    /// <summary>
    /// Works on unresolved parameters too, as it applies the limit for the coin itself. An unknown
    /// element gets zeros and so gives false.
    /// </summary>
    public bool CanDealInGameElement(DDAInGameElementType element)
    {
        var (groups, percentage, size) = element switch
        {
            DDAInGameElementType.HiddenVudo => (HiddenVudoMaxVudoGroupCountByDeal, HiddenVudoPercentageOfVudoDeal, HiddenVudoMaxVudoCountInOneGroupByDeal),
            DDAInGameElementType.RainbowVudo => (RainbowVudoMaxVudoGroupCountByDeal, RainbowVudoPercentageOfVudoDeal, RainbowVudoMaxVudoCountInOneGroupByDeal),
            DDAInGameElementType.IcedVudo => (IcedVudoMaxVudoGroupCountByDeal, IcedVudoPercentageOfVudoDeal, IcedVudoMaxVudoCountInOneGroupByDeal),
            DDAInGameElementType.StickedVudo => (StickedVudoMaxVudoGroupCountByDeal, StickedVudoPercentageOfVudoDeal, StickedVudoMaxVudoCountInOneGroupByDeal),
            _ => default,
        };
        // One zero is enough to rule the coin out: with 3 groups at 20 percent but a group size of
        // 0, nothing can be dealt.
        return MaxElementGroupCountByDeal > 0 && (PerTypeLimits?.Clamp((InGameElementLimitType)element, groups) ?? groups) > 0 && percentage > 0 && size > 0;
    }

    void ApplyPerTypeLimits()
    {
        if (PerTypeLimits is not { IsEnabled: true } limits)
            return;

        HiddenVudoMaxVudoGroupCountByDeal = limits.Clamp(InGameElementLimitType.HiddenVudo, HiddenVudoMaxVudoGroupCountByDeal);
        RainbowVudoMaxVudoGroupCountByDeal = limits.Clamp(InGameElementLimitType.RainbowVudo, RainbowVudoMaxVudoGroupCountByDeal);
        IcedVudoMaxVudoGroupCountByDeal = limits.Clamp(InGameElementLimitType.IcedVudo, IcedVudoMaxVudoGroupCountByDeal);
        StickedVudoMaxVudoGroupCountByDeal = limits.Clamp(InGameElementLimitType.StickedVudo, StickedVudoMaxVudoGroupCountByDeal);
        // A null-conditional assignment skips its right side if the record is null, so the reads
        // there need no check of their own.
        ShutteredVudo?.MaxGroupCountByDeal = limits.Clamp(InGameElementLimitType.ShutteredVudo, ShutteredVudo.MaxGroupCountByDeal);
        ShutteredSlot?.SlotCount = limits.Clamp(InGameElementLimitType.ShutteredSlot, ShutteredSlot.SlotCount);
        FrozenSlot?.SlotCount = limits.Clamp(InGameElementLimitType.FrozenSlot, FrozenSlot.SlotCount);
        GlassBlocker?.MaxBlockerCountByDeal = limits.Clamp(InGameElementLimitType.GlassBlocker, GlassBlocker.MaxBlockerCountByDeal);
        ColoredSlot?.SlotCount = limits.Clamp(InGameElementLimitType.ColoredSlot, ColoredSlot.SlotCount);
        WoodenSlot?.SlotCount = limits.Clamp(InGameElementLimitType.WoodenSlot, WoodenSlot.SlotCount);
        RopeSlot?.SlotCount = limits.Clamp(InGameElementLimitType.RopeSlot, RopeSlot.SlotCount);
    }
}
