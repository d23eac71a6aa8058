using Quenmarsh.Vellacor.Endless;
using Scripts.Popups;

namespace Quenmarsh.Quibb;

/// <summary>A popup of the history that also takes its turn in the popup queue.</summary>
public abstract class QueuedPopup : Popup, IUIShowItem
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

    /// <summary>The popup has closed and left the queue, and the next one comes up right after this.</summary>
    protected virtual void BeforeNextPanel() { }
}
