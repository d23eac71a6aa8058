/*
 * Lays a rent cover and a ring over the places that the base class builds; ChangeState then shows
 * the cover for Buy and the ring for Opened.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class SlotRentable
{
    SceneObject lid;
    SceneObject ring;

    protected override void BuildLook()
    {
        base.BuildLook();
        var cover = WorldPicture.Add(Object, new SlotArt(SlotLook.ForRent), name: "Lid");
        cover.Order = BoardOrder.Slots + 1;
        lid = cover.Object;

        var border = WorldPicture.Add(Object, new SlotRingArt(Palette.Purple), name: "Ring");
        border.Order = BoardOrder.Slots + 1;
        ring = border.Object;
        ring.SetActive(false);
    }
}
