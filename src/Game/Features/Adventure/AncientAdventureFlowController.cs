using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Ads;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.AncientAdventure;

/// <summary>Decides which of the adventure's pages comes next. Each flow is one turn in the home pipeline, until its last page closes.</summary>
public sealed class AncientAdventureFlowController : Component
{
    public const string OfferPipelineActionId = "AncientAdventureOffer";
    public const string MainPipelineActionId = "AncientAdventureMain";
    public const string EndPipelineActionId = "AncientAdventureEnd";

    /// <summary>How long a page waits for an interstitial that was due and doesn't come.</summary>
    const float MissingAdSeconds = 2.5f;

    HomeTurn offer = null!;
    HomeTurn endScreen = null!;

    /// <summary>Right after a level, for a hop or a fall. The turns of the main page share an id, so that only one of them waits.</summary>
    HomeTurn afterLevel = null!;

    HomeTurn afterClick = null!;

    /// <summary>The offer to try again, once the fall was seen.</summary>
    HomeTurn reoffer = null!;

    AncientAdventureFlowTypes activeFlow;
    bool waitsForInterstitial;

    /// <summary>The number of the stage that has just begun, until the home button has shown it; 0 for none.</summary>
    int stageToAnnounce;

    public static AncientAdventureFlowController? Instance => The<AncientAdventureFlowController>();

    /// <summary>One of the adventure's pages is open, or about to.</summary>
    public bool IsFlowActive => activeFlow != AncientAdventureFlowTypes.None || IsAnyPageOpen();

    static AncientAdventureManager Manager => AncientAdventureManager.Instance!;
    static AncientAdventureSaveManager Save => AncientAdventureSaveManager.Instance!;
    static AncientAdventureSaveData Data => Save.CurrentData;
    static AncientAdventureAvailability Availability => Manager.Availability;

    static bool CanWriteEvent => !Manager.StartupRecoveryPending && Save.CanUseCatalog && !Data.IsEventCompleted;

    static bool CanShowMain => CanWriteEvent && Data.IsOfferShown && Availability.IsAvailableToday;

    public static void Install(Scene scene)
    {
        var flow = scene.Add<AncientAdventureFlowController>();
        flow.offer = AddTurn(OfferPipelineActionId, OfferPriorities.AncientAdventureOfferPriority, static () => CanWriteEvent && Availability.IsOfferEligible, flow.RunOffer);
        flow.endScreen = AddTurn(EndPipelineActionId, OfferPriorities.AncientAdventureOfferPriority, static () => Save.CanUseCatalog && Data.HasPendingEndScreen, flow.RunEnd);
        flow.afterLevel = AddTurn(MainPipelineActionId, OfferPriorities.AncientAdventureLevelCompletePriority, static () => CanShowMain, flow.RunMain);
        flow.afterClick = AddTurn(MainPipelineActionId, OfferPriorities.AncientAdventureButtonClickPriority, static () => CanShowMain, flow.RunMain);
        flow.reoffer = AddTurn(MainPipelineActionId, OfferPriorities.AncientAdventureOfferPriority, static () => CanShowMain, flow.RunMain);

        // The offer of a new day follows on the end of the last one.
        flow.offer.Introduces = flow.endScreen.Introduces = LiveOpKey.AncientAdventure;
        flow.offer.CanWait = flow.endScreen.CanWait = static () => true;

        // No win counts for the next step until the player has tried again or turned a won stage's tiles.
        flow.afterLevel.CanWait = static () => !Data.HasPendingFailOffer && !Manager.Progress.IsCurrentStageComplete;
        flow.reoffer.CanWait = static () => Data.LastOfferRejectedUtcTicks != 0;

        HomeTurn AddTurn(string id, int priority, Func<bool> stillWanted, Func<IEnumerator<Wait>> show) =>
            HomeTurn.Install(scene, id, priority, forced: true, stillWanted, show);
    }

    /// <summary>Shows what happened since the player last looked.</summary>
    public void QueueUnseenProgress()
    {
        if (Manager.StartupRecoveryPending || !GameStateManager.IsAtHome || TryQueueEndScreen() || !(Availability.IsTrackingActive || Availability.IsRewardLeft))
            return;

        var progress = Manager.Progress;
        var hasFallen = Data.HasPendingFailOffer;
        var isNews = hasFallen
            ? Data.HasUnplayedFailAnimation
            : (progress.IsCurrentStageComplete && !progress.IsCurrentStageRewardClaimed) || progress.CurrentStreakCount != progress.LastSeenStreak;
        if (!isNews && !(hasFallen && Availability.CanOffer))
            return;

        if (GameStateManager.Instance?.GetPreviousGameState() == GameStates.PLAYING && MainPageEventPipelineManager.Instance?.HasAsyncAction(MainPipelineActionId) == false)
            waitsForInterstitial = AdsController.Instance?.CanShowInterstitialOnLevelUpPanelClosed() == true;

        (isNews ? afterLevel : reoffer).RequestForThisVisit();
    }

    /// <summary>After a restart the fall plays on the new board. That board counts, also if the program is closed before the page.</summary>
    public void ShowFailFlowInLevel()
    {
        if (!Manager.IsTrackingActive || IsFlowActive || Data is not { HasPendingFailOffer: true, HasUnplayedFailAnimation: true })
            return;

        TryAgain();
        StartSequence(RunInLevel());
    }

    /// <summary>Pays the won tiles. Returns false if that isn't possible now.</summary>
    /// <param name="delay">Seconds until the gold lands on its counter.</param>
    public bool TryClaimReward(float delay)
    {
        if (Manager.StartupRecoveryPending || AncientAdventureClaimPersistence.TryClaim(delay) is not { } claim)
            return false;

        NotifyRewardCommitted(claim);
        return true;
    }

    /// <summary>Reports a paid reward, and what follows from it.</summary>
    public void NotifyRewardCommitted(AncientAdventureClaim claim)
    {
        var isLast = claim.StageIndex + 1 >= claim.StageCount;

        // The gold of a day that is over leads to no further stage.
        stageToAnnounce = isLast || !Availability.IsTrackingActive ? 0 : claim.StageIndex + 2;
        Manager.Analytics.SendMiniGameReward(claim);
        if (isLast)
            AncientAdventureEventTypes.OnEventCompleted.Raise();
        else
            AncientAdventureEventTypes.OnNextStageStarted.Raise(Data.CurrentStageIndex);
    }

    protected override void WhenActive()
    {
        this.Listen(EventTypes.ReturnedMainMenuAfterCheckPointReached, () => QueueOffer(followsPage: false));
        this.Listen(AncientAdventureEventTypes.OnHomeButtonClicked, OnHomeButtonClicked);
        this.Listen(AncientAdventureEventTypes.OnOfferAccepted, OnOfferAccepted);
        this.Listen(AncientAdventureEventTypes.OnOfferDismissed, OnOfferDismissed);
        this.Listen(AncientAdventureEventTypes.OnMainCanvasCloseClicked, OnMainCanvasCloseClicked);
        this.Listen(AncientAdventureEventTypes.OnInfoButtonClicked, AncientAdventureRules.Show);
        this.Listen(AncientAdventureEventTypes.OnStageAnimationComplete, OnStageAnimationComplete);
        this.Listen<AncientAdventureTileTypes>(AncientAdventureEventTypes.OnMiniGameMatchComplete, OnMiniGameMatchComplete);
        this.Listen(AncientAdventureEventTypes.OnMiniGameCelebrationComplete, ShowPendingReward);
        this.Listen(AncientAdventureEventTypes.OnRewardClaimed, AnnounceStage);
        this.Listen(AncientAdventureEventTypes.OnEndCanvasCloseClicked, OnEndCanvasCloseClicked);
    }

    static bool IsAnyPageOpen() => HomeTurn.IsOpen<AncientAdventureCanvasMain>() || HomeTurn.IsOpen<AncientAdventureCanvasOffer>()
        || HomeTurn.IsOpen<AncientAdventureCanvasReward>() || HomeTurn.IsOpen<AncientAdventureCanvasEnd>();

    /// <summary>Opens a page from another one, which closes afterwards.</summary>
    static void Open(QueuedPanel? page)
    {
        if (page is not null)
            UIShowController.Instance?.AddOffer(page, page.Priority, showNow: true);
    }

    static AncientAdventureCanvasMain? MainPage(bool asFall)
    {
        var page = AncientAdventureCanvasMain.Instance;
        page?.PlaysFall = asFall;
        return page;
    }

    static QueuedPanel? OfferPage()
    {
        AncientAdventureAvailability.MarkOffered();
        return AncientAdventureCanvasOffer.Instance;
    }

    /// <summary>The fall first; after that the offer to try again.</summary>
    static QueuedPanel? FailPage()
    {
        if (!Data.HasUnplayedFailAnimation)
            return OfferPage();

        Data.HasUnplayedFailAnimation = false;
        Save.SaveData();
        return MainPage(asFall: true);
    }

    static void ShowPendingReward()
    {
        if (CanWriteEvent && Data.HasPendingReward && GameStateManager.IsAtHome)
            Open(AncientAdventureCanvasReward.Instance);
    }

    static void OnOfferDismissed()
    {
        if (CanWriteEvent)
            Availability.MarkRejected(true);
    }

    static void OnMiniGameMatchComplete(AncientAdventureTileTypes type)
    {
        if (!CanWriteEvent || Data.HasPendingReward || Manager.Progress.IsCurrentStageRewardClaimed || Manager.MiniGame.CurrentSession is not { IsTest: false })
            return;

        Data.SetPendingReward(type, AncientAdventureSetup.Current.GetReward(Data.CurrentStageIndex, type));
        Save.SaveData();
        if (AncientAdventureClaimPersistence.TryPrepare() is not null)
            CloudBackupRuntime.RequestLiveOpsBackup();
    }

    static void Join()
    {
        Data.IsOfferShown = true;
        Save.SaveData();
        Availability.MarkRejected(false);
        Manager.Analytics.OnEventJoined();
        CloudBackupRuntime.RequestLiveOpsBackup();
    }

    /// <summary>From now on wins count again.</summary>
    static void TryAgain()
    {
        Data.HasPendingFailOffer = false;
        Save.SaveData();
        Availability.MarkRejected(false);
        Manager.Analytics.OnStageRestarted();
        CloudBackupRuntime.RequestLiveOpsBackup();
    }

    IEnumerator<Wait> RunOffer() => Run(AncientAdventureFlowTypes.Onboarding, OfferPage());

    IEnumerator<Wait> RunEnd() => Run(AncientAdventureFlowTypes.EndScreen, AncientAdventureCanvasEnd.Instance);

    IEnumerator<Wait> RunMain()
    {
        if (waitsForInterstitial)
            yield return StartSequence(WaitForInterstitial());

        yield return StartSequence(Data.HasPendingFailOffer
            ? Run(AncientAdventureFlowTypes.FailReoffer, FailPage())
            : Run(AncientAdventureFlowTypes.StageProgress, MainPage(asFall: false)));
    }

    IEnumerator<Wait> Run(AncientAdventureFlowTypes flow, QueuedPanel? first)
    {
        activeFlow = flow;
        try
        {
            yield return StartSequence(HomeTurn.Pages(first, IsAnyPageOpen));
        }
        finally
        {
            activeFlow = AncientAdventureFlowTypes.None;
        }
    }

    /// <summary>Other events may show what the lost level has cost there; the pages follow each other.</summary>
    IEnumerator<Wait> RunInLevel()
    {
        yield return Wait.Until(static () => UIShowController.Instance is not { IsShowingUI: true });
        if (GameStateManager.IsAtHome || !Data.HasUnplayedFailAnimation)
            yield break;

        activeFlow = AncientAdventureFlowTypes.FailReoffer;
        Open(FailPage());
        yield return Wait.Until(static () => !IsAnyPageOpen());
        activeFlow = AncientAdventureFlowTypes.None;
    }

    /// <summary>Ends with the ad, or after a few seconds if none comes.</summary>
    IEnumerator<Wait> WaitForInterstitial()
    {
        waitsForInterstitial = false;
        var (isShowing, isOver, deadline) = (false, false, Time.Unscaled + MissingAdSeconds);
        void OnShown(object? parameter) => isShowing = true;
        void OnOver() => isOver = true;

        var ads = AdsManager.Instance;
        GameEventManager.Instance?.Subscribe(EventTypes.INTERSTITIAL_SHOWED, OnShown);
        ads?.OnInterstitialDismissed += OnOver;
        ads?.OnInterstitialDisplayFailed += OnOver;
        ads?.OnInterstitialLoadFailed += OnOver;
        try
        {
            yield return Wait.Until(() => isOver || (!isShowing && Time.Unscaled >= deadline));
        }
        finally
        {
            GameEventManager.Instance?.UnSubscribe(EventTypes.INTERSTITIAL_SHOWED, OnShown);
            ads?.OnInterstitialDismissed -= OnOver;
            ads?.OnInterstitialDisplayFailed -= OnOver;
            ads?.OnInterstitialLoadFailed -= OnOver;
        }
    }

    bool TryQueueEndScreen(bool isTapped = false)
    {
        if (!Save.CanUseCatalog || !Data.HasPendingEndScreen)
            return false;

        endScreen.RequestForThisVisit(isTapped: isTapped);
        return true;
    }

    /// <param name="followsPage">The player has just closed the end of the last day, so the new one doesn't wait.</param>
    void QueueOffer(bool followsPage)
    {
        if (!Manager.StartupRecoveryPending && !TryQueueEndScreen() && Availability.IsOfferEligible && Availability.CanOffer
            && EventOffers.IsOn(LiveOpKey.AncientAdventure))
            offer.RequestForThisVisit(isTapped: followsPage);
    }

    void OnHomeButtonClicked()
    {
        if (Manager.StartupRecoveryPending)
            return;

        Availability.TryResetForNewDay(IsFlowActive);
        if (!Availability.ShouldShowHomeButton || TryQueueEndScreen(isTapped: true))
            return;

        (Data.IsOfferShown ? afterClick : offer).RequestForThisVisit(isTapped: true);
    }

    /// <summary>The player joins the day, or tries a stage again.</summary>
    void OnOfferAccepted()
    {
        if (!CanWriteEvent || activeFlow is not (AncientAdventureFlowTypes.Onboarding or AncientAdventureFlowTypes.FailReoffer))
            return;

        if (activeFlow == AncientAdventureFlowTypes.Onboarding)
            Join();
        else
            TryAgain();

        if (!HomeTurn.IsOnWayToLevel)
            Open(MainPage(asFall: false));
    }

    void OnMainCanvasCloseClicked()
    {
        if (!Save.CanUseCatalog)
            return;

        if (Data.HasPendingEndScreen)
            Open(AncientAdventureCanvasEnd.Instance);
        else if (activeFlow == AncientAdventureFlowTypes.FailReoffer && Data.HasPendingFailOffer)
            Open(OfferPage());
    }

    void OnStageAnimationComplete()
    {
        if (!CanWriteEvent || activeFlow != AncientAdventureFlowTypes.StageProgress || !Manager.Progress.IsCurrentStageComplete || Manager.Progress.IsCurrentStageRewardClaimed)
            return;

        if (Data.HasPendingReward)
            ShowPendingReward();
        else
            AncientAdventureCanvasMain.Instance?.StartMiniGame(Data.CurrentStageIndex);
    }

    void AnnounceStage()
    {
        if (stageToAnnounce > 0)
            AncientAdventureEventTypes.OnStageUpCelebration.Raise(stageToAnnounce);

        stageToAnnounce = 0;
    }

    void OnEndCanvasCloseClicked()
    {
        if (Save.CanUseCatalog)
        {
            Data.HasPendingEndScreen = false;
            Save.SaveData();
        }

        QueueOffer(followsPage: true);
    }
}

public enum AncientAdventureFlowTypes : byte { None, Onboarding, FailReoffer, StageProgress, EndScreen }
