using Quenmarsh.Vellacor.Endless;

namespace Bench;

/// <summary>The busiest screen: a late level with every slot open and full.</summary>
static class FullTable
{
    /// <summary>True once the table is built and holds coins.</summary>
    public static bool IsReady => Slots?.Exists(static slot => slot.SlotOpened.GetAllAttachedCoins().Count > 0) == true;

    static List<SlotSystem>? Slots => TableManager.CurrentSlots?.SlotSystems;

    public static void Fill()
    {
        var newest = GetSetPlayerDataValues.GetLastOpenedVudoNumber();
        foreach (var (place, slot) in Slots!.Index())
        {
            if (slot.SlotType != SlotType.SlotOpened)
                slot.ChangeSlotType(SlotType.SlotOpened, playOpenSequence: false, calledFromLoad: true);

            Fill(slot.SlotOpened, newest, place);
        }
    }

    /// <summary>Every slot holds bundles of three other values; one in five is ready to merge. The newest value would end the level.</summary>
    static void Fill(SlotOpened slot, int newest, int place)
    {
        slot.DestroyAllAttachedCoins();
        for (var coin = 0; slot.GetAvailableSlotPlacePoint(false) is { } free; coin++)
        {
            var value = newest - 2 - (place % 5 == 0 ? place : place + coin / 4) % 8;
            SpawnManager.Instance!.SpawnVudo(VudoUsageType.InGameVudo, value, SpawnManager.NoGroup, free, ShutterState.Open).SetVudoLocation();
        }

        slot.OnSlotSave();
    }
}
