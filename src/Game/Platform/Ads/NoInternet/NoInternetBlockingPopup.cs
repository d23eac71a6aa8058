namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>Asks for a connection and holds back all other popups. The only way out is a successful retry.</summary>
public sealed partial class NoInternetBlockingPopup : QueuedPanel
{
    const int QueuePriority = -1000;

    public static NoInternetBlockingPopup? Instance => The<NoInternetBlockingPopup>();

    public override bool IsFullScreen => true;

    public void ShowBlockingPopup()
    {
        SetPriority(QueuePriority);
        UIShowController.Instance?.AddOffer(this, QueuePriority);
    }

    /// <summary>Gives up its place without letting the next popup show. It stays visible until it is hidden.</summary>
    public void StepAside()
    {
        UIShowController.Instance?.UnregisterOfferPresentationBlocker(Object);
        RemoveOffer();
    }

    public void HideBlockingPopup()
    {
        if (Object.ActiveSelf)
            ChangeActivation(false);
        else
            RemoveOffer();
    }

    public void OnClickRetryButton()
    {
        NoInternetBlockingController.Instance?.Retry();
        if (Object.IsActive)
            scene.Beat(1.04f);
    }

    public override void OnClickCloseButton() { }

    protected override void OnOpened()
    {
        UIShowController.Instance?.RegisterOfferPresentationBlocker(Object);
        base.OnOpened();
    }

    protected override void OnClosed()
    {
        UIShowController.Instance?.UnregisterOfferPresentationBlocker(Object);
        base.OnClosed();
    }
}
