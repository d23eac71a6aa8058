/*
 * Drives a race's button on the home page from the state of the race engine. Install creates the
 * button and hands it the race's screens, on which nearly everything else here depends. While the
 * button is active, engine events redraw it through ShowState or move the small track. Refresh
 * also moves the bots and, once the engine is ready, asks the flow controller a single time for a
 * waiting result or an offer. Taps go to the same flow controller, which picks the popup.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Timer;
using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The home button of a race: locked, on offer, running with the player's rank, or with a result.</summary>
public sealed class HomePageRaceUIController : RaceHomeButton
{
    const int ColumnOrder = 3;

    /// <summary>Set by <see cref="Install"/>.</summary>
    RaceUIManagerBase? screens;

    /// <summary>The race was ready once the game had started, and could show its result or its offer.</summary>
    bool isChecked;

    public override bool IsFeatureOpened => !UI.IsBelowFirstLevel;

    /// <summary>
    /// Falls back to the default kind while Install hasn't set the screens yet, where UI would give
    /// null.
    /// </summary>
    protected override RaceKind Race => screens?.Race ?? default;

    RaceUIManagerBase UI => screens!;

    RaceManagerBase Manager => UI.Manager;

    public static void Install(RaceUIManagerBase ui) =>
        HomePage.AddButton<HomePageRaceUIController>(HomePlace.Left, ColumnOrder, button => button.screens = ui);

    /// <summary>Slides the small track out and back.</summary>
    public IEnumerator<Wait> ShowMiniBar()
    {
        // The callback sets the flag when the track has finished, and the wait polls it, which
        // keeps the caller's turn open until then.
        var isDone = false;
        ShowMiniBar(UI.GetPlayersData, () => isDone = true);
        yield return Wait.Until(() => isDone);
    }

    public override void Refresh()
    {
        // The bots move first, so that the rank and score drawn next are current.
        Manager.ForceSimulatorTick();
        ShowState();
        // An engine that isn't ready leaves isChecked false, so a later refresh tries again.
        if (isChecked || Manager.Engine is not { IsInitialized: true })
            return;

        isChecked = true;
        // The result is requested before the offer. Both requests are checked again by the flow's
        // own conditions.
        UI.Flow.CheckInitialPendingClaim();
        UI.Flow.TryQueueAutoOffer();
    }

    protected override void OnTapped()
    {
        // A claim in progress for any race blocks the tap, so no popup opens in the middle of it.
        if (Manager.IsRaceActive() && !RaceClaimGuard.IsAnyRaceClaimInProgress)
            UI.Flow.HandleHomeButtonClicked();
    }

    protected override void WhenActive()
    {
        // The flow controller reaches the small track through this reference, so it is set as soon
        // as the button is active.
        UI.RaceButton = this;
        base.WhenActive();
        Manager.OnRaceButtonInitialize += ShowState;
        Manager.OnStateChanged += OnEngineStateChanged;
        Manager.OnBotSimulationTicked += RefreshMiniBar;
    }

    protected override void WhenInactive()
    {
        // Mirrors the subscriptions of WhenActive. One left behind would call an inactive button,
        // and run twice after the next activation.
        Manager.OnRaceButtonInitialize -= ShowState;
        Manager.OnStateChanged -= OnEngineStateChanged;
        Manager.OnBotSimulationTicked -= RefreshMiniBar;
    }

    /// <summary>Moves no bots: a stage that is just starting has no time yet.</summary>
    void ShowState()
    {
        // A run that has begun keeps its button even when the race is no longer offered.
        if (Manager.Engine is not { IsInitialized: true } engine || !(Manager.IsOffered || UI.IsOngoing))
        {
            ShowHidden();
            return;
        }

        var isRunning = engine.CurrentState == RaceEngineState.Active && !UI.IsBelowFirstLevel;
        ShowFace(engine);
        // Null stands for no score, which differs from a score of 0 in a race that has just begun.
        ShowHero(isRunning || engine.CurrentState == RaceEngineState.PendingClaim ? (int)(engine.GetPlayer()?.score ?? 0) : null);
        ShowRank(isRunning ? engine.GetPlayer()?.rank ?? 0 : 0);
        // The order is compared only while the race runs, since the condition stops at the first
        // false.
        if (isRunning && UI.IsOrderChanged())
            PulseAnimation();

        // Reads the face that ShowFace has just chosen, so it has to come after it.
        Button.Alert.Text = Face is HomeFace.Ready or HomeFace.Finished ? "!" : "";
    }

    void OnEngineStateChanged(RaceEngineState previous, RaceEngineState current)
    {
        // The button is redrawn first, then a result that has just come in is requested.
        ShowState();
        if (current == RaceEngineState.PendingClaim)
            UI.Flow.CheckInitialPendingClaim();
    }

    void RefreshMiniBar()
    {
        // Does nothing unless the small track is out, so ticks cost little otherwise.
        if (MiniBar is { IsOpen: true })
            MiniBar.Refresh(UI.GetPlayersData());
    }

    void ShowFace(RaceEngine engine)
    {
        // The first match wins, so the level lock hides every engine state. A cooldown with time
        // left shows that time like a running race; at zero it falls through to the start face.
        if (UI.IsBelowFirstLevel)
            ShowLocked(Manager.GetRaceFirstStartTarget(), "Race_UnlockAtLevelFormat");
        else if (engine.CurrentState == RaceEngineState.Active)
            ShowRunning(TimeDisplayHelper.GetFormattedTime(engine.GetStageRemainingTime()));
        else if (engine.CurrentState == RaceEngineState.PendingClaim)
            ShowFinished(Texts.Get(UI.HasReward ? "Race_Claim" : "Race_Finished"));
        else if (engine.CurrentState == RaceEngineState.Cooldown && engine.GetRemainingCooldown() is var wait && wait > TimeSpan.Zero)
            ShowRunning(TimeDisplayHelper.GetFormattedTime(wait));
        else
            ShowReady(Texts.Get("Race_Start"));
    }
}
