using Quenmarsh.Vellacor.Endless;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>
/// Opens one race's popups in the home pipeline, and leads from one to the next: offer, race, result, reward, next offer. The pipeline's
/// turn lasts until none of them is open.
/// </summary>
public sealed class RaceFlowController
{
    readonly RaceUIManagerBase ui;
    readonly HomeTurn startTurn;
    readonly HomeTurn mainTurn;
    readonly HomeTurn offerTurn;
    readonly HomeTurn resultTurn;
    readonly HomeTurn miniBarTurn;

    /// <summary>The reward popup is open, between two popups of the race.</summary>
    bool isShowingReward;

    public RaceFlowController(Scene scene, RaceUIManagerBase ui)
    {
        this.ui = ui;
        var (start, main) = ($"Show{ui.Key}StartPopup", $"Show{ui.Key}MainPopup");
        startTurn = Install(start, OfferPriorities.ButtonClickPriority, () => ui.IsInCooldown || Manager.IsStartable, isStart: true);
        mainTurn = Install(main, OfferPriorities.ButtonClickPriority, static () => true, isStart: false);
        offerTurn = Install(start, OfferPriorities.RaceOfferPriority, CanOffer, isStart: true, RacePopupOpenSource.AutoOffer);
        resultTurn = Install(main, OfferPriorities.RaceCompleteOnStartPriority, HasResult, isStart: false, RacePopupOpenSource.AutoOffer);
        offerTurn.RequestsOnArrival = resultTurn.RequestsOnArrival = true;

        // A run that has begun waits for its next stage or try, for example after the program was closed on a result. Until then no win counts.
        offerTurn.CanWait = () => !ui.IsOngoing;
        offerTurn.Introduces = ui.CalendarKey;

        // The next run, stage or try follows the result. Until then no win counts.
        resultTurn.BringsOffer = () => Manager.IsOffered;
        resultTurn.CanWait = () => !ui.IsPlayerQualified && !Manager.IsOffered;
        miniBarTurn = HomeTurn.Install(
            scene, $"{ui.Key}MiniBarShowOnLevelUp", OfferPriorities.RaceMiniBarShowOnLevelUpPriority, forced: false, CanShowMiniBar,
            () =>
            {
                ShownOnMiniBar[ui.Key] = Progress;
                return ui.RaceButton!.ShowMiniBar();
            });

        HomeTurn Install(string id, int priority, Func<bool> stillWanted, bool isStart, RacePopupOpenSource? source = null) =>
            HomeTurn.Install(scene, id, priority, forced: true, stillWanted, () =>
            {
                if (source is { } reason)
                    ui.Manager.PopupOpenSource = reason;

                return HomeTurn.Pages(isStart ? ui.StartPopup : ui.MainPopup, () => ui.IsPopupOpen, () => isShowingReward);
            });
    }

    /// <summary>A level restart reloads the scene, so it is kept outside.</summary>
    static Dictionary<string, (int Level, int Run)> ShownOnMiniBar => Runtime.Current.Part<MiniBarMemory>().Shown;

    RaceManagerBase Manager => ui.Manager;

    (int Level, int Run) Progress => (GetSetPlayerDataValues.GetCheckPointRealStage(), Manager.RacePlayCount);

    /// <summary>Opens what fits the race's state.</summary>
    public void HandleHomeButtonClicked()
    {
        if (Manager.Engine is not { IsInitialized: true } engine)
            return;

        Manager.PopupOpenSource = RacePopupOpenSource.ManualMenuClick;
        (engine.CurrentState is RaceEngineState.Active or RaceEngineState.PendingClaim ? mainTurn : startTurn).RequestForThisVisit();
    }

    /// <summary>Shows a result that came while the player was at home.</summary>
    public void CheckInitialPendingClaim()
    {
        if (HasResult())
            resultTurn.RequestForThisVisit();
    }

    /// <summary>Offers the race now, if it may.</summary>
    public void TryQueueAutoOffer() => offerTurn.RequestForThisVisit();

    /// <summary>After a won level: the small track shows how far everybody is.</summary>
    public void ShowProgress() => miniBarTurn.Request();

    public void HandleStartPopupAccepted()
    {
        Report("StartPopup accepted -> Opening MainPopup", Color.Green);
        Manager.ResetOfferCooldown();
        if (HomeTurn.IsOnWayToLevel)
            ui.StartPopup.ChangeActivation(false);
        else
            GoOn(ui.StartPopup, ui.MainPopup);
    }

    /// <summary>A lost stage is settled even if its result is just closed.</summary>
    public void HandleMainPopupDismissed()
    {
        if (Manager.Engine is { CurrentState: RaceEngineState.PendingClaim } && !ui.IsPlayerQualified)
            Manager.HandleFailureRestart(Manager.FailureBehaviorType);
    }

    /// <summary>The button of the result: claims, goes on or tries again.</summary>
    public void HandleEndPopupClaimOrContinue()
    {
        if (Manager.Engine is not { } engine)
            return;

        var (hasReward, advances) = (ui.HasReward, engine.HasCompletedStageAdvancement);
        var goesOn = advances || Manager.FailureBehaviorType != RaceFailureBehavior.EndEvent;
        Report($"HandleEndPopupClaimOrContinue: hasReward={hasReward}, advances={advances}", hasReward ? Color.Green : Color.Yellow);
        if (engine.CurrentState != RaceEngineState.PendingClaim)
        {
            ui.MainPopup.ChangeActivation(false);
        }
        else if (hasReward)
        {
            Claim(goesOn, isLastStage: engine.CurrentStageIndex >= engine.TotalStages - 1);
        }
        else
        {
            Manager.RewardCanBeClaimable = false;
            if (advances)
                engine.ClaimStageReward();
            else
                Manager.HandleFailureRestart(Manager.FailureBehaviorType);

            Continue(goesOn);
        }
    }

    void Claim(bool goesOn, bool isLastStage)
    {
        var rank = Math.Max(1, ui.PlayerRank > 0 ? ui.PlayerRank : Manager.LastOrder);
        Manager.LastOrder = rank;
        isShowingReward = true;
        Manager.Economy.ProcessClaim(
            rank,
            onCompleted: () =>
            {
                isShowingReward = false;
                var isRepeated = Manager.GetRaceCooldownSeconds() <= 0 && Manager.Engine?.ActiveConfig?.eventLoopBehavior != LoopBehavior.EndEvent;
                Continue(goesOn && (!isLastStage || isRepeated));
            },
            onFailed: () =>
            {
                isShowingReward = false;
                Continue(toOffer: false);
            });

        // The rewards fly to the counters of the home page.
        if (isShowingReward)
            ui.MainPopup.ChangeActivation(false);
    }

    /// <summary>Closes the result and shows the next offer, if there is one. It doesn't wait: until the player accepts it, no win counts.</summary>
    void Continue(bool toOffer)
    {
        if (toOffer && Manager.IsStartable)
            GoOn(ui.MainPopup, ui.StartPopup);
        else
            ui.MainPopup.ChangeActivation(false);
    }

    /// <summary>The next popup opens first, so that the home page doesn't show in between.</summary>
    void GoOn(QueuedPanel from, QueuedPanel next)
    {
        Manager.PopupOpenSource = RacePopupOpenSource.FlowContinuation;
        UIShowController.Instance?.AddOffer(next, next.Priority, showNow: true, GameStates.MAIN_MENU);
        from.ChangeActivation(false);
    }

    bool HasResult() => Manager.Engine is { CurrentState: RaceEngineState.PendingClaim } && !RaceClaimGuard.IsAnyRaceClaimInProgress && !ui.IsPopupOpen;

    bool CanOffer()
    {
        if (!EventOffers.IsOn(ui.CalendarKey) || Manager.Engine is not { IsInitialized: true } engine || !(Manager.IsOffered || ui.IsOngoing)
            || ui.IsBelowFirstLevel)
            return false;

        // All other states change by the engine's tick. The home page asks up to once a second, and each check writes to the disk.
        if (engine.CurrentState == RaceEngineState.Idle)
            engine.CheckEventStatus();

        return Manager.IsStartable && engine.GetRemainingCooldown() == TimeSpan.Zero && !Manager.IsOfferCooldownActive() && !ui.IsPopupOpen;
    }

    bool CanShowMiniBar() => ui.RaceActive && ui.RaceButton is { Object.IsActive: true } && ShownOnMiniBar.GetValueOrDefault(ui.Key) != Progress;

    void Report(string message, Color color) => CustomLogger.Log($"[RaceFlow] {ui.Key}: {message}", color);

    sealed class MiniBarMemory
    {
        public Dictionary<string, (int Level, int Run)> Shown { get; } = [];
    }
}
