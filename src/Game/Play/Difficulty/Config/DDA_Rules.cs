/*
 * Defines the flag sets for macro rules, micro rules and free passes. Values within a set are
 * separate bits, so they combine with | (FailControl | LuckyDrop is 8 + 64 = 72), and a new one
 * needs an unused bit.
 */
namespace Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;

[Flags]
public enum DDA_MacroRules
{
    None = 0,
    DealSlotCounts = 1,
    ExtraDealToSlotCount = 2,
    DealMaxSecondLastVudoLimit = 4,
    CorrectVudoPlacementPossibility = 8,
    VudoOffer = 16,
    LowestDealVudoTypeTrim = 32,
    DealMaxThirdLastVudoLimit = 64,
}

[Flags]
public enum DDA_MicroRules
{
    None = 0,
    DontEasyOnEndless = 1,
    BoosterControl = 2,
    MaxAttemptInSession = 4,
    FailControl = 8,
    CantGetEasier = 16,
    CantGetHarder = 32,
    LuckyDrop = 64,
    DiffDrop = 128,
    LowestDealVudoTypeTrim = 256,
    FreePass = 512,
}

[Flags]
public enum DDA_FreePassType
{
    None = 0,
    VudoTrimFreePass = 1,
    ExtraDealToSlotCount = 2,
    CorrectVudoPlacementPossibility = 4,
    IcedVudo = 8,
    HiddenVudo = 16,
    StickyVudo = 32,
    InGameElementGroupLimit = 64,
    RainbowVudo = 128,
}
