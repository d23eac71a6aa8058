/*
 * Keeps one ring for each slot of the shown table that the armed booster accepts. While a booster
 * is armed and a table is shown, EachFrame brings the rings up to date at most every 0.1 seconds;
 * once either is missing, it destroys them without waiting for that interval. The dictionary
 * records which slots are marked and finds the ring to destroy.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Draws a pulsing ring around every slot that the armed booster can be applied to.</summary>
public sealed class BoosterTargetRings : Component
{
    const float RefreshSeconds = 0.1f;

    static readonly SlotRingArt ringArt = new(SKColor.Parse("#4FE3FF"));

    readonly Dictionary<SlotSystem, WorldPicture> rings = [];
    /// <summary>
    /// Not reset when the booster is disarmed, so one armed again within 0.1 seconds gets its rings
    /// only after this time has passed.
    /// </summary>
    double nextRefresh;

    public static BoosterTargetRings? Instance => The<BoosterTargetRings>();

    public bool IsMarked(SlotSystem slot) => rings.ContainsKey(slot);

    protected override void EachFrame()
    {
        if (ArmedBoosterController.Armed is { } booster && TableManager.ShownSlots is { } table)
        {
            if (Time.Now >= nextRefresh)
                Refresh(booster, table);
        }
        else if (rings.Count > 0)
        {
            foreach (var ring in rings.Values)
                ring.Object.Destroy();

            rings.Clear();
        }
    }

    static WorldPicture AddRing(SlotSystem slot)
    {
        var ring = WorldPicture.Add(slot.Object, ringArt, name: "Booster target");
        ring.Order = BoardOrder.OverCoins;
        ring.FadeTo(0.55f, 0.5f).With(Ease.InOutSine).Forever(toAndFro: true);
        return ring;
    }

    void Refresh(ArmedBoosterController booster, SlotController table)
    {
        nextRefresh = Time.Now + RefreshSeconds;
        foreach (var slot in table.SlotSystems)
        {
            // A rentable slot still in the Buy state is ruled out before the booster is asked, so
            // CanTarget needn't handle it.
            var isTarget = slot.CurrentActiveSlot is VudoSlot holder and not SlotRentable { RentableState: RentableSlotState.Buy } && booster.CanTarget(holder);
            // A slot that stays a target keeps its ring, so the pulse isn't restarted at each
            // refresh.
            if (isTarget && !IsMarked(slot))
                rings[slot] = AddRing(slot);
            else if (!isTarget && rings.Remove(slot, out var ring))
                ring.Object.Destroy();
        }
    }
}
