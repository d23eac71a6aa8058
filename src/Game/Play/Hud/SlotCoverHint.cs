/*
 * Moves a single tooltip to a covered slot and shows the hint for its cover. ShowIfCovered asks
 * HintFor for the text, and only if there is one does Show activate, place and fill the tooltip.
 * While the component is active, a touch event closes it.
 */
using Quenmarsh.Tooltip;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Tells how to open a slot under planks or ropes when the player taps it. These two elements have no tutorial.</summary>
public sealed class SlotCoverHint : Component
{
    TextTooltip tooltip = null!;

    public static void ShowIfCovered(SlotSystem? slot)
    {
        if (slot is not null && HintFor(slot) is { } text)
            The<SlotCoverHint>()?.Show(slot, text);
    }

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(SlotPlan.Width, SlotPlan.Height);
        // Lets touches through to the slot that the hint covers.
        Object.Add<Group>(static group => group.CatchesTouches = false);
        tooltip = Object.Add<TextTooltip>();
    }

    protected override void WhenActive() => this.Listen(EventTypes.TOUCH_SCREEN_EVENT, tooltip.CloseImmediate);

    /// <summary>
    /// Planks are tested first, so a slot with both covers gets the wood hint. For a coloured rope,
    /// index 2 names coin 3.
    /// </summary>
    static Phrase? HintFor(SlotSystem slot)
    {
        if (slot.GetHasActiveWoodenSlot())
            return Texts.Get("Slot_WoodHint");

        if (!slot.GetHasActiveRopeSlot())
            return null;

        return slot.GetRopeSlotType() == RopeSlotType.Normal
            ? Texts.Get("Slot_RopeHint")
            : Texts.Get("Slot_ColoredRopeHintFormat", CoinPictures.Tag(slot.GetRopeSlotRequiredVudoIndex() + 1));
    }

    void Show(SlotSystem slot, Phrase text)
    {
        // The object is installed hidden, and WhenActive adds the listener that closes the
        // tooltip, so activation comes first.
        Object.SetActive(true);
        Object.Transform.Position = new Vector3(slot.OnScreen(), 0);
        tooltip.Text = text;
        tooltip.ToggleTooltip();
    }
}
