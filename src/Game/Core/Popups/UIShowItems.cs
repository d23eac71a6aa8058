namespace Quenmarsh.Vellacor.Endless;

/// <summary>What all panels of the popup queue do alike.</summary>
static class UIShowItems
{
    public static void LeaveQueue(this IUIShowItem item)
    {
        UIShowController.Instance?.RemoveOffer(item);
        item.OnShowAction = null;

        // Forgotten first: what it does may close the panel once more.
        var removed = item.OnRemoveAction;
        item.OnRemoveAction = null;
        removed?.Invoke();
    }

    public static void Announce(this IUIShowItem item, UIActivation activation) =>
        EventTypes.UI_ACTIVATION.Raise(new UIActivationEventParameters(item.GetType().Name, activation, item.GetIsFullScreen()));

    /// <summary>Leaves the queue and lets the next one come up.</summary>
    /// <param name="beforeNext">Run in between.</param>
    public static void Close(this IUIShowItem item, Action beforeNext)
    {
        // A program that pauses or ends closes no panel, though all of them go inactive.
        if (GamePauseQuitHandler.IsPaused || GamePauseQuitHandler.IsQuitting || GameEventManager.Instance is null)
            return;

        item.RemoveOffer();
        beforeNext();
        item.Announce(UIActivation.Closed);
    }
}
