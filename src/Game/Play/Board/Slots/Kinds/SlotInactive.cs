namespace Quenmarsh.Vellacor.Endless;

/// <summary>A position that takes no part in play. Its lid tells which level opens it.</summary>
public sealed partial class SlotInactive : SlotBase
{
    public override void OnSlotSave() { }

    public override void ClickOnSlot() { }

    protected override void WhenActive()
    {
        this.Listen(EventTypes.LEVELUP_PANEL_CLOSED, ShowUnlockLevel);
        ShowUnlockLevel();
    }
}
