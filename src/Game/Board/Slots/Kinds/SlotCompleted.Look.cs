namespace Quenmarsh.Vellacor.Endless;

partial class SlotCompleted
{
    SlotCompletedDecorator decorator;

    protected override void BuildLook()
    {
        WorldPicture.Add(Object, new SlotArt(SlotLook.Closed), name: "Lid").Order = BoardOrder.Slots;
        decorator = Object.Add<SlotCompletedDecorator>();
    }
}
