/*
 * Holds rule values for a checkpoint next to the flags that say which of them count. ForbidsEasier
 * and ForbidsHarder therefore ask for the flag and the value together. Copy gives an object whose
 * free pass lists can be changed without touching the source, with their entries clamped on the
 * way.
 */
using Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;

namespace Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;

/// <summary>The rules of a checkpoint that look at the player's attempts.</summary>
public sealed class DDAMicroParams
{
    public DDA_MicroRules ActiveRules;
    public bool DontEasyOnEndless;
    public bool BoosterControl;

    /// <summary>The level gets one step easier after this many attempts in the chapter.</summary>
    public int MaxAttemptInSession;

    /// <summary>The level gets one step harder after this many wins in a row.</summary>
    public int FailControl;

    public bool CantGetEasier;
    public bool CantGetHarder;
    public int LowestDealVudoTypeTrimCount;
    public DDA_FreePassType FreePassType;
    public List<DDA_VudoTrimFreePassEntry> VudoTrimFreePassEntries = [];
    public List<DDA_ExtraDealFreePassEntry> ExtraDealFreePassEntries = [];
    public List<DDA_CorrectPlacementFreePassEntry> CorrectPlacementFreePassEntries = [];
    public List<DDA_IcedVudoFreePassEntry> IcedVudoFreePassEntries = [];
    public List<DDA_VudoFreePassEntry> HiddenVudoFreePassEntries = [];
    public List<DDA_VudoFreePassEntry> StickyVudoFreePassEntries = [];
    public List<DDA_VudoFreePassEntry> RainbowVudoFreePassEntries = [];
    public List<DDA_InGameElementGroupLimitFreePassEntry> InGameElementGroupLimitFreePassEntries = [];
    public DDA_Drop? LuckyDrop;
    public DDA_Drop? DiffDrop;

    /// <summary>
    /// Compares with the whole mask, so a combination needs each of its bits: CantGetEasier |
    /// CantGetHarder (16 + 32) passes with ActiveRules 48 and fails with 16. Asking for None is
    /// true.
    /// </summary>
    public bool HasRuleExists(DDA_MicroRules rule) => (ActiveRules & rule) == rule;

    /// <summary>
    /// The flag alone forbids nothing; with the flag set and the value false, easing stays allowed.
    /// </summary>
    public bool ForbidsEasier() => HasRuleExists(DDA_MicroRules.CantGetEasier) && CantGetEasier;

    public bool ForbidsHarder() => HasRuleExists(DDA_MicroRules.CantGetHarder) && CantGetHarder;

    /// <summary>A copy with free passes of its own, brought into range.</summary>
    public DDAMicroParams Copy()
    {
        // MemberwiseClone copies only the references, so each free pass list is replaced below, or
        // both objects would share it. LuckyDrop and DiffDrop are not replaced and stay shared
        // with the source.
        var copy = (DDAMicroParams)MemberwiseClone();
        copy.VudoTrimFreePassEntries = DDA_FreePassEntry.CopyAll(VudoTrimFreePassEntries);
        copy.ExtraDealFreePassEntries = DDA_FreePassEntry.CopyAll(ExtraDealFreePassEntries);
        copy.CorrectPlacementFreePassEntries = DDA_FreePassEntry.CopyAll(CorrectPlacementFreePassEntries);
        copy.IcedVudoFreePassEntries = DDA_FreePassEntry.CopyAll(IcedVudoFreePassEntries);
        copy.HiddenVudoFreePassEntries = DDA_FreePassEntry.CopyAll(HiddenVudoFreePassEntries);
        copy.StickyVudoFreePassEntries = DDA_FreePassEntry.CopyAll(StickyVudoFreePassEntries);
        copy.RainbowVudoFreePassEntries = DDA_FreePassEntry.CopyAll(RainbowVudoFreePassEntries);
        copy.InGameElementGroupLimitFreePassEntries = DDA_FreePassEntry.CopyAll(InGameElementGroupLimitFreePassEntries);
        return copy;
    }
}
