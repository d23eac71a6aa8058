/*
 * Creates the places of the stack, SlotPlan.Places of them, and adds them bottom first, because
 * the searches in the slot take list order as height.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class VudoSlot
{
    /// <summary>The places, bottom first.</summary>
    public List<SlotPlacePoint> slots;

    protected override void BuildLook()
    {
        slots = new(SlotPlan.Places);
        for (var i = 0; i < SlotPlan.Places; i++)
        {
            var place = Object.AddChild($"Place {i + 1}");
            place.Transform.LocalPosition = BoardPlan.Place(i);
            slots.Add(place.Add<SlotPlacePoint>());
        }
    }
}
