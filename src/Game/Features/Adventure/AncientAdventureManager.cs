using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.AncientAdventure;

/// <summary>The ancient adventure: turns won and lost levels into progress, follows the day, and pays interrupted rewards.</summary>
public sealed class AncientAdventureManager : Component
{
    const float CheckSeconds = 1;

    AncientAdventureSaveManager save = null!;

    public static AncientAdventureManager? Instance => The<AncientAdventureManager>();

    public AncientAdventureProgress Progress { get; private set; } = null!;

    public AncientAdventureMiniGame MiniGame { get; private set; } = null!;

    public AncientAdventureAvailability Availability { get; private set; } = null!;

    public AncientAdventureAnalytics Analytics { get; private set; } = null!;

    /// <summary>True until the rewards of an earlier start are paid. Nothing counts and nothing shows before.</summary>
    public bool StartupRecoveryPending { get; private set; } = true;

    public bool IsEventActive => !StartupRecoveryPending && Availability.IsAvailableToday;

    public bool IsTrackingActive => !StartupRecoveryPending && Availability.IsTrackingActive;

    public bool ShouldShowHomeButton => !StartupRecoveryPending && Availability.ShouldShowHomeButton;

    AncientAdventureSaveData Data => save.CurrentData;

    static AncientAdventureFlowController Flow => AncientAdventureFlowController.Instance!;

    /// <summary>Giving up the level would break the player's run.</summary>
    public bool IsStageRunning() => IsTrackingActive && !Data.HasPendingFailOffer;

    /// <summary>The run that a won level counts for; null while it counts for none.</summary>
    public string? CountingRun => IsStageRunning() ? $"{Data.LastEventDay} {Data.AnalyticsMissionID}" : null;

    public void CountWin()
    {
        Analytics.OnStageStep();
        Progress.OnLevelComplete();
    }

    /// <summary>Begins a new day if it is time, and shows what the player hasn't seen.</summary>
    public void RefreshMainMenuState()
    {
        if (StartupRecoveryPending)
            return;

        Availability.TryResetForNewDay(Flow.IsFlowActive);
        Flow.QueueUnseenProgress();
    }

    /// <summary>The run breaks, also one that has no win yet. A stage that is already won stays won.</summary>
    public void HandleLevelFailed()
    {
        GlobalVariables.AncientAdventureFailPendingOnRestart = false;
        if (!IsTrackingActive || Progress.IsCurrentStageComplete)
            return;

        var stepReached = Progress.CurrentStreakCount;
        Progress.OnLevelFail();
        if (!Data.HasPendingFailOffer)
        {
            Analytics.OnStageResult(won: false, stepReached);
            Data.HasUnplayedFailAnimation = true;
        }

        Data.HasPendingFailOffer = true;
        save.SaveData();
        GlobalVariables.AncientAdventureFailPendingOnRestart = true;
        Flow.QueueUnseenProgress();
    }

    /// <summary>For developers.</summary>
    public void ResetOfferCooldown()
    {
        AncientAdventureAvailability.ResetSession();
        Availability.MarkRejected(false);
    }

    protected override void WhenCreated()
    {
        save = AncientAdventureSaveManager.Instance!;
        Progress = new(save);
        MiniGame = new(save);
        Analytics = new(save);
        Availability = new(save, Analytics);
        save.TryReconcileCatalog(AncientAdventureSetup.Current);
    }

    protected override void WhenActive()
    {
        this.Listen(EventTypes.RESTART, HandleLevelFailed);
        this.Listen(EventTypes.ExitLevelButtonClicked, HandleLevelFailed);
        this.Listen(EventTypes.RESTARTED_INTO_LEVEL, OnRestartedIntoLevel);
        this.Listen<GameStateChangedEParams>(EventTypes.GAME_STATE_CHANGED, change =>
        {
            if (change.GameState == GameStates.MAIN_MENU)
                RefreshMainMenuState();
        });

        // The configuration arrives in the splash scene, whose bus the level lacks.
        if (SplashSceneEventManager.Instance is not null)
            this.Listen(SplashSceneEventTypes.SetRemoteConfigData, RefreshMainMenuState);

        this.Listen<int>(AncientAdventureEventTypes.OnStageCompleted, _ => Analytics.OnStageResult(won: true, Progress.TargetStreakCount));
        this.Listen<int>(AncientAdventureEventTypes.OnNextStageStarted, _ => Analytics.OnNextStageStarted());
        this.Listen(AncientAdventureEventTypes.OnEventCompleted, Analytics.OnEventCompletedWin);
        Tweens.Every(this, CheckSeconds, CheckDay).Unscaled().UntilHidden();
    }

    protected override void WhenStarted() => StartSequence(Recover());

    protected override void WhenFocused(bool focused)
    {
        if (focused && GameStateManager.IsAtHome)
            RefreshMainMenuState();
    }

    /// <summary>A reward that was won but not taken is paid at the next start.</summary>
    IEnumerator<Wait> Recover()
    {
        yield return Wait.Until(static () => SaveLoadController.IsGameDataReady);
        var prepared = AncientAdventureClaimPersistence.PreparedIds;
        yield return Wait.Until(() => AncientAdventureClaimPersistence.RecoverPending(Flow.NotifyRewardCommitted, prepared));

        StartupRecoveryPending = false;
        Availability.TryResetForNewDay(Flow.IsFlowActive);
        if (save.CanUseCatalog && Data.HasPendingEndScreen)
        {
            Data.HasPendingEndScreen = false;
            save.SaveData();
        }

        TheCreated<AncientAdventureButtonHomePage>()?.Refresh();
        Flow.QueueUnseenProgress();
    }

    void CheckDay()
    {
        if (StartupRecoveryPending)
            return;

        AncientAdventureClaimPersistence.RecoverPending(Flow.NotifyRewardCommitted, preparedIds: []);
        Availability.WatchDay(Flow.IsFlowActive);
    }

    void OnRestartedIntoLevel()
    {
        if (!GlobalVariables.AncientAdventureFailPendingOnRestart)
            return;

        GlobalVariables.AncientAdventureFailPendingOnRestart = false;
        StartSequence(ShowFall());
    }

    /// <summary>The scene has just been loaded, so the recovery may need another frame.</summary>
    IEnumerator<Wait> ShowFall()
    {
        yield return Wait.Until(() => !StartupRecoveryPending);
        Flow.ShowFailFlowInLevel();
    }
}
