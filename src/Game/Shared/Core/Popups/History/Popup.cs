namespace Quenmarsh.Quibb;

/// <summary>
/// A popup whose object stays active and whose canvas is switched on to show it, so that its components keep running. Open popups form
/// a stack: see <see cref="PopupActionRecorder"/>. Its buttons work once it has opened; a tap skips the opening animation.
/// </summary>
public abstract partial class Popup : Component
{
    bool isClosing;
    Tween? animation;

    public void Show()
    {
        animation?.Kill(complete: true);
        isClosing = false;
        Object.SetActive(true);
        Config.OnPreShow.Invoke();
        EnableCanvas();
        if (Config.IsAnimating)
            animation = this.PlayOpenPopupAnimation(AfterShow);
        else
            AfterShow();
    }

    public void Hide()
    {
        animation?.Kill(complete: true);
        if (Config.IsAnimating)
            animation = this.PlayClosePopupAnimation(AfterHide);
        else
            AfterHide();
    }

    public void EnableCanvas() => UI.Canvas.IsDrawn = true;

    public void DisableCanvas() => UI.Canvas.IsDrawn = false;

    protected override void WhenCreated() => DisableCanvas();

    protected virtual void AddButtonListeners()
    {
        UI.CloseButton?.Clicked += OnCloseButtonClick;
        if (Config.IsBackgroundActCloseButton)
            UI.BackgroundCloseButton?.Clicked += OnBackgroundClick;
    }

    protected virtual void RemoveButtonListeners()
    {
        UI.CloseButton?.Clicked -= OnCloseButtonClick;
        UI.BackgroundCloseButton?.Clicked -= OnBackgroundClick;
    }

    /// <summary>Closes the popup that was opened last, which usually is this one.</summary>
    protected virtual void OnCloseButtonClick()
    {
        if (isClosing)
            return;

        isClosing = true;
        if (PopupActionRecorder.Instance is not { } history || !history.Holds(this))
        {
            Hide();
            return;
        }

        history.RemoveLastRecord();

        // Another popup was on top and closed instead, so this one's close button must work again.
        if (history.Holds(this))
            isClosing = false;
    }

    /// <summary>A double click that opens the popup doesn't close it again.</summary>
    void OnBackgroundClick()
    {
        if (Sheet is not { TakesOutsideTaps: false })
            OnCloseButtonClick();
    }

    void AfterShow()
    {
        Config.OnAfterShow.Invoke();
        AddButtonListeners();
    }

    void AfterHide()
    {
        Config.OnHide.Invoke();
        RemoveButtonListeners();
        DisableCanvas();
        if (Config.DeactivatesWhenHidden)
            Object.SetActive(false);
    }
}
