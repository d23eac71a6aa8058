/*
 * Counts idle seconds while the opened slots are nearly empty, and starts the pulse when the count
 * reaches the limit. Fullness events switch the condition on or off; a touch or a change of the
 * table restarts the count. The handlers are subscribed on creation and must be removed on
 * destruction.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The DEAL button. It pulses when the board is nearly empty and the player is idle.</summary>
public sealed partial class DealButton : Component
{
    const float IdleSecondsBeforePulse = 4;
    const float NearlyEmptyPercent = 30;

    float idleSeconds;
    bool highlightCondition;

    public bool IsInteractable => button.IsInteractable;

    /// <summary>The button's own flag, even while the whole HUD is disabled.</summary>
    public bool Interactable => button.Interactable;

    public void ChangeInteractable(bool value)
    {
        button.Interactable = value;
        EventTypes.DealButtonInteractionChanged.Raise();
    }

    /// <summary>When enabled this way, the button works even while the rest of the HUD is disabled.</summary>
    public void ChangeInteractableForTutorial(bool value) => button.Interactable = group.IgnoresParents = value;

    protected override void WhenCreated()
    {
        GameEventManager.Instance?.Subscribe(EventTypes.OPENED_SLOTS_FULLNESS, OpenedSlotsFullnessHandler);
        GameEventManager.Instance?.Subscribe(EventTypes.TOUCH_SCREEN_EVENT, StopButtonIndicate);
        GameEventManager.Instance?.Subscribe(EventTypes.TABLE_CHANGED, StopButtonIndicate);
    }

    protected override void WhenDestroyed()
    {
        GameEventManager.Instance?.UnSubscribe(EventTypes.OPENED_SLOTS_FULLNESS, OpenedSlotsFullnessHandler);
        GameEventManager.Instance?.UnSubscribe(EventTypes.TOUCH_SCREEN_EVENT, StopButtonIndicate);
        GameEventManager.Instance?.UnSubscribe(EventTypes.TABLE_CHANGED, StopButtonIndicate);
    }

    protected override void EachFrame()
    {
        // A count at the limit also means that the wait is over, so Breathe isn't called again in
        // each later frame.
        if (!highlightCondition || idleSeconds >= IdleSecondsBeforePulse || !GamePlayUIController.IsPlaying)
            return;

        idleSeconds += Time.Delta;
        if (idleSeconds >= IdleSecondsBeforePulse && GamePlayUIController.IsDealAllowedByTutorial)
            Object.Breathe();
    }

    void OpenedSlotsFullnessHandler(object? parameter)
    {
        // A fullness of exactly 30 still counts as nearly empty; a parameter of another type does
        // not.
        highlightCondition = parameter is OpenedSlotsFullnessEventParameters { FullnessPercentage: <= NearlyEmptyPercent };
        if (!highlightCondition)
            StopButtonIndicate(null);
    }

    void StopButtonIndicate(object? parameter)
    {
        // Only a count that reached the limit can have started the pulse, so this test must come
        // before the reset.
        if (idleSeconds >= IdleSecondsBeforePulse)
            Object.Press(isDown: false);

        idleSeconds = 0;
    }
}
