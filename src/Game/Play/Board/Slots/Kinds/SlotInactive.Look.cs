namespace Quenmarsh.Vellacor.Endless;

partial class SlotInactive
{
    ClosedLid lid;

    /// <summary>The last slot of the board never opens for good; it is only rented. Challenge levels rent nothing.</summary>
    bool IsExtraSlot => y * BoardPlan.Columns + x == TableController.MostSlots - 1 && !GameStateManager.IsInChallenge;

    /// <summary>Names the level that opens the slot. Once it is reached, the slot only waits for the free ones before it.</summary>
    public void ShowUnlockLevel() => lid.Text = GetAttachedSlotSystem()?.SlotLocked switch
    {
        { IsFreeNow: true } => default,
        { unlockAtCheckpointNumber: > 0 and var level } => Texts.Get("Slot_UnlockLevelFormat", level),
        _ => IsExtraSlot ? Texts.Get("Slot_OnlyForRent") : default,
    };

    protected override void BuildLook()
    {
        lid = Object.AddChild("Lid").Add<ClosedLid>();
        ShowUnlockLevel();
    }
}
