/*
 * Draws the ice over a coin group and wears it down one step per call to DecreaseMergeCounter.
 * SetCounters must give the starting values first. While the counter is above zero, each change
 * redraws cracks and badge; below one, Break removes the ice and has the slot turn the coins
 * ordinary.
 */
using ElementEvents = Quenmarsh.Vellacor.Endless.GameEventManagerInGameElements.EventTypes;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The block of ice over an iced group. Every merge on the table counts it down; at zero the coins become ordinary.</summary>
public sealed class IcedVudoMesh : CoinAttachment
{
    WorldPicture block = null!;

    public int MergeCounter { get; private set; }

    public int InitialMergeCounter { get; private set; }

    /// <summary>
    /// Raising the initial value to at least the current one keeps the damage in Refresh from going
    /// negative.
    /// </summary>
    public void SetCounters(int mergeCounter, int initialMergeCounter)
    {
        (MergeCounter, InitialMergeCounter) = (mergeCounter, Math.Max(mergeCounter, initialMergeCounter));
        Refresh();
    }

    public void DecreaseMergeCounter()
    {
        MergeCounter--;
        if (MergeCounter < 1)
        {
            Break();
            return;
        }

        Refresh();
        Badge.Pulse();
        PlayEffect(ElementEffects.IceChips);
    }

    public override void SetDrawOrder(int coinOrder)
    {
        base.SetDrawOrder(coinOrder);
        block.Order = coinOrder;
    }

    protected override void BuildLook() => block = Object.Add<WorldPicture>();

    protected override void Refresh()
    {
        // With 2 of 3 merges left the damage is 1/3, and rounding up shows a crack from the first
        // merge on. Max avoids dividing by zero while the counters are unset.
        var damage = 1 - MergeCounter / (float)Math.Max(1, InitialMergeCounter);
        var art = new IceBlockArt(AttachedCoins.Count, (int)MathF.Ceiling(damage * IceCracksArt.Stages));
        (block.Art, block.Offset) = (art, new Vector2(0, art.CentreAboveFrontCoin));
        ShowBadge(new CounterArt(MergeCounter, Palette.Blue, BadgeRadius));
    }

    void Break()
    {
        PlayEffect(ElementEffects.IceShards);
        // Destroy empties the list behind AttachedCoins and Slot, so both are read before it.
        var (slot, coins) = (Slot, AttachedCoins.ToList());
        Destroy();
        slot?.ConvertToOrdinary(coins, coins[0].vudoIndex, VudoSpawnReason.ConvertFromIcedVudo);
        coins.ForEach(static _ => ElementEvents.IcedCoinsConverted.Raise());
        ControlAndCheckManager.RecountElements();
    }
}
