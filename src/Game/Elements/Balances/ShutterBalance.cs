namespace Quenmarsh.Vellacor.Endless;

/// <summary>Whether and how a level of one element stage gets shutters, on slots and on coins.</summary>
public sealed class ShutterBalance(int stage)
{
    public int Stage = stage;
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

    public ShutterBalance() : this(0) { }
}

public enum DDAShutteredSlotPlacementMode { Random, HighestTopVudo, OneBelowHighest, ExcludeTopTwo }
