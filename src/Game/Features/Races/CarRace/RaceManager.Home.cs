using GiftBox.Common;
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Races.LegacyRace.Integration;
using Races.RaceCommon.Scripts.Core;

namespace Races.LegacyRace.Runtime;

/// <summary>The race's turns on the home page.</summary>
partial class RaceManager
{
    HomeTurn standingsTurn = null!;
    HomeTurn miniBarTurn = null!;

    /// <summary>The level and the race that the small track has shown.</summary>
    (int Level, int Race) shownProgress;

    (int Level, int Race) Progress => (Stage, LevelIndex);

    public static RaceManager Install(Scene scene)
    {
        var race = scene.Add<RaceManager>();
        race.claims = new(LiveOpsCollectionPackQueue.Install(scene, LegacyRaceClaimPersistence.Owner, RaceEconomy.PackSource));
        race.offerTurn = HomeTurn.Install(
            scene, "ShowNewRaceStartPopup", OfferPriorities.RaceOfferPriority, forced: true,
            () => race.IsOfferByClicking ? !race.RaceActive : race.CanOffer(), race.ShowOffer);
        race.offerTurn.CanWait = static () => true;
        race.offerTurn.Introduces = LiveOpKey.LegacyRace;
        race.standingsTurn = HomeTurn.Install(
            scene, "ShowNewRaceMainPopup", OfferPriorities.RaceStartPopupPriority, forced: true, static () => true, ShowStandings);
        race.resultTurn = HomeTurn.Install(
            scene, "NewRaceReward", OfferPriorities.RaceCompletePriority, forced: true,
            () => race is { RewardCanBeClaimable: true, lateResultTurn.IsQueued: false }, ShowStandings);
        race.lateResultTurn = HomeTurn.Install(
            scene, "NewRaceRewardOnStart", OfferPriorities.RaceCompleteOnStartPriority, forced: true,
            () => race is { RewardCanBeClaimable: true, resultTurn.IsQueued: false }, ShowStandings);

        // A result that the player hasn't claimed comes back on every visit home. Until it has shown, the next race can't begin.
        race.lateResultTurn.RequestsOnArrival = true;
        race.resultTurn.CanWait = race.lateResultTurn.CanWait =
            () => race.GetDisplayedRewards(race.LastOrder).Count == 0 && (race.IsInCooldown() || !IsAvailable);
        race.miniBarTurn = HomeTurn.Install(
            scene, "RaceMiniBarShowOnLevelUp", OfferPriorities.RaceMiniBarShowOnLevelUpPriority, forced: false,
            () => race.RaceActive && race.shownProgress != race.Progress && CarRaceButton.Instance is { Object.IsActive: true }, race.ShowMiniBar);
        return race;
    }

    /// <summary>Shows or hides the home button, for example after a challenge level.</summary>
    public void InitializeRaceButton()
    {
        if (LegacyRaceActivation.IsUnlocked)
            Preferences.SetInt("RaceButtonShow", 1);

        CarRaceButton.Instance?.Refresh();
    }

    /// <summary>Called for a tap on the home button.</summary>
    public void OpenFromButton()
    {
        if (RaceActive || RewardCanBeClaimable)
        {
            standingsTurn.RequestForThisVisit();
            return;
        }

        IsOfferByClicking = true;
        offerTurn.RequestForThisVisit(isTapped: true);
    }

    static IEnumerator<Wait> ShowStandings() => HomeTurn.Pages(NewRaceMainPopup.Instance, static () => GiveRewardPopup.IsShowing);

    IEnumerator<Wait> ShowOffer()
    {
        if (!IsOfferByClicking)
        {
            DailyOfferedCount++;
            lastOfferTicks = Time.LocalNow.Ticks;
        }

        return HomeTurn.Pages(NewRaceStartPopup.Instance, HomeTurn.IsOpen<NewRaceMainPopup>);
    }

    /// <summary>The next popup may open while the bar still moves.</summary>
    IEnumerator<Wait> ShowMiniBar()
    {
        shownProgress = Progress;
        CarRaceButton.Instance!.ShowMiniBar();
        yield break;
    }
}
