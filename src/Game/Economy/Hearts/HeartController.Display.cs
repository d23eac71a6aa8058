using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Keeps the heart counters and popups up to date. They stay unchanged while a purchase's rewards are being presented.</summary>
partial class HeartController : ILanguageChanged
{
    const string infinitySymbol = "∞";

    double nextHeartTimerTextUpdateTime;

    /// <summary>Raised on every change and once per second, for the open heart popups and sections.</summary>
    public event Action? DisplayChanged;

    /// <summary>The time until endless hearts end or the next heart comes, or "full".</summary>
    public Phrase TimerText
    {
        get
        {
            if (isEndlessHeartActive)
                return TimeDisplayHelper.ToHeartTimerString(EndlessRemaining);

            return IsHeartFull ? Texts.Get("Heart_Full") : TimeDisplayHelper.ToHeartTimerString(TimeSpan.FromSeconds(remainingTimeToGiveHeart));
        }
    }

    public NotEnoughHeartUIController? SelectedNotEnoughHeartUIController => NotEnoughHeartUIController.Instance;

    public HeartNotificationUIController? SelectedHeartNotificationUIController => HeartNotificationUIController.Instance;

    /// <summary>False with full or endless hearts.</summary>
    public bool CanBuyHearts => !IsHeartFull && !isEndlessHeartActive;

    /// <summary>Opens the not-enough-hearts popup, unless there is nothing to buy.</summary>
    public void OfferHearts()
    {
        if (CanBuyHearts && SelectedNotEnoughHeartUIController is { } popup)
            UIShowController.Instance?.AddOffer(popup, popup.Priority, showNow: true);
    }

    public void RefreshHeartUI()
    {
        SetHeartText();
        SetHeartTimerText();
    }

    public void SetHeartText()
    {
        if (GlobalVariables.IsIAPRewardVisualPending)
            return;

        ResourcePanelUI.Instance?.SetHeartText(isEndlessHeartActive ? infinitySymbol : $"{currentHeartAmount}");
        ResourcePanelUI.Instance?.SetHeartIcon(isEndlessHeartActive);
    }

    public void SetHeartTimerText()
    {
        if (GlobalVariables.IsIAPRewardVisualPending)
            return;

        ResourcePanelUI.Instance?.SetHeartTimerText(TimerText);
        DisplayChanged?.Invoke();
    }

    public void RefreshLocalizedText() => SetHeartTimerText();

    void ILanguageChanged.LanguageChanged() => RefreshLocalizedText();

    void UpdateTimerTextOncePerSecond()
    {
        if (Time.Unscaled < nextHeartTimerTextUpdateTime)
            return;

        nextHeartTimerTextUpdateTime = Time.Unscaled + 1;
        SetHeartTimerText();
    }
}
