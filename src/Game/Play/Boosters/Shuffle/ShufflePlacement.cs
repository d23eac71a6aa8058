namespace Quenmarsh.Vellacor.Endless;

/// <summary>Coins that a shuffle puts on a slot.</summary>
public sealed record ShufflePlacement(SlotSystem Slot, PlacedCoinsOnSlot Bundle)
{
    public static ShufflePlacement OfOneCoin(SlotSystem slot, int vudoIndex) =>
        new(slot, new PlacedCoinsOnSlot { vudoIndex = vudoIndex, count = 1, guiid = SpawnManager.NoGroup });
}
