namespace Quenmarsh.Vellacor.Endless;

/// <summary>A slot kind that merges when all its places hold coins of one value.</summary>
public interface IMerge
{
    /// <summary>Recomputes, stores and shows whether the slot can merge.</summary>
    bool IsMergeableSlot();

    bool AllowsCompletedSlotMerge(VudoUsageType vudoUsageType);

    bool GetIsMerging();

    void SetIsMerging(bool value);

    void Merge(bool isCombo);

    void PlayMergeableParticle();

    void StopMergeableParticle();
}
