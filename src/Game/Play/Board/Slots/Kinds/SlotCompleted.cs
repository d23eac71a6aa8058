namespace Quenmarsh.Vellacor.Endless;

/// <summary>A completed slot. It never becomes the current active slot.</summary>
public sealed partial class SlotCompleted : SlotBase
{
    public override void OnSlotSave() { }

    public override void ClickOnSlot() { }

    public override void PlayOpenSequence()
    {
        decorator.OnPlayOpenSequence();
        CloseLid();
    }
}
