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
    const string WelcomeSource = "WelcomeOffer";

    bool hasRunStartChecks;

    public static CollectionUIManager? Instance => The<CollectionUIManager>();

    /// <summary>Prepared saves switch this off, so that the offer doesn't cover the home page.</summary>
    public bool OffersItself { get; set; } = true;

    static MainPageEventPipelineManager? Pipeline => MainPageEventPipelineManager.Instance;

    static CollectionSaveManager Save => CollectionSaveManager.Instance!;

    static CollectionManager Seasons => CollectionManager.Instance!;

    static bool IsAtHome => GameStateManager.Instance?.CheckGameState(GameStates.MAIN_MENU) == true;

    static bool IsTransitionDue => MainPageFeatureGate.IsCollectionSetupActive && Seasons.HasPendingOfflineTransition;

    static bool IsGrandPrizeDue =>
        MainPageFeatureGate.IsCollectionSetupActive && Save.CurrentData.IsOfferShown && Seasons.IsGrandPrizeReady
        && CollectionClaimPersistence.HasPayableRewards(null);

    /// <summary>Queues the season's offer, whatever the level. Without a running season there is nothing to offer.</summary>
    public void ShowOfferCanvas()
    {
        Seasons.UpdateSeasonFromCalendar();
        QueueScreen(OFFER_ACTION_ID, OfferPriorities.CollectionOfferPriority, CollectionScreen.Offer, static () => Seasons.ActiveSeason is not null);
    }

    public void ShowBonusChestCanvas() => ShowScreen(CollectionScreen.BonusChest, null);

    public void ShowInfoCanvas() => ShowScreen(CollectionScreen.Info, null);

    /// <summary>Ends one of the collection's pipeline actions, which lets the home page's next popup show.</summary>
    public void Release(string actionId) => Pipeline?.RemoveAsyncActionFromQueueIfQueued(actionId);

    /// <summary>Enters the season and opens the welcome pack. The offer calls this just before it closes.</summary>
    public void AcceptOffer()
    {
        // The pack is noted in the flush that enters the season, so it is neither lost nor given twice.
        var pack = Save.CurrentData.IsOfferShown ? null : Seasons.ActiveSeason?.welcomePack;
        var deliveryIds = pack is null ? null : CollectionOwedRewards.Instance!.AddPacks([pack.itemName], WelcomeSource);
        Save.CurrentData.IsOfferShown = true;
        Save.SaveData();
        LiveOpsStagedUnlockGate.MarkCollectionOffered();
        CollectionEventTypes.NEW_SEASON_STARTED.Raise();
        if (Seasons.ActiveSeason is { } season)
            UserProfileUnlockRuntimeController.Instance?.UnhideById(season.ActiveBadgeID);

        if (pack is null)
        {
            Release(OFFER_ACTION_ID);
            return;
        }

        QueuePackSequence(new() { PackData = pack, IsWelcomePack = true, Source = WelcomeSource, PackDeliveryIds = deliveryIds }, inPipeline: false);
    }

    /// <summary>Follows the welcome pack: shows the tutorial once, which then releases the offer's action.</summary>
    public void OnTutorialAction()
    {
        if (Save.CurrentData is not { IsTutorialShown: false, currentLoopIndex: 0 } data)
        {
            Release(OFFER_ACTION_ID);
            return;
        }

        data.IsTutorialShown = true;
        Save.SaveData();
        ShowScreen(CollectionScreen.Tutorial, null);
    }

    public void ClearTutorialAction()
    {
        Save.CurrentData.IsTutorialShown = false;
        Save.SaveData();
        CloseTutorial();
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
        ShowOn(CollectionEventTypes.SET_DETAIL_OPENED, CollectionScreen.SetPages);
        ShowOn(CollectionEventTypes.CARD_DETAIL_OPENED, CollectionScreen.CardDetail);
        ShowOn(CollectionEventTypes.PREMIUM_BADGE_DETAIL_OPENED, CollectionScreen.PremiumBadgeDetail);
        ShowOn(CollectionEventTypes.CHEST_PURCHASED, CollectionScreen.ChestOpening);
        ShowOn(CollectionEventTypes.SPECIAL_VUDO_PAGE_OPENED, CollectionScreen.SpecialVudoPage);
        ShowOn(CollectionEventTypes.SPECIAL_VUDO_DETAIL_OPENED, CollectionScreen.SpecialVudoDetail);
    }

    protected override void WhenDestroyed() => CollectionClaimPersistence.ResetPresentation();

    /// <param name="data">The parameter of the event that asked for the screen.</param>
    partial void ShowScreen(CollectionScreen screen, object? data);

    partial void CloseTutorial();

    void ShowOn(CollectionEventTypes type, CollectionScreen screen) => this.Listen(type, (object? data) => ShowScreen(screen, data));

    /// <summary>A level empties the pipeline, so what is still due is queued again on each return.</summary>
    void OnGameStateChanged()
    {
        if (IsAtHome && hasRunStartChecks)
            QueueDueScreens();
    }

    void QueueDueScreens()
    {
        hasRunStartChecks = true;
        if (!IsAtHome)
            return;

        TryShowOfferCanvas();
        TryShowSeasonTransitionCanvas();
        TryShowSeasonCompletionCanvas();
    }

    void TryShowOfferCanvas()
    {
        if (!OffersItself || Save.CurrentData.IsOfferShown || !MainPageFeatureGate.IsCollectionSetupActive)
            return;

        var unlockLevel = GlobalVariables.RemoteConfigRecord.CollectionSetup.collectionUnlockLevel;
        if (GetSetPlayerDataValues.GetCheckPointRealStage() >= LiveOpsStagedUnlockGate.GetCollectionEffectiveUnlockLevel(unlockLevel))
            ShowOfferCanvas();
    }

    void TryShowSeasonTransitionCanvas() => QueueScreenOnHomeTab(
        SEASON_TRANSITION_ACTION_ID, OfferPriorities.CollectionSeasonTransitionPriority, CollectionScreen.SeasonTransition,
        static () => IsTransitionDue);

    void TryShowSeasonCompletionCanvas() => QueueScreenOnHomeTab(
        SEASON_COMPLETION_ACTION_ID, OfferPriorities.CollectionSeasonCompletionPriority, CollectionScreen.SeasonCompletion,
        static () => IsGrandPrizeDue);

    void ShowSetCompletionCanvas(object? set) => QueueScreenOnHomeTab(
        SET_COMPLETION_ACTION_ID, OfferPriorities.CollectionSetCompletionPriority, CollectionScreen.SetCompletion,
        () => set is CollectionSetData ready && Seasons.ReadyToClaimSets.Contains(ready) && CollectionClaimPersistence.HasPayableRewards(ready), set);

    /// <summary>The pipeline runs only while the home tab is in front.</summary>
    void QueueScreenOnHomeTab(string actionId, int priority, CollectionScreen screen, Func<bool> isDue, object? data = null)
    {
        if (QueueScreen(actionId, priority, screen, isDue, data) && !HomeTurn.IsOnMainPage)
            MainPageFooterUIController.Instance?.OnClickHomeButton();
    }

    /// <summary>Returns false if the screen isn't due or is queued already.</summary>
    /// <param name="isDue">Asked again when the action runs: an earlier screen may have changed the season.</param>
    bool QueueScreen(string actionId, int priority, CollectionScreen screen, Func<bool> isDue, object? data = null)
    {
        if (Pipeline is not { } pipeline || pipeline.HasAsyncAction(actionId) || !isDue())
            return false;

        var hasRun = false;
        pipeline.AddAsyncActionToQueue(new MainPageEventPipelineAction(Run, priority, actionId, forced: true));
        return true;

        // The pipeline calls its head again each time it restarts.
        void Run()
        {
            if (hasRun)
                return;

            hasRun = true;
            if (isDue())
                ShowScreen(screen, data);
            else
                Release(actionId);
        }
    }
}

public enum CollectionScreen
{
    Offer, Tutorial, Info, SetPages, SpecialVudoPage, CardDetail, SpecialVudoDetail, PremiumBadgeDetail, BonusChest, ChestOpening,
    SetCompletion, SeasonCompletion, SeasonTransition,
}
