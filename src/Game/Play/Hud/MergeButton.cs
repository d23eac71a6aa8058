namespace Quenmarsh.Vellacor.Endless;

/// <summary>The MERGE button. While slots can merge it pulses and shows their coin and their count.</summary>
public sealed partial class MergeButton : Component
{
    int mergeableSlotCount;

    public bool IsInteractable => button.IsInteractable;

    /// <inheritdoc cref="DealButton.Interactable"/>
    public bool Interactable => button.Interactable;

    public bool HasAnyMergeable { get; private set; }

    public void ChangeInteractable(bool value)
    {
        button.Interactable = value;
        EventTypes.MergeButtonInteractionChanged.Raise();
    }

    /// <summary>When enabled this way, the button works even while the rest of the HUD is disabled.</summary>
    public void ChangeInteractableForTutorial(bool value)
    {
        button.Interactable = group.IgnoresParents = value;
        button.StaysBright = false;
    }

    /// <summary>Shows the button in full colour while it is still disabled.</summary>
    public void LightUp() => button.StaysBright = true;

    protected override void WhenCreated() => GameEventManager.Instance?.Subscribe(EventTypes.HAS_MERGEABLE_SLOT, CheckButtonIndicate);

    protected override void WhenDestroyed() => GameEventManager.Instance?.UnSubscribe(EventTypes.HAS_MERGEABLE_SLOT, CheckButtonIndicate);

    protected override void WhenActive() => Indicate();

    void CheckButtonIndicate(object? parameter)
    {
        var finished = TableManager.ShownSlots?.GetMergeableSlots() ?? [];
        mergeableSlotCount = finished.Count;
        ShowCount();
        ShowCoins((finished.FirstOrDefault()?.CurrentActiveSlot as IPointsInSlot)?.GetLastFullSlotPlacePoint()?.attachedVudo);

        var hadAny = HasAnyMergeable;
        HasAnyMergeable = parameter is HasMergeableSlotParemeters { IsMergeable: true };
        if (HasAnyMergeable != hadAny)
            Indicate();
    }

    /// <summary>The count is hidden while the button is disabled.</summary>
    void ShowCount() => badge.Count = button.State == ControlState.Disabled ? 0 : mergeableSlotCount;

    void Indicate()
    {
        if (HasAnyMergeable)
            Object.Breathe();
        else
            Object.Press(isDown: false);
    }
}
