namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shared behaviour of the panels in the popup queue.</summary>
static class UIShowItems
{
    public static void LeaveQueue(this IUIShowItem item)
    {
        UIShowController.Instance?.RemoveOffer(item);
        item.OnShowAction = null;

        // Cleared before the call, because the callback may close the panel again.
        var removed = item.OnRemoveAction;
        item.OnRemoveAction = null;
        removed?.Invoke();
    }

    public static void Announce(this IUIShowItem item, UIActivation activation) =>
        EventTypes.UI_ACTIVATION.Raise(new UIActivationEventParameters(item.GetType().Name, activation, item.GetIsFullScreen()));

    /// <summary>Removes the panel from the queue and lets the next one show.</summary>
    /// <param name="beforeNext">Called before the next panel shows.</param>
    public static void Close(this IUIShowItem item, Action beforeNext)
    {
        // Panels that become inactive on pause or quit weren't closed by the player.
        if (GamePauseQuitHandler.IsPaused || GamePauseQuitHandler.IsQuitting || GameEventManager.Instance is null)
            return;

        item.RemoveOffer();
        beforeNext();
        item.Announce(UIActivation.Closed);
    }
}
