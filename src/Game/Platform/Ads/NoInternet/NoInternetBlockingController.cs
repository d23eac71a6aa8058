/*
 * Takes a level start as an owner and a callback, and either runs it or keeps it in held while the
 * popup shows. NoInternetBlockingPolicy decides whether the block applies, and a connection is
 * only checked where being offline would block. The check runs as a sequence and passes its result
 * to ApplyLevelStartDecision, ResumeOrGoHome or ApplyRetryDecision. While held or probe is set,
 * new requests are ignored. A preference written when the popup shows tells the next launch about
 * it.
 */
using Quenmarsh.Vellacor.Endless.Segmentation;

namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>The gate in front of level starts. Where the block applies, it holds a start behind a popup until there is a connection.</summary>
public sealed class NoInternetBlockingController : Component
{
    const string PendingCheckpointPrefsKey = "NoInternetBlocking_PendingCheckpoint";
    const float RetryIntervalSeconds = 1;

    LevelStart? held;
    /// <summary>
    /// Set only while a request to the connectivity address is running.
    /// </summary>
    CancellationTokenSource? probe;
    double nextRetryAllowedTime;

    /// <summary>The previous run ended while the popup was up.</summary>
    bool hadPendingPopupOnLaunch;

    public static NoInternetBlockingController? Instance => The<NoInternetBlockingController>();

    public bool IsWaitingForConnection => held is not null;

    public bool IsCheckingConnection => probe is not null;

    public NoInternetBlockingDecision LastDecision { get; private set; }

    static GameStates? GameState => GameStateManager.Instance?.GetCurrentGameState();

    /// <summary>
    /// Asks for the worst case: if even being offline wouldn't block, the connection doesn't
    /// matter. Nothing is saved, so asking can't activate the block.
    /// </summary>
    static bool NeedsConnectivityCheck => Evaluate(isConnected: false, saveActivation: false).ShouldBlock;

    /// <summary>Starts a level that the player asked for: at once, after a connectivity check, or after a successful retry.</summary>
    public void RequestLevelStart(Component owner, Action startLevel) => RequestStart(new(owner, startLevel, GameState), isAutomatic: false);

    /// <summary>Resumes a level at launch. Without a connection the player lands on the home page instead; no popup shows.</summary>
    public void RequestAutomaticResume(Component owner, Action startLevel) => RequestStart(new(owner, startLevel, GameState), isAutomatic: true);

    /// <summary>True if the launch must go to the home page instead of resuming a level.</summary>
    public bool ShouldWaitForPlayOnLaunch(bool isConnected) =>
        hadPendingPopupOnLaunch ? !AdsDisplayPolicy.IsNoAdsBought : Evaluate(isConnected, saveActivation: false).ShouldBlock;

    /// <summary>
    /// Ignored during a probe, without a held start, or too soon after the last accepted try: one
    /// accepted at 12.0 allows the next at 13.0.
    /// </summary>
    public void Retry()
    {
        if (IsCheckingConnection || Time.Real < nextRetryAllowedTime || held is not { } start)
            return;

        if (!start.IsStillWanted)
        {
            CancelPendingStart();
            return;
        }

        nextRetryAllowedTime = Time.Real + RetryIntervalSeconds;
        // The block may have ended while the popup was up, for example because no-ads was bought.
        // The start then goes through without a check.
        if (Decide(isConnected: false).ShouldBlock)
            StartSequence(CheckInternetConnection(start, ApplyRetryDecision));
        else
            ApplyRetryDecision(isConnected: false);
    }

    protected override void WhenCreated() => hadPendingPopupOnLaunch = Preferences.GetInt(PendingCheckpointPrefsKey) > 0;

    protected override void WhenInactive()
    {
        probe?.Cancel();
        CancelPendingStart();
    }

    void RequestStart(LevelStart start, bool isAutomatic)
    {
        if (IsWaitingForConnection || IsCheckingConnection || !start.Owner.Exists())
            return;

        if (!NeedsConnectivityCheck)
        {
            // Passing false does no harm here: the policy has just found the block inactive, and
            // an inactive decision doesn't block, connected or not.
            ApplyLevelStartDecision(start, isConnected: false);
        }
        else if (isAutomatic)
        {
            StartSequence(CheckInternetConnection(start, isConnected => ResumeOrGoHome(start, isConnected)));
        }
        else
        {
            // Records a reached threshold before the check, so the activation is kept even if the
            // player turns out to be online or drops the start.
            Decide(isConnected: false);
            StartSequence(CheckInternetConnection(start, isConnected => ApplyLevelStartDecision(start, isConnected)));
        }
    }

    /// <summary>
    /// Without a network the answer is no at once, and without a configured address the host's word
    /// is enough. Otherwise only a request that completes with true counts as connected; a failed
    /// or cancelled one counts as offline.
    /// </summary>
    IEnumerator<Wait> CheckInternetConnection(LevelStart start, Action<bool> completed)
    {
        var isConnected = Runtime.Current.Host.HasNetwork;
        if (isConnected && AdsSettings.Current.connectivityCheckUrl is { Length: > 0 } url)
        {
            // The finally block clears probe before the using disposes the source, so WhenInactive
            // can't cancel a disposed one.
            using var cancellation = probe = new CancellationTokenSource();
            try
            {
                var request = ConnectivityProbe.IsConnected(url, cancellation.Token);
                yield return request;
                isConnected = request is { IsCompletedSuccessfully: true, Result: true };
            }
            finally
            {
                probe = null;
            }
        }

        // The check can take several frames, in which the player may have moved on. A start that
        // is no longer wanted is dropped.
        if (start.IsStillWanted)
            completed(isConnected);
        else
            CancelPendingStart();
    }

    static void ResumeOrGoHome(LevelStart start, bool isConnected)
    {
        if (isConnected || !NeedsConnectivityCheck)
            start.Run();
        else
            GameStateManager.Instance?.ChangeState(GameStates.MAIN_MENU);
    }

    void ApplyLevelStartDecision(LevelStart start, bool isConnected)
    {
        if (Decide(isConnected).ShouldBlock)
        {
            held = start;
            // Set before the popup is queued, so the callback is in place whenever it opens.
            NoInternetBlockingPopup.Instance?.OnShowAction = RememberShownPopup;
            NoInternetBlockingPopup.Instance?.ShowBlockingPopup();
            return;
        }

        // A start that passes straight away reports only a period left by the previous run; any
        // other stored period is just deleted.
        NoInternetBlockingAnalytics.Resolve(LastDecision, "Relaunch", hadPendingPopupOnLaunch);
        ClearPendingCheckpoint();
        start.Run();
    }

    void ApplyRetryDecision(bool isConnected)
    {
        // While still offline, the start stays held and the popup stays up for another try.
        if (held is not { } start || Decide(isConnected).ShouldBlock)
            return;

        NoInternetBlockingAnalytics.Resolve(LastDecision, "Retry", canResolve: true);
        ClearPendingCheckpoint();

        // The home page refuses to start a level while a popup shows, so the next one in the queue must not follow before the start.
        NoInternetBlockingPopup.Instance?.StepAside();
        // The start is still held while it runs, so a level request made from inside it is
        // ignored. Only afterwards is it released and the popup hidden.
        start.Run();
        CancelPendingStart();
    }

    /// <summary>
    /// Hides the popup only if a start was held, so dropping one that never got that far leaves the
    /// popup alone. It also lifts the retry delay.
    /// </summary>
    void CancelPendingStart()
    {
        var wasHeld = IsWaitingForConnection;
        (held, nextRetryAllowedTime) = (null, 0);
        if (wasHeld)
            NoInternetBlockingPopup.Instance?.HideBlockingPopup();
    }

    /// <summary>
    /// Checks for the key first, which spares ordinary level starts a write to storage.
    /// </summary>
    void ClearPendingCheckpoint()
    {
        hadPendingPopupOnLaunch = false;
        if (!Preferences.Has(PendingCheckpointPrefsKey))
            return;

        Preferences.Delete(PendingCheckpointPrefsKey);
        Preferences.Flush();
    }

    static void RememberShownPopup()
    {
        NoInternetBlockingAnalytics.Shown(Evaluate(isConnected: false, saveActivation: true));
        Preferences.SetInt(PendingCheckpointPrefsKey, CampaignInputs.CurrentLevel);
        Preferences.Flush();
    }

    NoInternetBlockingDecision Decide(bool isConnected) => LastDecision = Evaluate(isConnected, saveActivation: true);

    static NoInternetBlockingDecision Evaluate(bool isConnected, bool saveActivation) =>
        NoInternetBlockingPolicy.Evaluate(
            GlobalVariables.RemoteConfigRecord, AdsDisplayPolicy.IsNoAdsBought, CampaignInputs.CurrentLevel, isConnected, saveActivation);

    /// <summary>
    /// A start belongs to the game state it was requested in: one asked for in MAIN_MENU is no
    /// longer wanted once the state is PLAYING, even if its owner is still active.
    /// </summary>
    sealed record LevelStart(Component Owner, Action Run, GameStates? RequestedIn)
    {
        public bool IsStillWanted => Owner.Exists() && Owner is { Enabled: true, Object.IsActive: true } && GameState == RequestedIn;
    }
}
