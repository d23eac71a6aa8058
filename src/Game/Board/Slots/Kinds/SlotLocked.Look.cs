/*
 * Draws the locked lid and adds the decorator to which PlayOpenSequence hands its call.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class SlotLocked
{
    SlotLockedDecorator decorator;

    protected override void BuildLook()
    {
        WorldPicture.Add(Object, new SlotArt(SlotLook.Locked), name: "Lid").Order = BoardOrder.Slots;
        decorator = Object.Add<SlotLockedDecorator>();
    }
}
