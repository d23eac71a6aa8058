namespace Quenmarsh.Vellacor.Endless;

/// <summary>The kind that the player plays with: it holds coins, gives its top bundle away, takes others, and merges.</summary>
public sealed partial class SlotOpened : VudoSlot, IMerge, IVudoOffer
{
    /// <summary>Old wooden planks that cover places of the slot.</summary>
    public List<SlotWoodData> SlotWoodList = [];

    public bool isMerging;

    public override void ClickOnSlot() => throw new NotImplementedException();

    public bool IsMergeableSlot() => throw new NotImplementedException();

    public bool AllowsCompletedSlotMerge(VudoUsageType vudoUsageType) => throw new NotImplementedException();

    public bool GetIsMerging() => isMerging;

    public void SetIsMerging(bool value) => isMerging = value;

    public void PlayMergeableParticle() => throw new NotImplementedException();

    public void StopMergeableParticle() => throw new NotImplementedException();

    /// <summary>The disappearing particle of a merge.</summary>
    public void OnPlayDisappearParticle() => throw new NotImplementedException();

    public void DeleteVirtualVudoOfferReward() => throw new NotImplementedException();

    public void TutorialHandActivation(bool value, float delayTime) => throw new NotImplementedException();

    /// <summary>Closes gaps in the stack.</summary>
    public void SlideAllCoinsToBack() => throw new NotImplementedException();
}
