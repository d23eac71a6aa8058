/*
 * Gives a hint to deal once the board has been at most 30 percent full, and left alone, for 4
 * seconds of play. Fullness reports decide whether a hint would help, EachFrame counts the waiting
 * time, and a touch or a changed table starts the count afresh. The handlers must be unsubscribed
 * as they were subscribed, pair by pair.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Asks for new coins. It breathes when the board is nearly empty and the player hesitates.</summary>
public sealed partial class DealButton : Component
{
    const float Patience = 4;
    const float NearlyEmpty = 30;

    /// <summary>
    /// Also tells whether the wait is over: from Patience on, counting stops until a reset.
    /// </summary>
    float idleSeconds;
    bool wouldHelp;

    public bool IsInteractable => button.IsInteractable;

    public void ChangeInteractable(bool value)
    {
        button.Interactable = value;
        EventTypes.DealButtonInteractionChanged.Raise();
    }

    /// <summary>Switched on so, it can be pressed while the rest of the page can't.</summary>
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
        if (!wouldHelp || idleSeconds >= Patience || !GamePlayUIController.IsPlaying)
            return;

        idleSeconds += Time.Delta;
        // Crossed in one frame per wait, so breathing starts once. If the tutorial forbids dealing
        // in that frame, the next chance comes after a reset.
        if (idleSeconds >= Patience && GamePlayUIController.IsDealAllowedByTutorial)
            Object.Breathe();
    }

    void OpenedSlotsFullnessHandler(object? parameter)
    {
        // A null or foreign parameter counts as no help needed.
        wouldHelp = parameter is OpenedSlotsFullnessEventParameters { FullnessPercentage: <= NearlyEmpty };
        if (!wouldHelp)
            StopButtonIndicate(null);
    }

    void StopButtonIndicate(object? parameter)
    {
        if (idleSeconds >= Patience)
            Object.Press(isDown: false);

        idleSeconds = 0;
    }
}
