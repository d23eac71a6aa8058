namespace Quenmarsh.Vellacor.Endless;

/// <summary>A finished position. It never becomes the kind that answers taps and saves.</summary>
public sealed partial class SlotCompleted : SlotBase
{
    public override void OnSlotSave() { }

    public override void ClickOnSlot() { }

    public override void PlayOpenSequence() => decorator.OnPlayOpenSequence();
}
