/*
 * Draws a closed lid with a level caption over it, which stays hidden until ShowUnlockLevel gets a
 * level above 0.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class SlotInactive
{
    WorldPicture unlockLevel;

    public void ShowUnlockLevel(int level)
    {
        unlockLevel.Object.SetActive(level > 0);
        unlockLevel.Art = new LidWordArt(Texts.Get("Slot_UnlockLevelFormat", level));
    }

    protected override void BuildLook()
    {
        WorldPicture.Add(Object, new SlotArt(SlotLook.Closed), name: "Lid").Order = BoardOrder.Slots;
        unlockLevel = WorldPicture.Add(Object, new LidWordArt(""), Camera.Area(0, 50), "Level");
        // One step above the lid, which would otherwise compete with the caption for the same
        // order.
        unlockLevel.Order = BoardOrder.Slots + 1;
        unlockLevel.Object.SetActive(false);
    }
}
