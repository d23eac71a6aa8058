namespace Quenmarsh.Vellacor.Endless;

/// <summary>Calls out the merges that were more than one at a time.</summary>
public sealed class BonusMergeController : Component
{
    public static BonusMergeController? Instance => The<BonusMergeController>();

    /// <param name="mergedSlotCount">Slots that merged on one press; one alone is no bonus.</param>
    public void SpawnBonusTextIndicator(int mergedSlotCount) => throw new NotImplementedException();
}
