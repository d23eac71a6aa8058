namespace Quenmarsh.Vellacor.Endless;

partial class SlotInactive
{
    ClosedLid lid;

    /// <summary>The last slot of the board never opens for good; it is only rented. Challenge levels rent nothing.</summary>
    bool IsExtraSlot => y * BoardPlan.Columns + x == TableController.MostSlots - 1 && !GameStateManager.IsInChallenge;

    public void ShowUnlockLevel(int level) =>
        lid.Text = level > 0 ? Texts.Get("Slot_UnlockLevelFormat", level) : IsExtraSlot ? Texts.Get("Slot_OnlyForRent") : default;

    protected override void BuildLook()
    {
        lid = Object.AddChild("Lid").Add<ClosedLid>();
        ShowUnlockLevel(0);
    }
}
