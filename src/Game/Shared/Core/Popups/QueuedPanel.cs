namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// A panel shown through the popup queue: <c>UIShowController.Instance?.AddOffer(panel, panel.Priority);</c> It raises <see
/// cref="EventTypes.UI_ACTIVATION"/> when it opens and closes, and closing it shows the next one.
/// </summary>
public abstract class QueuedPanel : CanvasPanelBase, IUIShowItem
{
    /// <summary>Lower numbers come first.</summary>
    public int Priority { get; private set; } = 1;

    public Action? OnShowAction { get; set; }

    public Action? OnRemoveAction { get; set; }

    /// <summary>True if it covers the whole page behind it.</summary>
    public virtual bool IsFullScreen => false;

    public void SetPriority(int value) => Priority = value;

    public bool GetIsFullScreen() => IsFullScreen;

    public virtual void ShowOffer()
    {
        ChangeActivation(true);
        OnShowAction?.Invoke();
    }

    public virtual void RemoveOffer() => this.LeaveQueue();

    protected override void WhenActive() => OnOpened();

    protected override void WhenInactive() => OnClosed();

    protected virtual void OnOpened() => this.Announce(UIActivation.Opened);

    protected virtual void OnClosed() => this.Close(BeforeNextPanel);

    /// <summary>Called after the panel has closed and left the queue, just before the next one is shown.</summary>
    protected virtual void BeforeNextPanel() { }
}
