namespace Quenmarsh.Vellacor.Endless;

/// <summary>A playable slot: it holds, gives, receives and merges coins.</summary>
public sealed partial class SlotOpened : VudoSlot, IVudoOffer
{
    /// <summary>Old wooden planks that cover places of the slot.</summary>
    public List<SlotWoodData> SlotWoodList = [];

    protected override bool HasPlanks => SlotWoodList.Count > 0;

    /// <summary>Created on first use: most slots never have planks.</summary>
    public SlotWood Planks => field ??= Object.Add<SlotWood>();

    /// <summary>True if planks have taken all places.</summary>
    public bool GetIsFullWoodSlot() => slots.Count == 0;

    protected override int FirstPlayablePlace => InGameElementBehaviorLookup.GetFirstPlayableVudoOrder(this);

    /// <summary>
    /// The first tap lifts the top bundle, the next one says where it goes. Taps are ignored during a deal, while the slot merges
    /// and while an element covers it.
    /// </summary>
    public override void ClickOnSlot()
    {
        if (ControlAndCheckManager.Instance is { IsDealing: true } || isMerging || AreHiddenCoinsConverting
            || !InGameElementBehaviorLookup.IsSlotInteractionAllowed(this))
            return;

        HandleTap();
        DeleteVirtualVudoOfferReward();
    }

    public override void PlayOpenSequence() => decorator.OnPlayOpenSequence();

    public void TutorialHandActivation(bool value, float delayTime) => decorator.TutorialHandActivation(value, delayTime);
}
