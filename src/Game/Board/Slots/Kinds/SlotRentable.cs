namespace Quenmarsh.Vellacor.Endless;

/// <summary>A position that is offered for rent, or rented and then used like an opened one.</summary>
[StandIn("boosters")]
public sealed partial class SlotRentable : VudoSlot
{
    /// <summary>Slots can't be rented yet, so none is offered.</summary>
    public const bool CanBeRented = false;

    public RentableSlotState RentableState;

    /// <summary>Seconds until the rent ends.</summary>
    public float closeTimer = 60;

    public RentableSlotState GetRentableSlotState() => RentableState;

    public void ChangeState(RentableSlotState state, bool resetCloseTimer)
    {
        RentableState = state;
        if (resetCloseTimer)
            closeTimer = GlobalVariables.RentSlotCloseTimerInitialValue;

        lid.SetActive(state == RentableSlotState.Buy);
        ring.SetActive(state == RentableSlotState.Opened);
    }

    public void SetCloseTimer(float value, float clampFromFloor) =>
        closeTimer = Math.Clamp(value, clampFromFloor, GlobalVariables.RentSlotCloseTimerInitialValue);

    public override void ClickOnSlot() { }

    public override void PlayOpenSequence() => decorator.OnPlayOpenSequence();

    /// <summary>Hidden coins are passed over here, and locks and keys end the bundle.</summary>
    protected override InGameElementVudoBundleRule BundleRuleOf(VudoUsageType type)
    {
        if (InGameElementBehaviorLookup.TryGet(type, out var behavior))
            return behavior.Slot.RentableSlotVudoBundleRule;

        return type is VudoUsageType.LockedVudo or VudoUsageType.KeyVudo
            ? InGameElementVudoBundleRule.StopSearch
            : base.BundleRuleOf(type);
    }
}
