/*
 * Decides whether the slot is ready to merge and shows it. Events set up in WhenActive lead to
 * IsMergeableSlot, which stores the answer of WillMerge in IsMergeable and switches the particles
 * to suit. WillMerge refuses while isMerging is set, then asks the lookup, compares the coins in
 * HoldsOneValue and checks for planks.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The merge check: every place must hold a coin of the same value.</summary>
partial class VudoSlot
{
    internal static readonly EventTypes[] RecheckEvents = [EventTypes.DEAL, EventTypes.TRANSFER_COMPLETE, EventTypes.MERGE, EventTypes.EXTRA_VUDO_ADDED];

    public bool isMerging;

    /// <summary>True while planks keep the slot from merging.</summary>
    protected virtual bool HasPlanks => false;

    /// <summary>Also true while its last coins are still flying.</summary>
    public bool HoldsMergeableCoins => WillMerge(withoutLocks: false);

    /// <param name="withoutLocks">Takes locked coins for free ones, as their key is on its way.</param>
    public bool WillMerge(bool withoutLocks) =>
        !isMerging && InGameElementBehaviorLookup.IsSlotInteractionAllowed(this) && HoldsOneValue(withoutLocks) && !HasPlanks;

    public bool IsMergeableSlot()
    {
        IsMergeable = HoldsMergeableCoins;
        if (!IsMergeable)
        {
            StopMergeableParticle();
            return false;
        }

        PlayMergeableParticle();
        // Raised on every check that succeeds, not just when the slot becomes mergeable, so
        // listeners must cope with repeats.
        if (this is SlotOpened)
            EventTypes.MERGEABLE_SLOT.Raise(new MergeableSlotEventParameters(SlotIndex));

        return true;
    }

    public bool AllowsCompletedSlotMerge(VudoUsageType vudoUsageType) =>
        InGameElementBehaviorLookup.TryGet(vudoUsageType, out var behavior)
            ? behavior.Slot.AllowsCompletedSlotMerge
            : vudoUsageType is not (VudoUsageType.LockedVudo or VudoUsageType.KeyVudo);

    public bool GetIsMerging() => isMerging;

    public void SetIsMerging(bool value) => isMerging = value;

    public void PlayMergeableParticle() => decorator.OnPlayMergeableParticle();

    public void StopMergeableParticle() => decorator.OnStopMergeableParticle();

    public void OnPlayDisappearParticle() => decorator.OnPlayDisappearingParticle();

    protected override void WhenActive()
    {
        this.Listen(RecheckEvents, RecheckMergeable);
        this.Listen(EventTypes.SHUFFLE_COMPLETE, RecheckMergeable);
        // This event is among RecheckEvents as well, so an added coin leads to both a recheck and
        // a save.
        this.Listen(EventTypes.EXTRA_VUDO_ADDED, CopyToLevelRecord);
    }

    void RecheckMergeable(object? parameter) => IsMergeableSlot();

    void CopyToLevelRecord(object? parameter) => OnSlotSave();

    bool HoldsOneValue(bool withoutLocks)
    {
        // Comparing neighbours is enough, as equal values carry over: 4, 4, 4 takes two
        // comparisons. An empty place fails the pair it is in.
        for (var i = 1; i < slots.Count; i++)
        {
            if (slots[i - 1].attachedVudo is not { } lower || slots[i].attachedVudo is not { } upper || !CanMergeTogether(lower, upper, withoutLocks))
                return false;
        }

        // With fewer than two places the loop compares nothing, and the answer must still be no.
        return slots.Count > 1;
    }

    /// <summary>
    /// The order of the coins matters: the lower is asked whether its kind allows the merge, the
    /// upper whether it blocks one as the next coin. withoutLocks waives just the first question
    /// for locked coins; the value and interaction checks still apply.
    /// </summary>
    bool CanMergeTogether(VudoBase lower, VudoBase upper, bool withoutLocks) =>
        lower.vudoIndex == upper.vudoIndex
        && (AllowsCompletedSlotMerge(lower.vudoUsageType) || (withoutLocks && lower.vudoUsageType == VudoUsageType.LockedVudo))
        && !(InGameElementBehaviorLookup.TryGet(upper.vudoUsageType, out var behavior) && behavior.Slot.BlocksMergeAsNextVudo)
        && InGameElementBehaviorLookup.IsVudoInteractionAllowed(lower)
        && InGameElementBehaviorLookup.IsVudoInteractionAllowed(upper);
}
