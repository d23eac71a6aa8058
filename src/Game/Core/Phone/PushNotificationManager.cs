namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Asks whether the device may show notices: once before the first game, later only for the reminder that hearts are full.
/// Lives as long as the program, for the answer is reported when the game scene can do so.
/// </summary>
public sealed class PushNotificationManager : Component
{
    const int FramesToReport = 120;

    readonly Queue<PendingPermissionAnalyticsEvent> pendingPermissionAnalyticsEvents = new();
    bool hasFocus = true;
    bool pendingAndroidPermissionRequest;
    bool pendingHeartPermissionRequest;
    Sequence? reporting;
    Sequence? lookingForAnswer;

    public static PushNotificationManager? Instance => The<PushNotificationManager>();

    public bool IsPermissionRequestInProgress { get; private set; }

    /// <summary>The player wants no reminders of hearts; their buttons and popups go.</summary>
    public event Action? HeartPermissionRefused;

    public bool IsPushNotificationPermissionGranted() => INotifications.Current.IsPermitted;

    public bool CanRequestPushNotificationPermissionOnSplash() =>
        INotifications.Current is { NeedsPermission: true, IsPermitted: false } && Preferences.GetInt(GlobalVariables.PushNotificationAskCountKey) == 0;

    /// <summary>Is there a point in a button that leads to the device's settings?</summary>
    public bool CanShowOpenNotificationsButton() =>
        !IsPushNotificationPermissionGranted() && !GlobalVariables.PushNotificationPermissionDeniedInSessionForHeart;

    /// <summary>Asks now, or as soon as the game has the focus again.</summary>
    /// <returns>Is the question being asked?</returns>
    public bool RequestPushNotificationPermission()
    {
        if (IsPermissionRequestInProgress)
            return true;

        if (hasFocus)
            return Ask();

        pendingAndroidPermissionRequest = true;
        return false;
    }

    public bool RequestPushNotificationPermissionForHeart()
    {
        pendingHeartPermissionRequest = true;
        return RequestPushNotificationPermission();
    }

    /// <summary>The question before the first game; whoever loads the game waits for its end.</summary>
    public IEnumerator<Wait> AskOnSplash()
    {
        if (!GlobalVariables.RemoteConfigRecord.PushNotificationActive || !CanRequestPushNotificationPermissionOnSplash())
            yield break;

        yield return Wait.Until(() => hasFocus);
        RequestPushNotificationPermission();
        yield return Wait.Until(() => !IsPermissionRequestInProgress);
    }

    public void CancelAllNotifications()
    {
        INotifications.Current.CancelAll();
        Log.Info("All notices are called off");
    }

    /// <summary>Takes the answer from the device, in case it was given while nobody listened.</summary>
    public void GetPushNotificationPermissionStatus()
    {
        if (IsPermissionRequestInProgress)
            Apply(IsPushNotificationPermissionGranted());
    }

    protected override void WhenCreated() => Object.Survive();

    protected override void WhenSceneLoaded(Scene scene)
    {
        if (pendingPermissionAnalyticsEvents.Count == 0)
            return;

        reporting?.Stop();
        reporting = StartSequence(ReportPending());
    }

    protected override void WhenFocused(bool focused)
    {
        hasFocus = focused;
        if (!focused)
            return;

        if (pendingAndroidPermissionRequest)
        {
            pendingAndroidPermissionRequest = false;
            Ask();
        }
        else if (IsPermissionRequestInProgress)
        {
            lookingForAnswer?.Stop();
            lookingForAnswer = StartSequence(LookForAnswer());
        }
    }

    bool Ask()
    {
        if (IsPushNotificationPermissionGranted())
        {
            pendingHeartPermissionRequest = false;
            return false;
        }

        IsPermissionRequestInProgress = true;
        GlobalVariables.PushNotificationPermissionAsked = true;
        Preferences.SetInt(GlobalVariables.PushNotificationAskCountKey, Preferences.GetInt(GlobalVariables.PushNotificationAskCountKey) + 1);
        Preferences.Flush();
        Report(new("PushNotificationAsking", null, ""));
        INotifications.Current.AskPermission(Apply);
        return true;
    }

    /// <summary>The device's question takes the focus away; when that is back, the answer stands in the settings.</summary>
    IEnumerator<Wait> LookForAnswer()
    {
        yield return Wait.NextFrame;
        if (GlobalVariables.PushNotificationPermissionAsked)
            GetPushNotificationPermissionStatus();
    }

    void Apply(bool isGranted)
    {
        if (!IsPermissionRequestInProgress)
            return;

        var unlocks = "None";
        if (isGranted)
        {
            unlocks = pendingHeartPermissionRequest ? "GetFreeLives" : "GameStart";
            GlobalVariables.PushNotificationPermissionDeniedInSessionForHeart = false;
            PushMessagingController.Instance?.RegisterEvents();
        }
        else if (pendingHeartPermissionRequest)
        {
            GlobalVariables.PushNotificationPermissionDeniedInSessionForHeart = true;
            HeartPermissionRefused?.Invoke();
        }

        pendingHeartPermissionRequest = false;
        Report(new("PushNotificationStatus", isGranted ? 1 : 0, unlocks));
        IsPermissionRequestInProgress = false;
        GlobalVariables.PushNotificationPermissionAsked = false;
    }

    void Report(PendingPermissionAnalyticsEvent happened)
    {
        if (!TryReport(happened))
            pendingPermissionAnalyticsEvents.Enqueue(happened);
    }

    static bool TryReport(PendingPermissionAnalyticsEvent happened)
    {
        if (EventManager.Instance is not { } analytics)
            return false;

        var parameters = new Dictionary<string, object> { ["Type"] = happened.Type };
        if (happened.AnswerValue is { } answer)
            parameters["AnswerValue"] = answer;

        if (happened.UnlockCondition.Length > 0)
            parameters["UnlockCondition"] = happened.UnlockCondition;

        analytics.SendCustomEvent("Game_ES", parameters);
        return true;
    }

    IEnumerator<Wait> ReportPending()
    {
        yield return Wait.NextFrame;
        for (var failed = 0; pendingPermissionAnalyticsEvents.TryPeek(out var oldest);)
        {
            if (TryReport(oldest))
            {
                pendingPermissionAnalyticsEvents.Dequeue();
                continue;
            }

            if (++failed == FramesToReport)
            {
                Log.Info("Answers about notices can't be reported yet; the next scene tries again");
                yield break;
            }

            yield return Wait.NextFrame;
        }
    }

    /// <summary>What couldn't be reported at once.</summary>
    readonly record struct PendingPermissionAnalyticsEvent(string Type, int? AnswerValue, string UnlockCondition);
}
