namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>Offering the streak on the home page.</summary>
partial class WinStreakEndlessAdapter
{
    public const string WinstreakRewardPanelActionId = "WinstreakRewardPanel";
    public const string WinstreakReactivationPanelActionId = "WinstreakReactivationPanel";

    const float FirstOfferDelaySeconds = 0.1f;
    const float InitialOfferRetryDelay = 1;

    /// <summary>The cycle runs, but the player hasn't entered it since it was offered.</summary>
    public bool NeedsReactivation => OffersItself && Save.GetFirstEnter() == 0 && WinStreakIsActive(controlForFail: false);

    static bool OffersItself => EventOffers.IsOn(LiveOpCalendar.LiveOpKey.WinStreak);

    static WinStreakTurns Turns => WinStreakTurns.Instance!;

    public bool IsInitialOfferWindowActive() => IsSystemActive && Timer.GetCurrentCycleStartDate() <= Now && Now < Timer.GetCurrentCycleEndDate();

    public bool CanTryInitialWinStreakOffer() => OffersItself && !IsOffered && GlobalVariables.GameData is not null && IsUnlocked && Timer.Runs.CanBegin;

    public bool IsInitialOfferQueued() => Turns.Offer.IsQueued;

    public bool ShouldShowPendingInitialOfferIcon() => CanTryInitialWinStreakOffer() && IsInitialOfferWindowActive() && !IsCycleCompleted;

    public bool ShouldShowWinStreakIcon() => HasJoined || IsInitialOfferQueued() || NeedsReactivation;

    /// <summary>Until this offer has shown, wins don't count, so a tap on the home button opens it. Null for none.</summary>
    public HomeTurn? PendingOffer =>
        IsFinishedWaiting || !IsInitialOfferWindowActive() ? null
        : ShouldShowPendingInitialOfferIcon() ? Turns.Offer
        : NeedsReactivation ? Turns.Reactivation
        : null;

    /// <summary>Opens the pending offer, or the ladder.</summary>
    public void OnHomeButtonTapped()
    {
        if (PendingOffer is not { } offer)
        {
            Turns.Open.RequestForThisVisit();
            return;
        }

        PrepareInitialWinStreakSession();
        offer.RequestForThisVisit(isTapped: true);
    }

    /// <summary>Queues the first offer of a cycle or the reactivation offer, if one is due.</summary>
    public void OfferWinstreak()
    {
        if (!IsInitialOfferWindowActive())
            return;

        var isFirst = CanTryInitialWinStreakOffer();
        if (isFirst ? IsCycleCompleted : !NeedsReactivation)
        {
            RemoveQueuedWinStreakActions();
            return;
        }

        PrepareInitialWinStreakSession();
        (isFirst ? Turns.Offer : Turns.Reactivation).Request();
        CheckMainMenuButton();
    }

    public void RemoveQueuedWinStreakActions()
    {
        Turns.Offer.Cancel();
        Turns.Reactivation.Cancel();
    }

    public void PrepareInitialWinStreakSession()
    {
        Timer.SetWinStreakDurationTime();
        Save.SetWinStreakNextStartTime(Now);
    }

    public void OfferWinStreakUI(IUIShowItem screen, bool showNow) =>
        UIShowController.Instance?.AddOffer(screen, priority: 1, showNow, GameStates.MAIN_MENU);

    /// <summary>Starts a session whatever the calendar and the player's level say. It lasts until its time is over or the scene reloads.</summary>
    public void ForceOfferWinStreakFromDevelopmentSettings()
    {
        if (!IsSystemActive)
        {
            DeveloperLog.Skipped("WinStreak force offer skipped. WinStreak system is inactive.");
            return;
        }

        PrepareForcedWinStreakSession();
        isForcedSession = true;
        RemoveQueuedWinStreakActions();
        Manager.OfferWinStreakUI(showNow: true, showOfferCanvasFirst: true);
        CheckMainMenuButton();
    }

    public void PrepareForcedWinStreakSession()
    {
        Save.SetWinStreakFinishedWaiting(false);
        Save.SetWinStreakDurationTime(Now.AddMinutes(Math.Max(1, Config.WinStreakDurationInMinutes)));
        Save.SetWinStreakNextStartTime(Now);
        if (IsCycleCompleted)
            Save.SetLastCompletedCycleStartDate(Now.AddYears(-1));

        WinStreakManager.WinStreakShowFinishedState = false;
    }

    protected override void WhenStarted()
    {
        Tweens.Later(this, FirstOfferDelaySeconds, OfferWinstreak);
        Tweens.Every(this, InitialOfferRetryDelay, RetryInitialOffer);
        CheckMainMenuButton();
    }

    /// <summary>The pipeline may have dropped the offer, or a cycle may have begun while the game was open.</summary>
    void RetryInitialOffer()
    {
        if (HomeTurn.IsOnMainPage && CanTryInitialWinStreakOffer())
            OfferWinstreak();
    }
}
