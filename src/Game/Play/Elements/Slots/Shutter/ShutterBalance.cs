namespace Quenmarsh.Vellacor.Endless;

/// <summary>Whether and how a level of one element stage gets shutters, on slots and on coins.</summary>
public sealed class ShutterBalance : StageBalance
{
    public bool PlaceShutteredVudoGroup;
    public bool PlaceShutteredSlot;

    /// <summary>-1 in old rows, which place one shutter or none.</summary>
    public int ShutteredSlotCount = -1;
    public DDAShutteredSlotPlacementMode ShutteredSlotPlacementMode;
    public ShutterState SlotInitialState;
    public int MaxVudoGroupCountByDeal;
    public float PercentageOfVudoDeal;

    /// <summary>-1 for no lower bound.</summary>
    public int MinVudoCountInOneGroupByDeal = -1;
    public int MaxVudoCountInOneGroupByDeal;
    public ShutterState VudoInitialState;

    public override bool IsValid()
    {
        var isInRange = Enum.IsDefined(SlotInitialState) && Enum.IsDefined(VudoInitialState) && Enum.IsDefined(ShutteredSlotPlacementMode)
            && ShutteredSlotCount >= -1 && MaxVudoGroupCountByDeal >= 0 && PercentageOfVudoDeal is >= 0 and <= 100
            && MinVudoCountInOneGroupByDeal >= -1 && MaxVudoCountInOneGroupByDeal >= Math.Max(0, MinVudoCountInOneGroupByDeal);
        var canDeal = MaxVudoGroupCountByDeal >= 1 && PercentageOfVudoDeal > 0
            && MaxVudoCountInOneGroupByDeal != 0 && MinVudoCountInOneGroupByDeal != 0;
        return isInRange && (canDeal || !PlaceShutteredVudoGroup);
    }
}

public enum DDAShutteredSlotPlacementMode { Random, HighestTopVudo, OneBelowHighest, ExcludeTopTwo }
