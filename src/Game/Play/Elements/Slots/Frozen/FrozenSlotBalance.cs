namespace Quenmarsh.Vellacor.Endless;

/// <summary>Whether a stage has a frozen slot, and how many merges thaw it.</summary>
public sealed class FrozenSlotBalance : StageBalance
{
    public bool PlaceFrozenSlot;
    public int MergeCount;

    public override bool IsValid() => !PlaceFrozenSlot || MergeCount > 0;
}
