using Quenmarsh.Vellacor.Endless;
using Scripts.Popups;

namespace Quenmarsh.Quibb;

/// <summary>A stacked popup that is shown through the popup queue.</summary>
public abstract class QueuedPopup : Popup, IUIShowItem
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
        PopupActionController.ShowPopupCanvas(this);
        OnShowAction?.Invoke();
    }

    public virtual void RemoveOffer() => this.LeaveQueue();

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Config.OnPreShow.RegisterListener(OnOpened);
        Config.OnHide.RegisterListener(OnClosed);
    }

    protected virtual void OnOpened() => this.Announce(UIActivation.Opened);

    protected virtual void OnClosed() => this.Close(BeforeNextPanel);

    /// <summary>Called after the popup has closed and left the queue, just before the next one is shown.</summary>
    protected virtual void BeforeNextPanel() { }
}
