using Quenmarsh.Vellacor.Endless;

namespace Bench;

/// <summary>The busiest screen: a late level that carries every element, with every slot open and full.</summary>
static class FullTable
{
    /// <summary>True once the table is built and holds coins.</summary>
    public static bool IsReady => Slots?.Exists(static slot => slot.SlotOpened.GetAllAttachedCoins().Count > 0) == true;

    static List<SlotSystem>? Slots => TableManager.CurrentSlots?.SlotSystems;

    public static void Fill()
    {
        ElementExhibits.FillBoard();
        var newest = GetSetPlayerDataValues.GetLastOpenedVudoNumber();
        foreach (var (place, slot) in Slots!.Index())
            TopUp(slot.SlotOpened, newest, place);
    }

    /// <summary>The newest value is left out, as it would end the level.</summary>
    static void TopUp(SlotOpened slot, int newest, int place)
    {
        for (var coin = 0; slot.GetAvailableSlotPlacePoint(false) is { } free; coin++)
        {
            var value = newest - 2 - (place + coin / 4) % 8;
            SpawnManager.Instance!.SpawnVudo(VudoUsageType.InGameVudo, value, SpawnManager.NoGroup, free, ShutterState.Open).SetVudoLocation();
        }

        slot.OnSlotSave();
    }
}
