using LavaQuest;
using LiveOpCalendar;
using MissionCenter.Controllers;
using Quenmarsh.AncientAdventure;
using Quenmarsh.RollingOffer;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.HatRush;
using Quenmarsh.Vellacor.Endless.WinStreak;
using Races.LegacyRace.Runtime;
using Races.RaceCommon.Scripts.UI;

namespace Player;

/// <summary>Checks that an event's home button, once the player has seen it, stays until the event is over.</summary>
sealed class ButtonWatch
{
    /// <summary>
    /// Some events are over before their time, and their buttons go then: the player has finished them, or hasn't seen the gold rush's offer
    /// when its last hours begin.
    /// </summary>
    static readonly (LiveOpKey Event, Func<HomeEventButton?> Button, Func<bool> IsFinished)[] events =
    [
        (LiveOpKey.SeasonPass, Find<SeasonPassHomepageButton>, static () => SeasonPassController.Season.CurrentState == SeasonPassState.Disable),
        (LiveOpKey.MissionCenter, Find<HomePageMissionButton>, static () => MissionsManager.Instance is { State: not MissionsState.Started }),
        (LiveOpKey.RollingOffer, Find<RollingOfferButton>, static () => RollingOfferManager.Instance is { IsChainComplete: true }),
        (LiveOpKey.LegacyRace, Find<CarRaceButton>, static () => false),
        (LiveOpKey.SpaceRace, static () => SpaceRaceUIManager.Instance?.RaceButton, static () => false),
        (LiveOpKey.IslandRace, static () => IslandRaceUIManager.Instance?.RaceButton, static () => false),
        (LiveOpKey.BigRace, static () => BigRaceUIManager.Instance?.RaceButton, static () => false),
        (LiveOpKey.HatRush, Find<HomePageHatRushUIController>, static () => !HatRushController.Instance!.IsHatRushSessionActive()),
        (LiveOpKey.WinStreak, Find<WinStreakButtonController>, static () => !WinStreakEndlessAdapter.IsOffered),
        (LiveOpKey.LavaQuest, Find<LavaQuestButtonInMenu>, static () => LavaQuestManagerState.State is LavaQuestStates.Disabled or LavaQuestStates.ShowRewards),
        (LiveOpKey.AncientAdventure, Find<AncientAdventureButtonHomePage>, static () => AncientAdventureSaveManager.Instance!.CurrentData.IsEventCompleted),
        (LiveOpKey.DrillOffer, Find<HomePageDrillOfferUIController>, static () => DrillOfferController.Instance is { IsCycleActive: false } or { PassesInitialPresentationTimeGate: false }),
    ];

    readonly WatchedGame game;

    /// <summary>The start of the run in which each event's button was last seen.</summary>
    readonly Dictionary<LiveOpKey, DateTime> seen = [];

    public ButtonWatch(WatchedGame game)
    {
        this.game = game;
        game.Tapping += _ => Check();
    }

    /// <summary>Call it when the clock was set: other runs may be on now.</summary>
    public void NoteClock() => seen.Clear();

    static HomeEventButton? Find<T>() where T : HomeEventButton =>
        Scenes.All<T>().OrderByDescending(static button => button.Face).FirstOrDefault();

    void Check()
    {
        if (!WatchedGame.IsLoaded || !HomeTurn.IsOnMainPage)
            return;

        foreach (var (liveOp, find, isFinished) in events)
        {
            if (find() is not { } button || Cycle.Current(liveOp)?.Start is not { } run)
                continue;

            // By itself, it follows once a second.
            button.Refresh();
            if (button.Face is not (HomeFace.Hidden or HomeFace.Locked))
                seen[liveOp] = run;
            else if (seen.Remove(liveOp, out var before) && before == run && !isFinished())
                game.Fail($"the home button of {liveOp} is {button.Face} before the event's end");
        }
    }
}
