namespace Quenmarsh.Vellacor.Endless;

/// <summary>A position that is offered for rent, or rented and then used like an opened one.</summary>
public sealed partial class SlotRentable : VudoSlot
{
    public RentableSlotState RentableState;

    /// <summary>Seconds until the rent ends.</summary>
    public float closeTimer = 60;

    public RentableSlotState GetRentableSlotState() => RentableState;

    public void ChangeState(RentableSlotState state, bool resetCloseTimer)
    {
        RentableState = state;
        if (resetCloseTimer)
            closeTimer = GlobalVariables.RentSlotCloseTimerInitialValue;
    }

    public void SetCloseTimer(float value, float clampFromFloor) =>
        closeTimer = Math.Clamp(value, clampFromFloor, GlobalVariables.RentSlotCloseTimerInitialValue);

    /// <summary>Slots can't be rented yet.</summary>
    public override void ClickOnSlot() { }
}
