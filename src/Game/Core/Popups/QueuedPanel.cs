namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// A panel that takes its turn in the popup queue: <c>UIShowController.Instance?.AddOffer(panel, panel.Priority);</c> It tells the game
/// when it opens and closes, and closing it brings up the next one.
/// </summary>
public abstract class QueuedPanel : CanvasPanelBase, IUIShowItem
{
    /// <summary>Lower numbers come first.</summary>
    public int Priority { get; private set; } = 1;

    public Action? OnShowAction { get; set; }

    public Action? OnRemoveAction { get; set; }

    /// <summary>Nothing of the page behind it is to be seen.</summary>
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

    /// <summary>The panel has closed and left the queue, and the next one comes up right after this.</summary>
    protected virtual void BeforeNextPanel() { }
}
