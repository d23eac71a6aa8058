namespace Quenmarsh.Vellacor.Endless;

/// <summary>Sends a bomb whose counter has run out to the most valuable bundle on the table, and destroys that bundle.</summary>
public sealed class BombsManager : Component
{
    const float FlightSeconds = 0.6f;
    const float BombSize = 130;

    /// <summary>Bombs that leave on the same move take different targets.</summary>
    int nextTarget;

    protected override void WhenActive()
    {
        this.Listen<BombVudoMoveToTargetEventParameters>(EventTypes.BOMB_MOVE_TO_TARGET, OnBombMoveToTarget);
        this.Listen<BombExplodeEventParameters>(EventTypes.BOMB_EXPLODE, OnBombExplode);
    }

    /// <summary>Highest value first, then the largest bundle.</summary>
    static List<List<VudoBase>> FindTargets(SlotController table) =>
    [
        .. table.SlotSystems.SelectMany(static slot => (slot.CurrentActiveSlot as IVudoTransfer)?.GetAllVudoBundles() ?? [])
            .Where(static bundle => bundle[0].vudoUsageType == VudoUsageType.InGameVudo)
            .OrderByDescending(static bundle => (bundle[0].vudoIndex, bundle.Count)),
    ];

    /// <summary>A rainbow coin has split the group. Its parts go off on the same move, and only the last one throws the bomb.</summary>
    static bool HasOtherPart(SlotController table, IReadOnlyList<VudoBase> coins) => coins[0].guiid is { } id && id != SpawnManager.NoGroup
        && table.GetAllCoinsInTheGame().Exists(coin => coin.guiid == id && coin.vudoUsageType == VudoUsageType.BombedVudo && !coins.Contains(coin));

    void OnBombMoveToTarget(BombVudoMoveToTargetEventParameters launch)
    {
        var (from, coins) = (launch.BombCoinsSlot, launch.BombAttachedCoins);
        var table = from.Object.GetInParents<SlotController>()!;
        if (!HasOtherPart(table, coins) && FindTargets(table) is { Count: > 0 } targets)
            table.Run(MoveToTarget(table, coins[^1], from, targets[nextTarget++ % targets.Count]));

        from.ConvertToOrdinary(coins, coins[0].vudoIndex, VudoSpawnReason.RevertByBomb);
        ControlAndCheckManager.RecountElements();
    }

    static IEnumerator<Wait> MoveToTarget(SlotController table, VudoBase start, VudoSlot from, List<VudoBase> target)
    {
        var aim = target[Math.Max(1, target.Count / 2) - 1].MemberOfSlotPlacePoint!;
        var value = target[0].vudoIndex;
        yield return ElementEffects.Throw(table, new IconArt(Icon.Bomb, BombSize), start, aim, FlightSeconds);

        // The coins may have been moved or merged during the flight; only those still in the slot are hit.
        var to = aim.Object.GetInParents<VudoSlot>()!;
        var hit = to is IMerge merge && merge.GetIsMerging() ? [] : to.GetAllAttachedCoins().Intersect(target).Where(coin => coin.vudoIndex == value).ToList();
        foreach (var effect in (ReadOnlySpan<ParticleEffect>)[ElementEffects.Blast, Effects.LightRing, Effects.Dust])
            Particles.PlayOnce(aim, effect).Order = BoardOrder.OverCoins;

        EventTypes.BOMB_EXPLODE.Raise(new BombExplodeEventParameters(to, from, hit));
    }

    void OnBombExplode(BombExplodeEventParameters explosion)
    {
        var slot = explosion.ExplodedSlot;
        nextTarget = 0;
        slot.CancelHold();
        foreach (var coin in explosion.DestroyableVudoList)
            coin.DestroySequence();

        slot.SlideAllCoinsToBack();
        slot.CheckHiddenCoins();
        slot.OpenKey();
        slot.Object.GetInParents<SlotController>()?.RemoveClearedGlass();
        slot.GetAttachedSlotSystem()?.RefreshMergeableSlots();
        explosion.BombOriginSlot.OnSlotSave();
        EventTypes.BOMB_EXPLODED.Raise(new BombExplodedEventParameters(slot));
    }
}

public sealed record BombVudoMoveToTargetEventParameters(BombController BombIcon, VudoSlot BombCoinsSlot, IReadOnlyList<VudoBase> BombAttachedCoins);

public sealed record BombExplodeEventParameters(VudoSlot ExplodedSlot, VudoSlot BombOriginSlot, IReadOnlyList<VudoBase> DestroyableVudoList);

public sealed record BombExplodedEventParameters(VudoSlot ExplodedSlot);
