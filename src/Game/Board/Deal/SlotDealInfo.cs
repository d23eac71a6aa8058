namespace Quenmarsh.Vellacor.Endless;

/// <summary>What a deal plans for one slot.</summary>
public sealed class SlotDealInfo(SlotSystem slotSystem, int spawnableVudoCount, VudoInfo spawnableVudoInfo)
{
    public SlotSystem slotSystem = slotSystem;

    public int SpawnableVudoCount => spawnableVudoCount;

    /// <summary>The count after the deal limits.</summary>
    public int DealtVudoCount;

    public int VudoIndex => spawnableVudoInfo.vudoIndex;

    /// <summary>True once the entry is dealt or pinned to its slot by a placement.</summary>
    public bool isDealedToSlot;
}
