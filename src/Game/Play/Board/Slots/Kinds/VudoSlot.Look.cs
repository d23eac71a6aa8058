/*
 * Builds the places as child objects, bottom first because each stands on the one before, then
 * adds the decorator that shows the merge particles. The slot's other methods use both fields
 * without null checks, so BuildLook has to run first.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class VudoSlot
{
    /// <summary>The places, bottom first.</summary>
    public List<SlotPlacePoint> slots;

    protected SlotDecorator decorator;

    protected override void BuildLook()
    {
        Object.Add<SlotHollow>(hollow => (hollow.Slot, hollow.Order) = (this, BoardOrder.Slots));
        slots = new(SlotPlan.Places);
        for (var i = 0; i < SlotPlan.Places; i++)
        {
            var at = Object.AddChild($"Place {i + 1}");
            at.Transform.LocalPosition = BoardPlan.Place(i);
            var place = at.Add<SlotPlacePoint>();
            place.StandOn(i > 0 ? slots[i - 1] : null);
            slots.Add(place);
        }

        decorator = Object.Add<SlotDecorator>();
    }
}
