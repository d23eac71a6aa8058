/*
 * Ties the missions to the home page through turns, which wait until the page is free for them.
 * Install creates the manager and its turns: one for the tutorial, and for each variant one for
 * its button and one for leftover rewards. The conditions given to the turns are read later from
 * the manager's state, so a turn counts only while its event is in the right state. RefreshHome
 * updates the buttons and asks for the tutorial, and a forced offer ends in the same request as a
 * tap on the button.
 */
using LiveOpCalendar;
using MissionCenter.Controllers;
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The missions' turns on the home page.</summary>
partial class MissionsManager
{
    const int Priority = OfferPriorities.MissionCenterOfferPriority;

    /// <summary>
    /// Filled by InstallTurns for both variants during Install; OpenPage relies on an entry for the
    /// current one.
    /// </summary>
    readonly Dictionary<MissionVariant, HomeTurn> buttonTurns = [];
    HomeTurn tutorialTurn = null!;

    /// <summary>A mission was finished since the home button last showed it.</summary>
    bool hasNewToken;

    /// <summary>
    /// Null while no button shows a running event, so callers have to check.
    /// </summary>
    static HomePageMissionButton? Button => Scenes.All<HomePageMissionButton>().Find(static button => button.Face == HomeFace.Running);

    public static MissionsManager Install(Scene scene)
    {
        var missions = scene.Add<MissionsManager>();
        missions.tutorialTurn = HomeTurn.Install(scene, "MissionsTutorial", Priority, forced: false, () => missions.IsTutorialDue, missions.Teach);
        missions.tutorialTurn.RequestsOnArrival = true;
        missions.tutorialTurn.CanWait = static () => true;
        missions.tutorialTurn.Introduces = LiveOpKey.MissionCenter;
        missions.InstallTurns(scene, MissionVariant.Center);
        missions.InstallTurns(scene, MissionVariant.Pursuit);
        return missions;
    }

    /// <summary>Opens the event's page, for a tap on its button.</summary>
    public void OpenPage() => buttonTurns[Missions.CurrentVariant].RequestForThisVisit();

    /// <summary>Starts an event now, whatever the calendar says, and opens its page.</summary>
    public void ForceOfferMissionsFromDevelopmentSettings(MissionVariant variant)
    {
        var data = Save.SavedData;
        // An event counts as joined until its auto-claim is finalized. A player with an unfinished
        // Center can thus be offered the Center again but not the Pursuit.
        var isJoined = Save.HasEverJoined && !data.isAutoClaimFinalized;
        if (!MissionSetDatabase.SetupOf(variant).IsActive)
            Skip("Requested mission variant is inactive.");
        else if (isClaimingLeftovers || State == MissionsState.Ending)
            Skip("Mission auto-claim or expiry flow is active.");
        else if (isJoined && data.eventVersion != variant)
            Skip("Another mission event still has active or pending save state.");
        else if (isJoined && data.lifecycleState == MissionEventLifecycleState.Completed)
            Skip("Requested mission variant is already completed.");
        else
            Force(MissionSetDatabase.Of(variant)!, isJoined);
    }

    static void Skip(string reason) => DeveloperLog.Skipped($"Mission Center force offer skipped. {reason}");

    void Force(MissionSetDatabase database, bool isJoined)
    {
        // A running event is left as it is and only its page opens. An event already joined but
        // not running is started again without counting as the first time.
        if (State != MissionsState.Started)
            StartMissionCenter(database, CloudEventClock.Now, MissionSetDatabaseHolder.GetWeeklyDuration(database), isFirstTime: !isJoined);

        // Starting can fail, so the state is read again before anything is marked as offered or a
        // page is requested.
        if (State != MissionsState.Started)
        {
            Skip("Mission runtime did not start.");
            return;
        }

        isAwake = true;
        LiveOpsStagedUnlockGate.MarkMissionsOffered();
        OpenPage();
        CustomLogger.Log("Mission Center force offer queued from development settings.", CustomLogger.Color.Green);
    }

    bool IsTutorialDue => State == MissionsState.Started && !isClaimingLeftovers && !MissionTutorial.IsCompleted && EventOffers.IsOn(LiveOpKey.MissionCenter);

    void InstallTurns(Scene scene, MissionVariant variant)
    {
        // The turn is fixed to its variant, so the condition compares it with the current one;
        // otherwise both buttons' turns would be due during either event.
        buttonTurns[variant] = HomeTurn.Install(
            scene, $"Mission{variant}Button", OfferPriorities.ButtonClickPriority, forced: false,
            () => State == MissionsState.Started && Missions.CurrentVariant == variant, () => HomeTurn.Popup(MissionsBasePopup.Of(variant)));
        // Looks at the saved version rather than the handler's current variant, and is due only
        // while leftovers are being claimed.
        leftoverTurns[variant] = HomeTurn.Install(
            scene, $"Mission{variant}AutoClaim", OfferPriorities.LiveOpsCompletePriority, forced: true,
            () => isClaimingLeftovers && Save.SavedData.eventVersion == variant, () => ShowLeftovers(MissionsBasePopup.Of(variant)));

        // If something can't be paid now, the page closes and comes again.
        leftoverTurns[variant].RequestsOnArrival = true;
    }

    /// <summary>Points at the home button. The page that it opens explains the rest.</summary>
    IEnumerator<Wait> Teach()
    {
        LiveOpsStagedUnlockGate.MarkMissionsOffered();
        if (Button is { } button)
        {
            // Read before the wait, because a tap on the button changes it.
            var isOnWayToLevel = HomeTurn.IsOnWayToLevel;
            var pointer = TheCreated<MissionButtonPointer>() ?? The<MissionButtonPointer>()!;
            pointer.PointAt(button);
            // Ends when the pointer is done, but also when the player leaves the page or the event
            // stops, so that the turn can't hang.
            yield return Wait.Until(() => pointer.IsDone || !HomeTurn.IsOnMainPage || State != MissionsState.Started);

            pointer.Hide();

            // A tap on a home button leaves that way, but this one was asked for.
            if (isOnWayToLevel)
                MainPageEventPipelineManager.Instance?.ShowForcedNow();
        }

        // The wait may have ended because the page was left or the event stopped, so both are
        // checked again. Without a button to point at, the page opens straight away.
        if (HomeTurn.IsOnMainPage && State == MissionsState.Started)
            yield return StartSequence(HomeTurn.Popup(MissionsBasePopup.Of(Missions.CurrentVariant)));
    }

    void RefreshHome()
    {
        // The buttons are refreshed even away from home; the tutorial and the token need the
        // player to be there.
        foreach (var button in Scenes.All<HomePageMissionButton>())
            button.Refresh();

        if (!GameStateManager.IsAtHome)
            return;

        if (IsTutorialDue)
            tutorialTurn.RequestForThisVisit();

        // The flag is cleared only once a running button can show the token. Until then it stays
        // set for a later refresh.
        if (hasNewToken && Button is { } home)
        {
            hasNewToken = false;
            home.PopInToken();
        }
    }
}
