using GiftBox.Common;
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless.CloudSave;
using static Quenmarsh.Vellacor.Endless.HatRush.SaveLoadController;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>
/// Notices the end of a race, shows the result on the home page, pays the rank's reward and moves the league. Paying clears the
/// race's flag; its rank stays saved until the reward has been shown, so that an interrupted ending is finished at the next start.
/// </summary>
public sealed class HatRushRaceCompleteController : Component
{
    /// <summary>Lower ranks only get a consolation prize.</summary>
    public const int LastWinningRank = 10;

    const float CheckSeconds = 1;
    const float StartDelaySeconds = 3;

    /// <summary>The result comes back this long after a refused claim. Meanwhile the player can play.</summary>
    const float RetrySeconds = 10;

    EventPayout payout = null!;
    HomeTurn resultTurn = null!;
    HomeTurn resultOnStartTurn = null!;
    HatRushRewardData? playerRewardData;
    float elapsedTime = CheckSeconds;
    double nextResultTime;
    bool isCalculating;
    bool isShowingReward;
    bool completedWhileOffline;

    public static HatRushRaceCompleteController? Instance => The<HatRushRaceCompleteController>();

    public HatRushState HatRushState { get; private set; }

    static HatRushController Race => HatRushController.Instance!;

    static string RunId =>
        FormattableString.Invariant($"{HatRushTimeController.GetStartDateTime().Ticks}:{HatRushTimeController.GetEndDateTime().Ticks}");

    public static void Install(Scene scene)
    {
        var ending = scene.Add<HatRushRaceCompleteController>();
        ending.payout = EventPayout.Install(
            scene, "HatRush", static claim => CloseRace(claim.RunId, claim.Step, isPaid: true),
            static claim => HatRushEventListener.ReportReward(claim.Step, claim.ToRewards(), isWinner: claim.Step <= LastWinningRank));
        ending.resultTurn = AddTurn("HatRushComplete", OfferPriorities.HatRushCompleteShowPriority);
        ending.resultOnStartTurn = AddTurn("HatRushCompleteOnStart", OfferPriorities.HatRushCompleteOnStartShowPriority);

        // Until the race is closed, the next run can't offer itself.
        ending.resultTurn.CanWait = ending.resultOnStartTurn.CanWait = static () => !EventIntroductions.IsDue(LiveOpKey.HatRush)
            && HatRushTables.Current.Rewards.GetRewardData(Race.GetPlayerRankValue())?.ToVisibleRewards() is not { Count: > 0 };

        HomeTurn AddTurn(string id, int priority) =>
            HomeTurn.Install(scene, id, priority, forced: true, static () => Race.HasHatRushCompleted(), ending.ShowResultAndReward);
    }

    /// <summary>Queues the result of an ended race, unless it is queued already.</summary>
    /// <param name="isTapped">The player has asked for it: a result without a prize waits for a quiet visit otherwise.</param>
    public void ShowResult(bool isTapped = false)
    {
        if (!isCalculating)
            Check();

        if (isCalculating && !resultTurn.IsQueued && !resultOnStartTurn.IsQueued)
            (completedWhileOffline ? resultOnStartTurn : resultTurn).RequestForThisVisit(isTapped: isTapped);
    }

    /// <summary>Does what is left of a closed race: report, league and the wait for the next offer.</summary>
    public void FinishClosedRace()
    {
        if (Race.IsHatRushSessionActive() || !Has(DataTypes.HATRUSH_RANK))
            return;

        var rank = Race.GetPlayerRankValue();
        Race.SetHatRushEndCheckPoint(GetSetPlayerDataValues.GetCheckPointRealStage());
        EventTypesHatRush.HatRushSessionCompleted.Raise(new HatRushCompletedEParams(playerRewardData, completedWhileOffline));
        var wait = completedWhileOffline ? 0 : HatRushController.Setup.OfferNewRaceDelayInSeconds;
        SetTimeData(DataTypes.HATRUSH_NEXT_START_DATE, CloudEventClock.Now.AddSeconds(wait));
        (completedWhileOffline, isCalculating, playerRewardData) = (false, false, null);
        HatRushOfferController.Instance?.ShowButton(false);
        if (rank > 0)
            HatRushTables.Current.Leagues.EvaluateLeague(rank);

        Delete(DataTypes.HATRUSH_RANK);
        Delete(DataTypes.HATRUSH_SCORE);
        Flush();
        CloudBackupRuntime.RequestLiveOpsBackup();
    }

    protected override void WhenActive()
    {
        this.Listen<GameStateChangedEParams>(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);
        this.Listen(EventTypesHatRush.HatRushCompletePanelContinue, OnPlayPanelContinue);
        this.Listen(EventTypesHatRush.HatRushSessionStarted, () => SetState(HatRushState.Active));
        if (Race.CanShowHatRushInCheckPointUI())
            HatRushState = HatRushState.Active;
    }

    protected override void WhenStarted()
    {
        Enabled = HatRushController.Setup.Active;
        if (Race.HasHatRushCompleted())
            (elapsedTime, completedWhileOffline) = (-StartDelaySeconds, true);
    }

    protected override void EachFrame()
    {
        elapsedTime += Time.Delta;
        if (elapsedTime < CheckSeconds)
            return;

        elapsedTime = 0;
        Check();
    }

    /// <summary>The win count is saved together with the removal of the claim, so a repeated call after a crash counts once.</summary>
    /// <returns>False if the race was closed before.</returns>
    static bool CloseRace(string runId, int rank, bool isPaid)
    {
        var isOpen = runId == RunId && Race.IsHatRushSessionActive();
        if (runId == RunId)
        {
            if (isPaid)
                Race.Runs.Finish();

            Race.ChangeSession(false);
        }

        if (rank == 1)
            GlobalVariables.GameData.HatRushWinCount++;

        return isOpen;
    }

    /// <summary>On the arrival at home, so that a player who goes on at once sees the result, too.</summary>
    void OnGameStateChanged(GameStateChangedEParams change)
    {
        if (Enabled && change is { GameState: GameStates.MAIN_MENU, PreviousGameState: not GameStates.MAIN_MENU } && Race.HasHatRushCompleted())
            Check();
    }

    void Check()
    {
        if (GameStateManager.IsAtHome && !isShowingReward && !payout.HasUnfinishedClaim)
            Race.Runs.TryFollowClock();

        if (!Race.HasHatRushCompleted())
        {
            if (!isShowingReward && !payout.HasUnfinishedClaim)
                FinishClosedRace();

            isCalculating = false;
            SetState(Race.IsHatRushSessionActive() ? HatRushState.Active : HatRushState.Inactive);
        }
        else if (isCalculating)
        {
            SetState(HatRushState.WaitingForReward);
            if (HomeTurn.IsOnMainPage && Time.Unscaled >= nextResultTime)
                ShowResult();
        }
        else if (GameStateManager.IsAtHome)
        {
            OnRaceEnded();
        }
    }

    void OnRaceEnded()
    {
        isCalculating = true;
        Race.SettleFinalStandings();
        Race.isHatGained = false;
        SetState(HatRushState.Completed);
        ShowResult();
        EventTypesHatRush.HatRushSessionFinished.Raise();
    }

    void SetState(HatRushState state)
    {
        if (state == HatRushState)
            return;

        HatRushState = state;
        HomePageHatRushUIController.Instance?.Refresh();
        if (state == HatRushState.Completed)
            TheCreated<HatRushPlayPanelUIController>()?.OnClickCloseButton();
    }

    IEnumerator<Wait> ShowResultAndReward()
    {
        yield return StartSequence(HomeTurn.Popup(HatRushRaceCompletedUIController.Instance));
        nextResultTime = Time.Unscaled + RetrySeconds;
        yield return Wait.Until(() => !isShowingReward);
    }

    void OnPlayPanelContinue()
    {
        if (!Race.HasHatRushCompleted())
            return;

        Log.Info("HatRushRaceCompleteController reward: Player could gain any reward.");
        var rank = Race.GetPlayerRankValue();
        playerRewardData = HatRushTables.Current.Rewards.GetRewardData(rank);
        if (playerRewardData?.ToVisibleRewards() is { Count: > 0 } rewards)
            PayReward(rank, rewards);
        else
            CloseWithoutReward(rank);
    }

    void PayReward(int rank, List<ItemReward> rewards)
    {
        if (!payout.TryPay(RunId, rank, rewards))
        {
            Log.Warning("The hat rush reward can't be paid now; the race stays open");
            return;
        }

        isShowingReward = true;
        var isWinner = rank <= LastWinningRank;
        GiveRewardPopup.ShowGranted(
            rewards, OnRewardGiven, title: isWinner ? default : Texts.Get("HatRush_BetterLuck"), chestTier: RankPrize.ChestOf(rank), isClaimed: true);
        HatRushEventListener.ReportReward(rank, rewards, isWinner);
    }

    void OnRewardGiven()
    {
        isShowingReward = false;
        EventTypesHatRush.HatRushRewardGained.Raise();
        FinishClosedRace();
    }

    void CloseWithoutReward(int rank)
    {
        CloseRace(RunId, rank, isPaid: false);
        Log.Info("HatRushRaceCompleteController: Player could not gain any reward.");
        EventTypesHatRush.HatRushRewardNotGained.Raise();

        // Before the finish, which deletes the rank and the hats that the report holds.
        HatRushEventListener.ReportLost();
        FinishClosedRace();
    }
}

public enum HatRushState { None, Inactive, Active, Completed, WaitingForReward }
