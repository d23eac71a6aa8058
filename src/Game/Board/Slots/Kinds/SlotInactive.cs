namespace Quenmarsh.Vellacor.Endless;

/// <summary>A position that takes no part in play.</summary>
public sealed class SlotInactive : SlotBase
{
    public override void OnSlotSave() { }

    public override void ClickOnSlot() { }

    protected override void BuildLook() =>
        WorldPicture.Add(Object, new SlotArt(SlotLook.Closed), name: "Lid").Order = BoardOrder.Slots;
}
