using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Collection;

/// <summary>Decides when the collection's screens appear, and queues those of the home page on its pipeline.</summary>
public sealed partial class CollectionUIManager : Component
{
    public const string OFFER_ACTION_ID = "collection_offer_action";
    public const string PACK_OPENING_ACTION_ID = "collection_pack_opening_action";
    public const string SET_COMPLETION_ACTION_ID = "collection_set_completion_action";
    public const string SEASON_COMPLETION_ACTION_ID = "collection_season_completion_action";
    public const string SEASON_TRANSITION_ACTION_ID = "collection_season_transition_action";

    const float StartChecksDelaySeconds = 1.5f;

    /// <summary>How long the offer may give way to other pages. Packs that the player wins meanwhile wait for it.</summary>
    const int MaxLevelsToWait = 2;
    const string WelcomeSource = "WelcomeOffer";

    bool hasRunStartChecks;

    /// <summary>The next season's offer waits until the player has time for it.</summary>
    bool isOfferLeft;

    public static CollectionUIManager? Instance => The<CollectionUIManager>();

    static MainPageEventPipelineManager? Pipeline => MainPageEventPipelineManager.Instance;

    static CollectionSaveManager Save => CollectionSaveManager.Instance!;

    static CollectionManager Seasons => CollectionManager.Instance!;

    static int UnlockLevel =>
        LiveOpsStagedUnlockGate.GetCollectionEffectiveUnlockLevel(GlobalVariables.RemoteConfigRecord.CollectionSetup.collectionUnlockLevel);

    static bool IsOfferDue => EventOffers.IsOn(LiveOpKey.Collection) && MainPageFeatureGate.IsCollectionSetupActive && Seasons.CanEnterSeason
        && GetSetPlayerDataValues.GetCheckPointRealStage() >= UnlockLevel;

    static bool IsTransitionDue => MainPageFeatureGate.IsCollectionSetupActive && Seasons.HasPendingOfflineTransition;

    static bool IsGrandPrizeDue =>
        MainPageFeatureGate.IsCollectionSetupActive && Save.CurrentData.IsOfferShown && Seasons.IsGrandPrizeReady
        && CollectionClaimPersistence.HasPayableRewards(null);

    /// <summary>Queues the season's offer, whatever the level. Without a running season there is nothing to offer.</summary>
    /// <param name="canWait">False if the offer isn't repeated on the next visit home.</param>
    public void ShowOfferCanvas(bool canWait = false)
    {
        isOfferLeft = false;
        Seasons.UpdateSeasonFromCalendar();
        QueueScreen<CollectionOfferCanvas>(
            OFFER_ACTION_ID, OfferPriorities.CollectionOfferPriority, static () => Seasons.CanEnterSeason,
            static _ => Seasons.LeaveWaitingSeason(), canWait);
    }

    /// <summary>After a season's end. On a long way to a level, the offer waits for the next visit home, unless the player stays on this one.</summary>
    public void OfferNextSeason()
    {
        if (Pipeline?.TryPutOffPacks() == true)
            isOfferLeft = true;
        else
            ShowOfferCanvas();
    }

    /// <summary>For a tap on the cards tab: shows the season's offer in place of the locked album. Returns false if none is due.</summary>
    public bool TryShowDueOffer()
    {
        if (!IsOfferDue)
            return false;

        ShowOfferCanvas();
        if (HomeTurn.IsOnMainPage)
            Pipeline?.AllowsTap();
        else
            MainPageFooterUIController.Instance?.OnClickHomeButton();

        return true;
    }

    /// <summary>Ends one of the collection's pipeline actions, which lets the home page's next popup show.</summary>
    public void Release(string actionId) => Pipeline?.RemoveAsyncActionFromQueueIfQueued(actionId);

    /// <summary>Enters the season and opens the welcome pack. The offer calls this just before it closes.</summary>
    public void AcceptOffer()
    {
        // Another season may have begun while the offer was open. Without one, as after a wrong clock, the offered season counts.
        if (Cycle.Current(LiveOpKey.Collection) is not null)
            Seasons.UpdateSeasonFromCalendar();

        // The pack is noted in the flush that enters the season, so it is neither lost nor given twice.
        var pack = Save.CurrentData.IsOfferShown ? null : Seasons.ActiveSeason?.welcomePack;
        var deliveryIds = pack is null ? null : CollectionOwedRewards.Instance!.AddPacks([pack.itemName], WelcomeSource);
        Save.CurrentData.IsOfferShown = true;
        Save.SaveData();
        LiveOpsStagedUnlockGate.MarkCollectionOffered();
        CollectionEventTypes.NEW_SEASON_STARTED.Raise();
        ShowSeasonBadge();
        if (pack is null)
        {
            Release(OFFER_ACTION_ID);
            return;
        }

        QueuePackSequence(new() { PackData = pack, IsWelcomePack = true, Source = WelcomeSource, PackDeliveryIds = deliveryIds }, inPipeline: false);
    }

    /// <summary>
    /// Follows the welcome pack: shows the tutorial until it has been closed once, which also releases the offer's action. A player who has
    /// tapped PLAY sees it on a visit home that is less hurried, and one whose pack the disk has refused as soon as that has opened.
    /// </summary>
    public void OnTutorialAction()
    {
        if (Save.CurrentData is not { IsTutorialShown: false, currentLoopIndex: 0 } || Pipeline is { IsOnWayToLevel: true }
            || CollectionOwedRewards.Instance!.GetPendingPacks().Count > 0)
        {
            Release(OFFER_ACTION_ID);
            return;
        }

        // A welcome pack that was recovered after a restart has no offer action to keep other popups away from the tour.
        if (!QueueScreen<CollectionTutorialCanvas>(OFFER_ACTION_ID, OfferPriorities.CollectionOfferPriority, static () => true))
            Show<CollectionTutorialCanvas>();
    }

    /// <summary>The tour has ended; if the game ends before, it is shown again.</summary>
    public void CompleteTutorial()
    {
        Save.CurrentData.IsTutorialShown = true;
        Save.SaveData();
        Release(OFFER_ACTION_ID);
    }

    public void ClearTutorialAction()
    {
        TheCreated<CollectionTutorialCanvas>()?.OnClickCloseButton();
        Save.CurrentData.IsTutorialShown = false;
        Save.SaveData();
    }

    protected override void WhenCreated()
    {
        hasRunStartChecks = GlobalVariables.IsRestarted;
        if (!hasRunStartChecks)
            Tweens.Later(this, StartChecksDelaySeconds, QueueDueScreens);
    }

    protected override void WhenActive()
    {
        this.Listen(EventTypes.ReturnedMainMenuAfterCheckPointReached, TryShowOfferCanvas);
        this.Listen(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);
        this.Listen(CollectionEventTypes.SET_READY_TO_CLAIM, ShowSetCompletionCanvas);
        this.Listen(CollectionEventTypes.SET_COMPLETED, TryShowSeasonCompletionCanvas);
        this.Listen(CollectionEventTypes.SEASON_ENDED, TryShowSeasonTransitionCanvas);
        ListenToAlbum();
    }

    protected override void WhenDestroyed() => CollectionClaimPersistence.ResetPresentation();

    /// <summary>A level empties the pipeline, so what is still due is queued again on each return.</summary>
    void OnGameStateChanged()
    {
        if (GameStateManager.IsAtHome && hasRunStartChecks)
            QueueDueScreens();
    }

    void QueueDueScreens()
    {
        hasRunStartChecks = true;
        CollectionClaimPersistence.RepairAlbum();
        if (!GameStateManager.IsAtHome)
            return;

        ShowSeasonBadge();
        TryShowOfferCanvas();
        TryShowSeasonTransitionCanvas();
        TryShowSeasonCompletionCanvas();
    }

    /// <summary>The profile shows the badge of the season that the player is in. Its end hides it, also one that a wrong clock has brought.</summary>
    static void ShowSeasonBadge()
    {
        if (Save.CurrentData.IsOfferShown && Seasons.ActiveSeason is { } season
            && UserProfileUnlockRuntimeController.Instance is { } unlocks && unlocks.IsHidden(season.ActiveBadgeID))
            unlocks.UnhideById(season.ActiveBadgeID);
    }

    void TryShowOfferCanvas()
    {
        if (IsOfferDue)
            ShowOfferCanvas(canWait: GetSetPlayerDataValues.GetCheckPointRealStage() < UnlockLevel + MaxLevelsToWait);
    }

    void TryShowSeasonTransitionCanvas() => QueueScreenOnHomeTab<CollectionSeasonTransitionCanvas>(
        SEASON_TRANSITION_ACTION_ID, OfferPriorities.CollectionSeasonTransitionPriority, static () => IsTransitionDue);

    void TryShowSeasonCompletionCanvas() => QueueScreenOnHomeTab<CollectionSeasonCompletionCanvas>(
        SEASON_COMPLETION_ACTION_ID, OfferPriorities.CollectionSeasonCompletionPriority, static () => IsGrandPrizeDue);

    void ShowSetCompletionCanvas(object? parameter)
    {
        if (parameter is not CollectionSetData set)
            return;

        QueueScreenOnHomeTab<CollectionSetCompletionCanvas>(
            SET_COMPLETION_ACTION_ID, OfferPriorities.CollectionSetCompletionPriority,
            isDue: () => Seasons.ReadyToClaimSets.Contains(set) && CollectionClaimPersistence.HasPayableRewards(set),
            prepare: panel => panel.PrepareData(set));
    }

    /// <summary>The pipeline runs only while the home tab is in front.</summary>
    void QueueScreenOnHomeTab<T>(string actionId, int priority, Func<bool> isDue, Action<T>? prepare = null) where T : CollectionPanel
    {
        if (QueueScreen(actionId, priority, isDue, prepare) && !HomeTurn.IsOnMainPage)
            MainPageFooterUIController.Instance?.OnClickHomeButton();
    }

    /// <summary>Returns false if the screen isn't due or is queued already.</summary>
    /// <param name="isDue">Asked again when the action runs: an earlier screen may have changed the season.</param>
    bool QueueScreen<T>(string actionId, int priority, Func<bool> isDue, Action<T>? prepare = null, bool canWait = false) where T : CollectionPanel
    {
        if (Pipeline is not { } pipeline || pipeline.HasAsyncAction(actionId) || !isDue())
            return false;

        var hasRun = false;
        pipeline.AddAsyncActionToQueue(new MainPageEventPipelineAction(Run, priority, actionId, forced: true) { CanWait = canWait, BringsOffer = actionId == OFFER_ACTION_ID });
        return pipeline.HasAsyncAction(actionId);

        // The pipeline calls its head again each time it restarts.
        void Run()
        {
            if (hasRun)
                return;

            hasRun = true;
            if (isDue())
                Show(prepare);
            else
                Release(actionId);
        }
    }
}
