using Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;
using Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The deal rules in force. A free pass comes first, then the lucky drop, the difficult drop and the macro rules.</summary>
partial class DDAFinalConfig
{
    public DDAMacroParams? Macro { get; set; }

    /// <summary>How many slots a deal leaves out.</summary>
    public IReadOnlyList<DealSlotCount>? DealSlotCounts =>
        DropWith(DropRules.DealSlotCounts) is { } drop ? drop.DealSlotCounts : MacroWith(DDA_MacroRules.DealSlotCounts)?.DealSlotCounts;

    /// <summary>How many slots get a second batch.</summary>
    public IReadOnlyList<ExtraDealToSlotCount>? ExtraDealToSlotCounts =>
        TryGetFreePassExtraDealToSlotCounts(out var counts) ? counts
        : DropWith(DropRules.ExtraDealToSlotCount) is { } drop ? drop.ExtraDealToSlotCounts
        : MacroWith(DDA_MacroRules.ExtraDealToSlotCount)?.ExtraDealToSlotCounts;

    /// <summary>The percentage of slots that get coins of the value on top of them.</summary>
    public int CorrectVudoPlacementPossibility => TryGetFreePassCorrectVudoPlacementPossibility(out var percent)
        ? percent
        : LuckyDropWith(DropRules.PlacementPossibility)?.PlacementPossibility
            ?? MacroWith(DDA_MacroRules.CorrectVudoPlacementPossibility)?.CorrectVudoPlacementPossibility ?? 0;

    /// <summary>The percentage of slots that get coins of another value on purpose.</summary>
    public int WrongVudoPlacementPossibility => DiffDropWith(DropRules.PlacementPossibility)?.PlacementPossibility ?? 0;

    /// <summary>Most coins of the second newest value in a deal; null = the level decides.</summary>
    public int? DealMaxSecondLastVudoLimit => DropWith(DropRules.DealMaxSecondLastVudoLimit)?.DealMaxSecondLastVudoLimit
        ?? MacroWith(DDA_MacroRules.DealMaxSecondLastVudoLimit)?.DealMaxSecondLastVudoLimit;

    /// <summary>Most coins of the third newest value in a deal; null = the level decides.</summary>
    public int? DealMaxThirdLastVudoLimit => DropWith(DropRules.DealMaxThirdLastVudoLimit)?.DealMaxThirdLastVudoLimit
        ?? MacroWith(DDA_MacroRules.DealMaxThirdLastVudoLimit)?.DealMaxThirdLastVudoLimit;

    /// <summary>How many of the lowest values the rules take out of the deal; null without such a rule.</summary>
    public int? LowestDealVudoTypeTrimCount => Micro?.HasRuleExists(DDA_MicroRules.LowestDealVudoTypeTrim) == true
        ? Micro.LowestDealVudoTypeTrimCount
        : MacroWith(DDA_MacroRules.LowestDealVudoTypeTrim)?.LowestDealVudoTypeTrimCount;

    /// <summary>The trim count of the rules plus that of a free pass.</summary>
    public int TotalLowestVudoTypeTrimCount =>
        Math.Max(0, (LowestDealVudoTypeTrimCount ?? 0) + (TryGetVudoTrimFreePassCount(out var count) ? count : 0));

    public bool CanDealIcedVudo => TryGetIcedVudoFreePass(out _) || (DropWith(DropRules.InGameElement)?.InGameElement ?? true);

    public bool IsLuckyDropActiveForCurrentAttempt =>
        Micro is { LuckyDrop: { } drop } && Micro.HasRuleExists(DDA_MicroRules.LuckyDrop) && !Micro.ForbidsEasier() && drop.Covers(DDAState.Attempt);

    public bool IsDiffDropActiveForCurrentAttempt =>
        Micro is { DiffDrop: { } drop } && Micro.HasRuleExists(DDA_MicroRules.DiffDrop) && !Micro.ForbidsHarder() && drop.Covers(DDAState.Attempt);

    /// <summary>False if the coin offer is left to the remote values.</summary>
    public bool TryGetVudoOffer(out DDA_VudoOfferType type, out int coinCount)
    {
        var macro = MacroWith(DDA_MacroRules.VudoOffer);
        (type, coinCount) = (macro?.VudoOfferType ?? DDA_VudoOfferType.None, macro?.VudoOfferVudoCount ?? 0);
        return macro is not null;
    }

    public bool TryGetFreePassExtraDealToSlotCounts(out IReadOnlyList<ExtraDealToSlotCount>? counts)
    {
        var isGranted = TryGetFreePass(DDA_FreePassType.ExtraDealToSlotCount, Micro?.ExtraDealFreePassEntries, out var entry);
        counts = entry?.ExtraDealToSlotCounts;
        return isGranted;
    }

    public bool TryGetFreePassCorrectVudoPlacementPossibility(out int percent)
    {
        var isGranted = TryGetFreePass(DDA_FreePassType.CorrectVudoPlacementPossibility, Micro?.CorrectPlacementFreePassEntries, out var entry);
        percent = Math.Clamp(entry?.CorrectVudoPlacementPossibility ?? 0, 0, 100);
        return isGranted;
    }

    public bool TryGetVudoTrimFreePassCount(out int count)
    {
        var isGranted = TryGetFreePass(DDA_FreePassType.VudoTrimFreePass, Micro?.VudoTrimFreePassEntries, out var entry);
        count = Math.Max(0, entry?.VudoTrimFreePassCount ?? 0);
        return isGranted;
    }

    internal DDA_Drop? LuckyDropWith(DropRules rule) =>
        Micro?.LuckyDrop is { } drop && drop.HasRuleExists(rule) && IsLuckyDropActiveForCurrentAttempt ? drop : null;

    internal DDA_Drop? DiffDropWith(DropRules rule) =>
        Micro?.DiffDrop is { } drop && drop.HasRuleExists(rule) && IsDiffDropActiveForCurrentAttempt ? drop : null;

    DDA_Drop? DropWith(DropRules rule) => LuckyDropWith(rule) ?? DiffDropWith(rule);

    DDAMacroParams? MacroWith(DDA_MacroRules rule) => Macro is { } macro && (macro.ActiveRules & rule) == rule ? macro : null;
}

public enum DDA_VudoOfferType { None, LastVudo, SecondLastVudo, LastAndSecondLastVudo }
