/*
 * Decides when an interstitial is due and leads it from announcement to end. Each frame advances
 * the timers and looks for a due trigger; that, or closing the level-up panel, leads to
 * ConditionsAreOkay, which announces the break and requests the ad after a delay. A challenge
 * level requests it directly. An ad that ends clears the timers, while a failed request starts a
 * retry countdown and leaves the time since the last ad standing, so the trigger can stay due.
 */
using System.Globalization;
using static Quenmarsh.Vellacor.Endless.Ads.AdsControllerInterstitialState;

namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>The interstitial triggers and the show sequence.</summary>
partial class AdsController
{
    /// <summary>A level runs at least this long before an interstitial interrupts it.</summary>
    public const float LevelStartIntersDelaySeconds = 45;

    const float AdBreakSeconds = 1.5f;
    /// <summary>
    /// Counted from the ad request, so the panel closes 4.8 seconds after the announcement unless
    /// the ad ends or fails sooner.
    /// </summary>
    const float AdBreakCloseSeconds = 3.3f;
    const string BlockedSessionKey = "LastSessionIdForInterstitial";

    /// <summary>
    /// Zero means not yet set. The first read of SessionId fills it from the clock, and later reads
    /// keep that value.
    /// </summary>
    static long sessionNumber;

    /// <summary>
    /// The announced show that is still waiting. While it is alive, ConditionsAreOkay starts no
    /// other.
    /// </summary>
    Tween? pendingShow;

    public AdsControllerInterstitialState State { get; } = new();

    /// <summary>A restart waits for the interstitial to end.</summary>
    public bool IsRestartEndOfTheInterstitial { get; set; }

    /// <summary>A quit waits for the interstitial to end.</summary>
    public bool IsChallengeModeInterstitial { get; set; }

    public AdsInterstitialType InterType { get; private set; }

    public AdsInterstitialLocation InterLocation { get; set; }

    /// <summary>No timed interstitial is evaluated while this is set.</summary>
    public bool InterstitialBlockForDebug { get; set; }

    public bool IsInterstitialAdReady => AdsManager.Instance?.IsAdsReady(AdsManager.AdsTypes.INTERSTITIAL) == true;

    /// <summary>
    /// Reads the live setup without defaults, so this is off until a live setup exists.
    /// </summary>
    public bool IsIntersInLevelEnabled => AdsSetupRemote.Live is { IntersInLevel: true };

    public int InterCount => GlobalVariables.GameData?.Player?.Inter_Count ?? 0;

    public bool IsMaxIdleTimerCompleted => GameIdleTimer >= Setup.IdleTimerThreshold;

    /// <summary>
    /// Without player data the comparison with null is false, which also stops the timed triggers.
    /// </summary>
    public bool IsLevelThresholdReachedForInterstitial => GlobalVariables.GameData?.Player?.CheckPointRealStage >= Setup.LevelThresholdForInter;

    static AdsSetupRemote Setup => AdsSetupRemote.LiveOrDefault;

    static GameStates? GameState => GameStateManager.Instance?.GetCurrentGameState();

    /// <summary>Differs for each run of the program.</summary>
    internal static string SessionId => (sessionNumber = sessionNumber != 0 ? sessionNumber : Time.UtcNow.Ticks).ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// A full idle timer is enough by itself; the level threshold applies only to the elapsed time.
    /// </summary>
    bool IsLevelUpInterstitialDue => IsMaxIdleTimerCompleted
        || (PassedTimeAfterLastAdShow >= Setup.GetEffectiveLevelCompleteInterstitialThreshold() && IsLevelThresholdReachedForInterstitial);

    public float GetPassedTimeAfterLastAdShow() => PassedTimeAfterLastAdShow;

    public void ResetPassedTimeAfterLastAdShow() => PassedTimeAfterLastAdShow = 0;

    public void OnMouseButtonDown() => GameIdleTimer = 0;

    /// <summary>Switches timed interstitials off until the program ends.</summary>
    public void BlockInterstitialsForSession()
    {
        InterstitialBlockForDebug = true;
        // Stores this run's id, which ties the block to this run, as another run gets another id.
        Preferences.SetText(BlockedSessionKey, SessionId);
    }

    public bool GetInterstitialShowConditionWhileRestart(RestartLocation location) =>
        PassedTimeAfterLastAdShow >= (location == RestartLocation.NoMoreMoves ? Setup.NMMTimerThreshold : Setup.SettingsMenuTimerThreshold);

    /// <summary>True if closing the level-up panel now would bring an interstitial.</summary>
    public bool CanShowInterstitialOnLevelUpPanelClosed() =>
        IsLevelUpInterstitialDue && GlobalVariables.GameData?.HomePageEntryCount > 1 && IsInterstitialAdReady && State.RetryTimerAfterFailedToShow <= 0;

    /// <summary>Shows an interstitial at once if one is due after a challenge level.</summary>
    public void ShowInterstitalForChallenge(AdsInterstitialLocation location)
    {
        if (PassedTimeAfterLastAdShow < Setup.CalendarTimerThreshold || !IsInterstitialAdReady)
            return;

        InterLocation = location;
        ReportIntent();
        TryShowInterstitialAd(location.ToString());
    }

    /// <summary>Requests an interstitial now, without the ad-break panel.</summary>
    public bool TryShowInterstitialAd(string placementName)
    {
        // The wait is over, so the next show may be scheduled.
        pendingShow = null;
        // A missing AdsManager counts as a refusal and starts the retry countdown too.
        if (AdsManager.Instance?.TryShowInterstitialAd(placementName) != true)
        {
            OnAdsFailedToShow();
            return false;
        }

        State.ShowedInterstitialCount++;
        // Without this reset the idle trigger would still be due in the next frame.
        GameIdleTimer = 0;
        RaiseCancelHoldEvent();
        return true;
    }

    /// <summary>Announces an ad break and requests the interstitial a moment later.</summary>
    public void ConditionsAreOkay(string? forcedPlacementName = null)
    {
        // Comes before the checks, so that the intent is reported even when no ad is ready.
        ReportIntent();
        // A timed trigger stays due and calls this frame after frame; these checks keep it from
        // stacking shows or retrying too early.
        if (pendingShow is { IsAlive: true } || State.RetryTimerAfterFailedToShow > 0 || !IsInterstitialAdReady)
            return;

        // The panel appears only once its own countdown has run out. Otherwise the ad still
        // follows, with the same delay but without the panel.
        if (State.ShowAdbreakTimer <= 0 && BeforeInterstitialShowPanel.Instance is { } panel)
        {
            UIShowController.Instance?.AddOffer(panel, 0, showNow: true);
            panel.ActivationMoneyArea(false);
            State.ShowAdbreakTimer = ShowAdbreakTimerLimit;
        }

        pendingShow = Tweens.Later(this, AdBreakSeconds, () =>
        {
            Tweens.Later(this, AdBreakCloseSeconds, CloseInterstitialPanel);
            // InterType is read when the delay ends, and CheckTimedTriggers may have changed it by
            // then. A caller that needs a fixed placement passes its name, as OnLevelUpPanelClosed
            // does.
            TryShowInterstitialAd(forcedPlacementName ?? InterType.ToString());
        });
    }

    public void OnInterstitialDisplayed(string placementName) =>
        EventTypes.INTERSTITIAL_SHOWED.Raise(new InterstitialShowedEventParameters(placementName, InterCount + 1));

    protected override void EachFrame()
    {
        // Ticks before the checks, so it is updated even during a block or the tutorial.
        State.TickLevelTimer(Time.Delta);
        if (InterstitialBlockForDebug || !IsLevelThresholdReachedForInterstitial || TutorialController.Instance is { IsTutorialCompleted: false })
            return;

        // Runs before the support desk check, so the countdowns go on while the desk is open,
        // unlike the idle and elapsed timers.
        State.TickCountdowns(Time.Delta);
        if (GlobalVariables.IsSupportDeskActive)
            return;

        // Stops counting at the threshold, so the idle trigger stays due until something resets
        // the timer.
        if (!IsMaxIdleTimerCompleted)
            GameIdleTimer += Time.Delta;

        PassedTimeAfterLastAdShow += Time.Delta;

        // Game time stands still behind an ad, and its trigger and location must hold until it ends.
        if (Time.Delta > 0 && GameState != GameStates.CHALLENGE_MODE)
            CheckTimedTriggers();
    }

    void CheckTimedTriggers()
    {
        // Written anew at every check, so a type set elsewhere, such as LevelComplete, lasts only
        // until the next one.
        InterType = FindDueTrigger();
        InterLocation = InterType == AdsInterstitialType.None ? AdsInterstitialLocation.None : AdsInterstitialLocation.LEVEL;
        // Only the IntersInLevel trigger waits for open UI; idling and the forced limit do not.
        var waitsForPopup = InterType == AdsInterstitialType.IntersInLevel && UIShowController.Instance is { IsShowingUI: true };
        if (InterType != AdsInterstitialType.None && GameState != GameStates.MAIN_MENU && !waitsForPopup)
            ConditionsAreOkay();
    }

    /// <summary>
    /// The first match wins. Idling counts even early in a level, while the others wait for 45
    /// seconds: at 30 seconds nothing else is due, however long ago the last ad was. The forced
    /// limit does not need in-level interstitials to be enabled.
    /// </summary>
    AdsInterstitialType FindDueTrigger()
    {
        if (IsMaxIdleTimerCompleted)
            return AdsInterstitialType.NOTOUCH;

        if (State.TimeSinceLevelStart < LevelStartIntersDelaySeconds)
            return AdsInterstitialType.None;

        if (PassedTimeAfterLastAdShow >= Setup.ForcedInLevelInterstitialThreshold)
            return AdsInterstitialType.MAXTIMERLIMIT;

        return IsIntersInLevelEnabled && PassedTimeAfterLastAdShow >= Setup.InLevelInterstitialThreshold
            ? AdsInterstitialType.IntersInLevel
            : AdsInterstitialType.None;
    }

    /// <summary>Reports at most once per interstitial count.</summary>
    void ReportIntent()
    {
        // Callers may come here every frame. The count stays the same until it is next raised, so
        // repeats end here.
        if (State.LastInterCountForEvent == InterCount)
            return;

        State.LastInterCountForEvent = InterCount;
        AdsReports.SendWatch("InterPre", "InterCount", InterCount);
        // Tested only together with the first report, so an ad that becomes unready later is not
        // reported for this count.
        if (!IsInterstitialAdReady)
            AdsReports.SendWatch("InterNotReady", "InterCount", InterCount);
    }

    void OnLevelUpPanelClosed()
    {
        if (!IsLevelUpInterstitialDue)
            return;

        (InterLocation, InterType) = (AdsInterstitialLocation.LEVEL_COMPLETE, AdsInterstitialType.LevelComplete);
        ConditionsAreOkay(nameof(AdsInterstitialType.LevelComplete));
    }

    void OnGameStateChanged(GameStateChangedEParams change)
    {
        if (change.GameState == GameStates.MAIN_MENU)
            State.ResetLevelTimer(isRunning: false);
    }

    void InterstitialAdShowingComplete()
    {
        // Clearing the ad-break countdown lets the next show announce itself with the panel again.
        PassedTimeAfterLastAdShow = GameIdleTimer = State.ShowAdbreakTimer = State.RetryTimerAfterFailedToShow = 0;
        CloseInterstitialPanel();
    }

    void OnAdsFailedToShow()
    {
        // The ad-break countdown is left running, so a retry made before it ends goes without the
        // panel.
        State.RetryTimerAfterFailedToShow = RetryTimerLimitAfterFailedToShow;
        CloseInterstitialPanel();
    }

    static void CloseInterstitialPanel() => TheCreated<BeforeInterstitialShowPanel>()?.ChangeActivation(false);
}
