/*
 * Draws the rent offer as a single picture on the lid; UpdateButtonUI replaces all of it, so new
 * texts or stock appear only after that call.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class RentBoosterButton
{
    WorldPicture lid;

    public override void UpdateButtonUI() => lid.Art = new RentOfferArt(
        Texts.Get("Rent_TitleTop"),
        Texts.Get("Rent_TitleBottom"),
        Texts.Get("Rent_DurationFormat", (int)GlobalVariables.RentSlotCloseTimerInitialValue),
        Texts.Get("Rent_Button"),
        Info.GetStock());

    protected override void BuildLook()
    {
        lid = WorldPicture.Add(Object, new SlotArt(SlotLook.ForRent), name: "Lid");
        // One step above the slots, so that the lid covers its slot.
        lid.Order = BoardOrder.Slots + 1;
    }
}
