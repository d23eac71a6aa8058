using Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;

namespace Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;

/// <summary>The deal rules of a difficulty or a checkpoint. Only the values named in <see cref="ActiveRules"/> apply.</summary>
public sealed class DDAMacroParams
{
    public DDA_CheckpointDifficultyTypes Difficulty;
    public DDA_MacroRules ActiveRules;
    public List<DealSlotCount>? DealSlotCounts;
    public List<ExtraDealToSlotCount>? ExtraDealToSlotCounts;
    public int DealMaxSecondLastVudoLimit;
    public int DealMaxThirdLastVudoLimit;
    public int CorrectVudoPlacementPossibility;
    public int LowestDealVudoTypeTrimCount;
    public DDA_VudoOfferType VudoOfferType;
    public int VudoOfferVudoCount;

    /// <summary>The lists are shared with the copy: they are replaced, never edited.</summary>
    public DDAMacroParams Copy() => (DDAMacroParams)MemberwiseClone();

    /// <summary>Takes over the values whose rules the overlay sets. Rules already in force stay in force.</summary>
    public void ChangeMacro(DDAMacroParams? overlay)
    {
        if (overlay is not { ActiveRules: not DDA_MacroRules.None and var rules })
            return;

        ActiveRules |= rules;
        Difficulty = overlay.Difficulty;
        if (rules.HasFlag(DDA_MacroRules.CorrectVudoPlacementPossibility))
            CorrectVudoPlacementPossibility = overlay.CorrectVudoPlacementPossibility;
        if (rules.HasFlag(DDA_MacroRules.DealSlotCounts))
            DealSlotCounts = overlay.DealSlotCounts ?? DealSlotCounts;
        if (rules.HasFlag(DDA_MacroRules.ExtraDealToSlotCount))
            ExtraDealToSlotCounts = overlay.ExtraDealToSlotCounts ?? ExtraDealToSlotCounts;
        if (rules.HasFlag(DDA_MacroRules.DealMaxSecondLastVudoLimit))
            DealMaxSecondLastVudoLimit = overlay.DealMaxSecondLastVudoLimit;
        if (rules.HasFlag(DDA_MacroRules.DealMaxThirdLastVudoLimit))
            DealMaxThirdLastVudoLimit = overlay.DealMaxThirdLastVudoLimit;
        if (rules.HasFlag(DDA_MacroRules.LowestDealVudoTypeTrim))
            LowestDealVudoTypeTrimCount = overlay.LowestDealVudoTypeTrimCount;
        if (rules.HasFlag(DDA_MacroRules.VudoOffer))
            (VudoOfferType, VudoOfferVudoCount) = (overlay.VudoOfferType, overlay.VudoOfferVudoCount);
    }
}

/// <summary>How many slots a deal leaves out. The first entry whose percentage lies above a draw from 0 to 99 applies.</summary>
public sealed class DealSlotCount
{
    public int DealSlotCountNegative;
    public int Percentage;

    public override string ToString() => $"{{Neg={DealSlotCountNegative},Pct={Percentage}}}";
}

/// <summary>How many slots get a second batch; drawn like <see cref="DealSlotCount"/>.</summary>
public sealed class ExtraDealToSlotCount
{
    public int VudoGroupCount;
    public int Percentage;

    public override string ToString() => $"{{Group={VudoGroupCount},Pct={Percentage}}}";
}
