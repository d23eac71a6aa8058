namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>
/// Announces a cycle and leads on to the ladder; the first time, by way of the rules. On the way to a level, only the first time. Showing it
/// starts the player's streak.
/// </summary>
public sealed partial class WinStreakOfferCanvas : QueuedPanel
{
    public const string ViewShownKey = "WinStreak_ViewShown";

    const float FadeInSeconds = 0.5f;
    const float FadeOutSeconds = 0.25f;

    double shownAt;
    bool hasContinued;

    public static WinStreakOfferCanvas? Instance => The<WinStreakOfferCanvas>();

    /// <summary>A reactivation offer never shows the rules.</summary>
    public bool IsReactivationOffer { get; set; }

    public override bool IsFullScreen => true;

    public override void ShowOffer()
    {
        ChangeActivation(true);
        WinStreakEndlessAdapter.IsOffered = true;
        WinStreakManager.Instance!.OnStarted();
        OnShowAction?.Invoke();
        (shownAt, hasContinued) = (Time.Unscaled, false);
        SaveLoadController.Instance!.SaveFirstEnter(1);
        CloudSave.CloudBackupRuntime.RequestLiveOpsBackup();
    }

    public void ContinueClicked()
    {
        if (hasContinued || (IsReactivationOffer && Time.Unscaled - shownAt < FadeInSeconds))
            return;

        hasContinued = true;
        if (WinStreakEndlessAdapter.IsSystemActive)
            WinStreakPushNotificationController.ScheduleAll(SaveLoadController.Instance!.GetWinStreakDurationTime());

        Popup!.Close();
        Tweens.Later(this, FadeOutSeconds, CheckAndViewOrSkip).Unscaled().UntilHidden();
    }

    void CheckAndViewOrSkip()
    {
        if (IsReactivationOffer || Preferences.GetFlag(ViewShownKey))
        {
            GoOn(toLadder: !HomeTurn.IsOnWayToLevel);
            return;
        }

        Preferences.SetFlag(ViewShownKey, true);
        ShowRules(() => GoOn(toLadder: true));
    }

    void GoOn(bool toLadder)
    {
        if (!Object.IsActive)
            return;

        IsReactivationOffer = false;
        ChangeActivation(false);
        if (toLadder)
            WinStreakManager.Instance!.OpenWinStreakUI();
    }
}
