namespace Quenmarsh.Vellacor.Endless;

/// <summary>What a deal plans for one slot.</summary>
public sealed class SlotDealInfo(SlotSystem slotSystem, int spawnableVudoCount, VudoInfo spawnableVudoInfo)
{
    public SlotSystem slotSystem = slotSystem;

    public int SpawnableVudoCount => spawnableVudoCount;

    /// <summary>The count after the deal limits.</summary>
    public int DealtVudoCount;

    /// <summary>The special group that is dealt instead of ordinary coins, if any.</summary>
    public PlacedCoinsOnSlot? Group;

    /// <summary>Ordinary coins for the top of a hidden group.</summary>
    public PlacedCoinsOnSlot? Cover;

    /// <summary>This deal lays glass over the slot, which then gets ordinary coins only.</summary>
    public bool hasGlassBlocker;

    public int VudoIndex => spawnableVudoInfo.vudoIndex;

    /// <summary>True once the entry is dealt or pinned to its slot by a placement.</summary>
    public bool isDealedToSlot;
}
