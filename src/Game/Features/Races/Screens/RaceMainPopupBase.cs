/*
 * Runs the main page of a race, either as a live track or as a result. WhenActive subscribes to
 * the race manager, and OnOpened then chooses between the two views by whether the race is active.
 * Ticks and progress move the vehicles through UpdateRacers, until an engine state change leads to
 * ShowOutcome. The continue button and the closing of the page go to the flow controller, which
 * claims, settles or goes on. The places last seen are kept outside the scene, by race.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Timer;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The main page of a running race, which it follows live, and its result.</summary>
public abstract class RaceMainPopupBase : RacePage
{
    const float CatchUpDelaySeconds = 0.5f;

    static readonly TimeSpan urgentBelow = TimeSpan.FromMinutes(5);

    /// <summary>
    /// Set by the continue button and cleared at the next activation, so one opening passes on one
    /// claim at most.
    /// </summary>
    bool isClaimingReward;
    /// <summary>
    /// The pending move from the last seen places to the current ones. While it is alive, live
    /// updates are held back.
    /// </summary>
    Tween? catchUp;

    protected abstract RaceUIManagerBase UI { get; }

    protected RaceManagerBase Manager => UI.Manager;

    /// <summary>The stage that runs or has a result, from 1 on.</summary>
    protected int StageNumber => (Manager.Engine?.CurrentStageIndex ?? 0) + 1;

    protected bool HasAdvanced => Manager.Engine is { HasCompletedStageAdvancement: true };

    /// <summary>The result also shows the racers behind the first three.</summary>
    protected virtual bool ListsEverybody => false;

    /// <summary>A lost result just closes, and no offer follows.</summary>
    public override bool BackPressed()
    {
        // Only a lost result takes the path below; a running race and a won result keep the base
        // behaviour.
        if (!ShowsResult || UI.IsPlayerQualified)
            return base.BackPressed();

        OnClickCloseButton();
        return true;
    }

    /// <summary>One sentence about the result.</summary>
    protected abstract Phrase GetResultText(int rank, bool hasReward);

    /// <summary>Shows what the stage is about, above the track.</summary>
    protected virtual void RefreshStageBanner() { }

    protected override void BuildLook()
    {
        base.BuildLook();
        // A function rather than a fixed list, so the rewards are looked up when the track asks
        // for them.
        Track.RewardsOf = rank => UI.GetRewards(rank);
    }

    protected sealed override void WhenActive()
    {
        Manager.SetActivelyObserved(true);
        // Brings the bots up to date before the handlers are attached, so events from this tick
        // don't reach a page that hasn't opened yet.
        Manager.ForceSimulatorTick();
        Manager.OnBotSimulationTicked += UpdateRacers;
        Manager.OnProgressUpdated += OnProgressUpdated;
        Manager.OnStateChanged += OnEngineStateChanged;
        Manager.OnTimerTick += ShowTimeLeft;
        isClaimingReward = false;
        base.WhenActive();
    }

    protected sealed override void WhenInactive()
    {
        // Undoes WhenActive step by step. The delayed move is stopped too, or it could still
        // update the track of a closed page.
        Manager.SetActivelyObserved(false);
        Manager.OnBotSimulationTicked -= UpdateRacers;
        Manager.OnProgressUpdated -= OnProgressUpdated;
        Manager.OnStateChanged -= OnEngineStateChanged;
        Manager.OnTimerTick -= ShowTimeLeft;
        catchUp?.Kill();
        base.WhenInactive();
    }

    protected sealed override void OnOpened()
    {
        base.OnOpened();
        // The race may have ended before the page opened, for example when the home page brings up
        // a waiting result.
        if (!UI.RaceActive)
        {
            ShowOutcome();
            return;
        }

        RefreshStageBanner();
        ShowRace(UI.GetRaceTitle(), UI.GetGain());
        // The hint shows until the player has tapped the info button once, which OnInfoTapped
        // records.
        ShowHint(!Manager.InfoButtonTutorialShowed);
        ShowTimeLeft(Manager.Engine!.GetStageRemainingTime());
        ShowFromLastPlaces();
    }

    /// <summary>
    /// Settles a lost stage however the page is left; for other states the flow controller does
    /// nothing here.
    /// </summary>
    protected sealed override void BeforeNextPanel() => UI.Flow.HandleMainPopupDismissed();

    protected sealed override void OnInfoTapped()
    {
        Manager.InfoButtonTutorialShowed = true;
        base.OnInfoTapped();
        UI.ShowRules();
    }

    protected sealed override void OnContinued()
    {
        // The own flag stops a second tap, the guard a claim that runs for any race.
        if (isClaimingReward || RaceClaimGuard.IsAnyRaceClaimInProgress)
            return;

        isClaimingReward = true;
        StopContinuing();
        UI.Flow.HandleEndPopupClaimOrContinue();
    }

    /// <summary>The vehicles start where the player last saw them, and move on to where they are now.</summary>
    void ShowFromLastPlaces()
    {
        var racers = UI.GetPlayersData();
        // Run and stage together form the key: run id abc in its second stage gives abc/2, so
        // places from an earlier stage or run don't match.
        var run = $"{Manager.Engine!.SaveData!.runId}/{StageNumber}";
        var seen = Runtime.Current.Part<LastSeen>().Races;
        var before = seen.GetValueOrDefault(UI.Key);
        var goal = (int)Manager.GetCurrentStageTargetGoal();
        // For a race not seen before, the entry is a default with null members. The run is
        // compared first, so the null list isn't touched. A different number of racers also rules
        // the old places out.
        if (before.Run == run && before.Racers.Count == racers.Count)
        {
            Track.Show(before.Racers, goal, animate: false);
            catchUp = Tweens.Later(this, CatchUpDelaySeconds, UpdateRacers);
        }
        else
        {
            Track.Show(racers, goal, animate: false);
        }

        // Stored only after the comparison, which needs the old entry.
        seen[UI.Key] = (run, racers);
    }

    void UpdateRacers()
    {
        // Leaves the track alone once the result shows, after the race has ended, and during the
        // delay, when an early tick would cut short the view of the old places.
        if (ShowsResult || !UI.RaceActive || catchUp is { IsAlive: true })
            return;

        var racers = UI.GetPlayersData();
        Track.Show(racers, (int)Manager.GetCurrentStageTargetGoal(), animate: true);
        var seen = Runtime.Current.Part<LastSeen>().Races;
        // Keeps the run key and replaces only the places. The entry must exist already;
        // ShowFromLastPlaces writes it on opening.
        seen[UI.Key] = (seen[UI.Key].Run, racers);
    }

    /// <summary>Stages are short, so only the last minutes are urgent.</summary>
    void ShowTimeLeft(TimeSpan left) =>
        (TimeChip.Text, TimeChip.IsUrgent) = (TimeDisplayHelper.GetFormattedTime(left), left < urgentBelow);

    void OnProgressUpdated(ProgressInfo progress) => UpdateRacers();

    void OnEngineStateChanged(RaceEngineState previous, RaceEngineState current)
    {
        // A claim changes the engine's state itself, so changes during one don't bring up a
        // result, nor do they when one is already shown.
        if (!isClaimingReward && current is RaceEngineState.PendingClaim or RaceEngineState.Cooldown && Object.IsActive && !ShowsResult)
            ShowOutcome();
    }

    void ShowOutcome()
    {
        // Without a rank the player counts as first, since 0 has no ordinal to show.
        var (rank, hasReward) = (Math.Max(1, UI.PlayerRank), UI.HasReward);
        // Winning stage 2 of 3 gives the stage text and 3 as the next stage. After stage 3 of 3
        // the title names the place instead, and the next stage is 0, which means none. The next
        // stage is set after a loss too.
        var isStageWon = HasAdvanced && StageNumber < Manager.TotalStages;
        ShowResult(new RaceResult(
            isStageWon ? Texts.Get("Race_Stage_WonFormat", StageNumber)
                : Texts.Get(hasReward || HasAdvanced ? "Race_PlaceWonFormat" : "Race_PlaceFormat", rank.ToLocalizedOrdinal()),
            GetResultText(rank, hasReward),
            Texts.Get(hasReward ? "Race_Claim" : "Race_Continue"),
            IsFestive: hasReward || HasAdvanced,
            UI.GetPlayersData(),
            UI.ResultRewards) { ListsEverybody = ListsEverybody, NextStage = StageNumber < Manager.TotalStages ? StageNumber + 1 : 0 });
        // Comes after the result is shown, and is skipped if there is no notification manager.
        MissionNotificationManager.Instance?.FireNotifications(MissionType);
    }

    /// <summary>Whose notifications come with the result.</summary>
    protected abstract MissionType MissionType { get; }

    /// <summary>What the player saw last, by race. A level restart reloads the scene.</summary>
    sealed class LastSeen
    {
        public Dictionary<string, (string Run, IReadOnlyList<RaceParticipantUIData> Racers)> Races { get; } = [];
    }
}
