/*
 * Holds the wanted element numbers as plain data: an overall group limit, optional settings
 * objects for the slot obstacles and shuttered coins, and for hidden, iced, sticked and rainbow
 * coins the same trio of group count, share of the deal and coins per group. The fields here
 * neither check nor clamp what is assigned, and the settings objects are null until set.
 */
namespace Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;

/// <summary>The numbers of elements that the difficulty engine wants.</summary>
public sealed partial class DDAIGEParams
{
    public int MaxElementGroupCountByDeal;
    public InGameElementPerTypeLimits? PerTypeLimits;
    public DDAShutteredVudoSettings? ShutteredVudo;
    public DDAShutteredSlotSettings? ShutteredSlot;
    public DDAFrozenSlotSettings? FrozenSlot;
    public DDAGlassBlockerSettings? GlassBlocker;
    public DDAColoredSlotSettings? ColoredSlot;
    public DDAWoodenSlotSettings? WoodenSlot;
    public DDARopeSlotSettings? RopeSlot;

    public int HiddenVudoMaxVudoGroupCountByDeal;
    public float HiddenVudoPercentageOfVudoDeal;
    public int HiddenVudoMaxVudoCountInOneGroupByDeal;

    public int IcedVudoMaxVudoGroupCountByDeal;
    public float IcedVudoPercentageOfVudoDeal;
    public int IcedVudoMaxVudoCountInOneGroupByDeal;
    public int MaxIcedCounter;

    public int StickedVudoMaxVudoGroupCountByDeal;
    public float StickedVudoPercentageOfVudoDeal;
    public int StickedVudoMaxVudoCountInOneGroupByDeal;

    public int RainbowVudoMaxVudoGroupCountByDeal;
    public float RainbowVudoPercentageOfVudoDeal;
    public int RainbowVudoMaxVudoCountInOneGroupByDeal;
}
