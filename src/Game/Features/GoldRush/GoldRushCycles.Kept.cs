using Quenmarsh.Vellacor.Endless.CloudSave;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Keeps the cycles that the player has left in the preferences, so that a wrong clock takes nothing that was won or bought in them.</summary>
partial class GoldRushCycles
{
    readonly KeptRuns runs = new("GoldRush");

    /// <summary>The calendar has another cycle now than the recorded one.</summary>
    bool HasNextCycleBegun => DrillOfferWindow.FindCurrent() is { } window && record.Data!.Run?.IsSameAs(window.Run) != true;

    /// <summary>Keeps the running cycle as it is, before its end or another cycle changes the record. False if the disk refuses.</summary>
    public bool TryKeepCycle()
    {
        var cycle = DrillOfferStore.Copy(record.Data!);
        cycle.CycleEndUtcTicks = EndWithoutLastChance(cycle);
        cycle.ClearLastChance();
        if (cycle.Run is not { } run)
            return true;

        runs.Keep(run, cycle);
        return TryFlushRuns();
    }

    /// <summary>Replaces the record with that of a cycle that was left. Its carts that were paid since are marked by their receipts. The caller saves.</summary>
    public void PutBack(DrillOfferSaveData cycle)
    {
        offer.ResetCyclePresentation();
        TakePlayersValues(cycle);
        record.Data = cycle;
        var (track, paid) = (offer.Track, (GlobalVariables.GameData.DrillMilestoneClaims ?? []).Select(static claim => claim.DeliveryId).ToHashSet());
        for (var index = 0; index < track.MilestoneCount; index++)
        {
            var cart = new DrillMilestoneClaim
            {
                CycleStartUtcTicks = cycle.MilestoneClaimCycleStartUtcTicks,
                MilestoneTarget = track.GetMilestoneTarget(index),
                TargetOccurrence = track.GetMilestoneTargetOccurrence(index),
            };
            if (SignInRule.IsAmong(paid, cart.DeliveryId))
                cycle.ClaimedMilestonesMask |= 1 << index;
        }

        cycle.HasPendingMilestoneNotification &= !cycle.PremiumUnlocked || track.HasAnyClaimableMilestone;
        offer.Reveal.Expect(cycle.PendingPremiumUnlockAutoOpen);
    }

    /// <summary>A cycle that has ended since with full carts that weren't bought; null for any other.</summary>
    public DrillOfferSaveData? FindUnsoldCarts(EventRun run)
    {
        var isRunning = record.Data is { IsCycleActive: true, Run: { } current } && current.IsSameAs(run);
        return !isRunning && runs.TryGetState(run, out DrillOfferSaveData? left) && !left.WasPurchasedInCycle
            && left.ActiveTierMilestoneTargets?.Any(target => target <= left.Progress) == true
            ? left
            : null;
    }

    long EndWithoutLastChance(DrillOfferSaveData save) => save.Run is { } run && runs.TryGetState(run, out DrillOfferSaveData? left)
        ? Math.Min(left.CycleEndUtcTicks, save.CycleEndUtcTicks)
        : save.CycleEndUtcTicks;

    /// <summary>The clock was ahead when the cycle ended: what followed its end is taken back, or ends now.</summary>
    bool TryCorrectEnd()
    {
        if (record.Data is not { } save || !offer.Track.UsesSavedTier || save.Run is not { } run || !runs.TryGetState(run, out DrillOfferSaveData? left))
            return false;

        if (left.Run is { IsOn: true } && (save.PendingExpiredClaimRecovery || save.PendingLastChanceStartOnMainMenu || save.CycleEndUtcTicks > left.CycleEndUtcTicks))
        {
            save.CycleEndUtcTicks = left.CycleEndUtcTicks;
            save.ClearLastChance();
            if (save.PendingExpiredClaimRecovery)
            {
                (save.PendingExpiredClaimRecovery, save.IsCycleActive, save.PremiumUnlocked) = (false, true, true);
                (save.ActiveOfferId, save.LastTriggerSource) = (left.ActiveOfferId, left.LastTriggerSource);
                save.HasPendingMilestoneNotification = offer.Track.HasAnyClaimableMilestone;
            }
        }
        else if (save.IsCycleActive && save.CycleEndUtcTicks > Math.Max(left.CycleEndUtcTicks, Time.UtcNow.AddSeconds(LastChanceSeconds).Ticks))
        {
            save.CycleEndUtcTicks = Time.UtcNow.Ticks;
        }
        else
        {
            return false;
        }

        record.Save();
        return true;
    }

    /// <summary>
    /// Goes on with the cycle that is on if the player has left it before its end, or starts it. A cycle that begins after now gives way,
    /// and comes back in its time.
    /// </summary>
    bool TryEnterScheduledCycle()
    {
        if (!offer.IsFeatureEnabled || record.Data is not { HasUnlocked: true, PendingExpiredClaimRecovery: false } save
            || save is { IsCycleActive: true, Run: { IsAhead: false } } || DrillOfferWindow.FindCurrent() is not { } window)
            return false;

        // An old record can lack the times of its cycle.
        if (save is { IsCycleActive: true, Run: null })
        {
            (save.CycleStartUtcTicks, save.CycleEndUtcTicks) = (window.StartUtc.Ticks, window.EndUtc.Ticks);
            record.Save();
            return true;
        }

        var current = save.IsCycleActive ? save.Run : null;
        var isReturn = runs.TryReturn(current, window.Run, out DrillOfferSaveData? left);
        if (!isReturn && !(window.HasTimeToStart && runs.CanBegin(current, window.Run) && HasNextCycleBegun))
            return false;

        if (save.IsCycleActive)
            TryKeepCycle();

        if (isReturn)
            PutBack(left!);
        else
            StartCycle(GoldRushTiers.ResolveTierForNextCycle(save), window, openedByLevelUp: false);

        record.Save();
        return true;
    }

    /// <summary>Copies what belongs to the player rather than to a cycle from the present record.</summary>
    DrillOfferSaveData TakePlayersValues(DrillOfferSaveData next)
    {
        var present = record.Data!;
        next.HasUnlocked = present.HasUnlocked;
        next.OfferSequenceCounter = present.OfferSequenceCounter;
        next.ConsecutiveCyclesWithoutPurchase = present.ConsecutiveCyclesWithoutPurchase;
        next.PendingMilestoneClaim = present.PendingMilestoneClaim;
        next.LastCountedLevel = present.LastCountedLevel;
        next.LastOrder = present.LastOrder;
        return next;
    }

    /// <summary>The preferences go to the disk before the record, which then no longer has the cycle.</summary>
    static bool TryFlushRuns()
    {
        if (Preferences.Flush())
            return true;

        Log.Warning("A cycle of the gold rush could not be kept; the next flush will write it");
        return false;
    }
}
