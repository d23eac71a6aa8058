namespace Quenmarsh.Quibb;

/// <summary>
/// A popup that stays in its place and is only drawn when it is shown, so that its parts live on. The popups that are open lie on top
/// of each other: see <see cref="PopupActionRecorder"/>. Its buttons react once it is open, and a tap opens it at once.
/// </summary>
public abstract partial class Popup : Component
{
    bool isClosing;
    Tween? motion;

    public void Show()
    {
        motion?.Kill(complete: true);
        isClosing = false;
        Config.OnPreShow.Invoke();
        EnableCanvas();
        if (Config.IsAnimating)
            motion = this.PlayOpenPopupAnimation(AfterShow);
        else
            AfterShow();
    }

    public void Hide()
    {
        motion?.Kill(complete: true);
        if (Config.IsAnimating)
            motion = this.PlayClosePopupAnimation(AfterHide);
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
            UI.BackgroundCloseButton?.Clicked += OnCloseButtonClick;
    }

    protected virtual void RemoveButtonListeners()
    {
        UI.CloseButton?.Clicked -= OnCloseButtonClick;
        UI.BackgroundCloseButton?.Clicked -= OnCloseButtonClick;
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

        // Another one lay on top: this one stays, and its button must work again.
        if (history.Holds(this))
            isClosing = false;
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
    }
}
