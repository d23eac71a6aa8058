namespace Quenmarsh.Vellacor.Endless;

/// <summary>Merges every finished slot. It breathes while there is one, shows its coins and counts how many there are.</summary>
public sealed partial class MergeButton : Component
{
    int finishedSlots;

    public bool IsInteractable => button.IsInteractable;

    /// <summary>A slot can merge.</summary>
    public bool HasAnyMergeable { get; private set; }

    public void ChangeInteractable(bool value)
    {
        button.Interactable = value;
        EventTypes.MergeButtonInteractionChanged.Raise();
    }

    /// <summary>Switched on so, it can be pressed while the rest of the page can't.</summary>
    public void ChangeInteractableForTutorial(bool value)
    {
        button.Interactable = group.IgnoresParents = value;
        button.StaysBright = false;
    }

    /// <summary>The tutorial is about to point at it.</summary>
    public void LightUp() => button.StaysBright = true;

    protected override void WhenCreated() => GameEventManager.Instance?.Subscribe(EventTypes.HAS_MERGEABLE_SLOT, CheckButtonIndicate);

    protected override void WhenDestroyed() => GameEventManager.Instance?.UnSubscribe(EventTypes.HAS_MERGEABLE_SLOT, CheckButtonIndicate);

    protected override void WhenActive() => Indicate();

    void CheckButtonIndicate(object? parameter)
    {
        var finished = TableManager.CurrentSlots?.GetMergeableSlots() ?? [];
        finishedSlots = finished.Count;
        ShowCount();
        ShowCoins((finished.FirstOrDefault()?.CurrentActiveSlot as IPointsInSlot)?.GetLastFullSlotPlacePoint()?.attachedVudo);

        var hadAny = HasAnyMergeable;
        HasAnyMergeable = parameter is HasMergeableSlotParemeters { IsMergeable: true };
        if (HasAnyMergeable != hadAny)
            Indicate();
    }

    /// <summary>What merges already needs no reminder.</summary>
    void ShowCount() => badge.Count = button.State == ControlState.Disabled ? 0 : finishedSlots;

    void Indicate()
    {
        if (HasAnyMergeable)
            Object.Breathe();
        else
            Object.Press(isDown: false);
    }
}
