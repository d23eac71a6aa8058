/*
 * A request passes from the public methods through StartRequest to the system and ends in
 * CompleteRequest, called either by the system's callback or by a check of the permission state
 * after the focus returns, whichever comes first. A request made without the focus is parked in a
 * flag until WhenFocused starts it. Analytics events that can't be sent at once wait in a queue,
 * which a sequence works through after a scene loads.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Requests the notification permission: once on the splash screen, later only for the hearts reminder. It survives scene loads,
/// because the answer can only be reported from the game scene.
/// </summary>
public sealed class PushNotificationManager : Component
{
    /// <summary>
    /// Counts failed attempts over one whole run of ReportPending; a successful send doesn't reset
    /// it.
    /// </summary>
    const int MaxReportFrames = 120;

    readonly Queue<PendingPermissionAnalyticsEvent> pendingPermissionAnalyticsEvents = new();
    bool hasFocus = true;
    /// <summary>
    /// Set when a request came without the focus; the next focus gain clears it and starts the
    /// request.
    /// </summary>
    bool pendingAndroidPermissionRequest;
    /// <summary>
    /// Stays set until the answer arrives, because it decides the reported unlock condition and
    /// whether a refusal raises HeartPermissionRefused.
    /// </summary>
    bool pendingHeartPermissionRequest;
    Sequence? reporting;
    Sequence? permissionCheck;

    public static PushNotificationManager? Instance => The<PushNotificationManager>();

    public bool IsPermissionRequestInProgress { get; private set; }

    /// <summary>Raised when the permission for the hearts reminder is refused, so that its buttons and popups can hide.</summary>
    public event Action? HeartPermissionRefused;

    public bool IsPushNotificationPermissionGranted() => INotifications.Current.IsPermitted;

    /// <summary>
    /// The count is raised by each started request, so a hearts request also rules out a later one
    /// on the splash screen.
    /// </summary>
    public bool CanRequestPushNotificationPermissionOnSplash() =>
        INotifications.Current is { NeedsPermission: true, IsPermitted: false } && Preferences.GetInt(GlobalVariables.PushNotificationAskCountKey) == 0;

    /// <summary>True if the button that opens the notification settings should show.</summary>
    public bool CanShowOpenNotificationsButton() =>
        !IsPushNotificationPermissionGranted() && !GlobalVariables.PushNotificationPermissionDeniedInSessionForHeart;

    /// <summary>Requests the permission now, or when the game regains the focus.</summary>
    /// <returns>True if a request is in progress.</returns>
    public bool RequestPushNotificationPermission()
    {
        if (IsPermissionRequestInProgress)
            return true;

        if (hasFocus)
            return StartRequest();

        pendingAndroidPermissionRequest = true;
        return false;
    }

    /// <summary>
    /// The mark is set before the request, and also applies to one that is already in progress: its
    /// answer is then treated as the answer for hearts.
    /// </summary>
    public bool RequestPushNotificationPermissionForHeart()
    {
        pendingHeartPermissionRequest = true;
        return RequestPushNotificationPermission();
    }

    /// <summary>The first permission request; the splash screen waits for it to finish.</summary>
    public IEnumerator<Wait> AskOnSplash()
    {
        if (!GlobalVariables.RemoteConfigRecord.PushNotificationActive || !CanRequestPushNotificationPermissionOnSplash())
            yield break;

        // Without the focus the request would only be parked, and the wait below would end at once
        // because nothing is in progress yet.
        yield return Wait.Until(() => hasFocus);
        RequestPushNotificationPermission();
        yield return Wait.Until(() => !IsPermissionRequestInProgress);
    }

    public void CancelAllNotifications()
    {
        INotifications.Current.CancelAll();
        Log.Info("Cancelled all notifications");
    }

    /// <summary>Completes a running request from the current permission state, in case its callback was missed.</summary>
    public void GetPushNotificationPermissionStatus()
    {
        if (IsPermissionRequestInProgress)
            CompleteRequest(IsPushNotificationPermissionGranted());
    }

    protected override void WhenCreated() => Object.Survive();

    protected override void WhenSceneLoaded(Scene scene)
    {
        if (pendingPermissionAnalyticsEvents.Count == 0)
            return;

        // Restarting gives each new scene a full allowance of failed attempts; unsent events are
        // still in the queue.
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
            // Cleared first, so that the next focus gain checks the running request instead of
            // starting another.
            pendingAndroidPermissionRequest = false;
            StartRequest();
        }
        else if (IsPermissionRequestInProgress)
        {
            permissionCheck?.Stop();
            permissionCheck = StartSequence(CheckPermissionAfterFocus());
        }
    }

    /// <summary>
    /// Returns false without asking or counting if the permission is already granted; the hearts
    /// mark is dropped so that it can't colour a later request.
    /// </summary>
    bool StartRequest()
    {
        if (IsPushNotificationPermissionGranted())
        {
            pendingHeartPermissionRequest = false;
            return false;
        }

        // Must be set before AskPermission, since CompleteRequest ignores an answer while no
        // request is in progress.
        IsPermissionRequestInProgress = true;
        GlobalVariables.PushNotificationPermissionAsked = true;
        // Counted and flushed before the dialog appears, so a game closed during the dialog
        // doesn't ask on the splash screen again.
        Preferences.SetInt(GlobalVariables.PushNotificationAskCountKey, Preferences.GetInt(GlobalVariables.PushNotificationAskCountKey) + 1);
        Preferences.Flush();
        Report(new("PushNotificationAsking", null, ""));
        INotifications.Current.AskPermission(CompleteRequest);
        return true;
    }

    /// <summary>The system dialog takes the focus; once it returns, the permission state holds the answer.</summary>
    IEnumerator<Wait> CheckPermissionAfterFocus()
    {
        yield return Wait.NextFrame;
        // CompleteRequest clears this flag, so nothing happens here if the callback arrived during
        // the waited frame.
        if (GlobalVariables.PushNotificationPermissionAsked)
            GetPushNotificationPermissionStatus();
    }

    void CompleteRequest(bool isGranted)
    {
        // The callback and the focus check can both report the same request; only the first one
        // gets past this.
        if (!IsPermissionRequestInProgress)
            return;

        var unlockCondition = "None";
        if (isGranted)
        {
            // A granted hearts request reports 1 with GetFreeLives, any other grant 1 with
            // GameStart, and a refusal 0 with None.
            unlockCondition = pendingHeartPermissionRequest ? "GetFreeLives" : "GameStart";
            GlobalVariables.PushNotificationPermissionDeniedInSessionForHeart = false;
            PushMessagingController.Instance?.RegisterEvents();
        }
        else if (pendingHeartPermissionRequest)
        {
            GlobalVariables.PushNotificationPermissionDeniedInSessionForHeart = true;
            HeartPermissionRefused?.Invoke();
        }

        pendingHeartPermissionRequest = false;
        Report(new("PushNotificationStatus", isGranted ? 1 : 0, unlockCondition));
        // Lowered only after the handlers have run, so a request made from HeartPermissionRefused
        // finds this one still in progress and opens no second dialog.
        IsPermissionRequestInProgress = false;
        GlobalVariables.PushNotificationPermissionAsked = false;
    }

    void Report(PendingPermissionAnalyticsEvent pending)
    {
        if (!TryReport(pending))
            pendingPermissionAnalyticsEvents.Enqueue(pending);
    }

    static bool TryReport(PendingPermissionAnalyticsEvent pending)
    {
        // The event manager may not exist yet; false tells the caller to keep the event.
        if (EventManager.Instance is not { } analytics)
            return false;

        var parameters = new Dictionary<string, object> { ["Type"] = pending.Type };
        if (pending.AnswerValue is { } answer)
            parameters["AnswerValue"] = answer;

        if (pending.UnlockCondition.Length > 0)
            parameters["UnlockCondition"] = pending.UnlockCondition;

        analytics.SendWithFixedEvents("Game_ES", parameters);
        return true;
    }

    IEnumerator<Wait> ReportPending()
    {
        yield return Wait.NextFrame;
        for (var failed = 0; pendingPermissionAnalyticsEvents.TryPeek(out var oldest);)
        {
            // The event is only peeked at until it has been sent, so stopping the sequence or
            // giving up loses nothing, and the oldest goes first.
            if (TryReport(oldest))
            {
                pendingPermissionAnalyticsEvents.Dequeue();
                continue;
            }

            // With a limit of 120, the 120th failed attempt ends the run.
            if (++failed == MaxReportFrames)
            {
                Log.Info("Permission analytics can't be sent yet; the next scene tries again");
                yield break;
            }

            yield return Wait.NextFrame;
        }
    }

    /// <summary>
    /// A null AnswerValue is left out of the sent parameters.
    /// </summary>
    readonly record struct PendingPermissionAnalyticsEvent(string Type, int? AnswerValue, string UnlockCondition);
}
