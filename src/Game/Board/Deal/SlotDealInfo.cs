namespace Quenmarsh.Vellacor.Endless;

/// <summary>What a deal plans for one slot.</summary>
public sealed class SlotDealInfo(SlotSystem slotSystem, int spawnableVudoCount, VudoInfo spawnableVudoInfo)
{
    public SlotSystem slotSystem = slotSystem;

    public int SpawnableVudoCount => spawnableVudoCount;

    /// <summary>What the limits leave of it.</summary>
    public int DealtVudoCount;

    public int VudoIndex => spawnableVudoInfo.vudoIndex;

    /// <summary>It has got its coins, or was put onto this slot on purpose, and stays there.</summary>
    public bool isDealedToSlot;
}
