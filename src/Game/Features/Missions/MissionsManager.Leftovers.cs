using MissionCenter.Controllers;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Rewards that an event leaves behind: they are claimed in front of the player before the next event starts.</summary>
partial class MissionsManager
{
    const float ClaimDelaySeconds = 0.42f;
    const float ClaimIntervalSeconds = 0.2f;
    const float LandingSeconds = 1.42f;
    const float NextStageSeconds = 1;

    readonly Dictionary<MissionVariant, HomeTurn> leftoverTurns = [];

    /// <summary>From the decision until the page has closed. Meanwhile no mission counts and no event starts.</summary>
    bool isClaimingLeftovers;

    /// <summary>The event is over, but its last report hasn't been sent.</summary>
    bool owesEndReport;

    Sequence? claiming;

    /// <summary>The rewards are claimed by themselves, one after another.</summary>
    public bool IsMissionAutoClaimRuntimeActive => claiming is { IsRunning: true };

    /// <summary>The joined event has run out, and its page has yet to show or pay what is left.</summary>
    public bool IsTimeOver => isClaimingLeftovers;

    static MissionSetDatabase? SavedDatabase => MissionSetDatabase.Of(Save.SavedData.eventVersion);

    /// <summary>The event's page has closed.</summary>
    public void OnPageClosed()
    {
        if (!isClaimingLeftovers)
        {
            RefreshHome();
            return;
        }

        claiming?.Stop();
        if (!HasLeftovers())
            FinishEvent();

        Missions.ClearMissionCenter();
        (State, isClaimingLeftovers) = (MissionsState.None, false);
        if (SaveLoadController.IsGameDataReady)
            CheckStatus();
    }

    static bool HasLeftovers()
    {
        if (Missions.AnyClaimableChest)
            return true;

        // In the Center, a stage with an open mission has no chest, so its keys are worth nothing.
        return Missions.CurrentVariant == MissionVariant.Center
            ? Missions.IsStageReadyForCenterAutoClaim(Missions.FirstUnclaimedStage) && Missions.AnyClaimableMission
            : Missions.AnyClaimableMission;
    }

    /// <summary>Returns true if the state has to wait for the player.</summary>
    bool TryHandleEndingState()
    {
        if (State != MissionsState.Ending)
            return false;

        if (TryClaimLeftovers())
            return true;

        if (MissionsBasePopup.IsAnyOpen)
            return isClaimingLeftovers = true;

        FinishEvent();
        Missions.ClearMissionCenter();
        State = MissionsState.None;
        return false;
    }

    /// <summary>Returns true if the joined event has left something, which is now claimed, or kept until it can be.</summary>
    bool TryClaimLeftovers()
    {
        if (!Save.HasEverJoined || Save.SavedData.isAutoClaimFinalized || SavedDatabase is not { } database)
            return false;

        if (Missions.CurrentVariant != database.Variant)
            Missions.CreateMissionCenter(database, completeMissingMissions: false);

        if (!Missions.IsRuntimeReady)
        {
            CustomLogger.Log("Mission auto-claim deferred: no valid configuration; pending rewards are retained.", CustomLogger.Color.Yellow);
            return Save.HasUnclaimedRewards;
        }

        if (!HasLeftovers())
        {
            if (State != MissionsState.Ending)
            {
                owesEndReport |= Save.SavedData.lifecycleState != MissionEventLifecycleState.Completed;
                FinishEvent();
                Missions.ClearMissionCenter();
            }

            return false;
        }

        (isClaimingLeftovers, owesEndReport) = (true, true);
        MissionNotificationManager.Instance?.Clear();
        if (MissionsBasePopup.Of(database.Variant) is { Object.IsActive: true } page)
            claiming = StartSequence(ClaimLeftovers(page));
        else
            leftoverTurns[database.Variant].Request();

        return true;
    }

    IEnumerator<Wait> ShowLeftovers(MissionsBasePopup page)
    {
        var popup = StartSequence(HomeTurn.Popup(page));
        yield return Wait.Until(() => page.Object.IsActive || !popup.IsRunning);

        if (page.Object.IsActive)
            yield return claiming = StartSequence(ClaimLeftovers(page));

        // A player who has asked for the next level has nothing left to do here.
        if (page.Object.IsActive && HomeTurn.IsOnWayToLevel && !HasLeftovers())
            page.OnClickCloseButton();

        yield return popup;
    }

    /// <summary>If a chest can't be opened now, the rest waits until the page has closed.</summary>
    IEnumerator<Wait> ClaimLeftovers(MissionsBasePopup page)
    {
        page.IsBlocked = true;
        try
        {
            yield return Wait.NextFrame;

            // The player may have opened a chest just before the time ran out.
            yield return Wait.Until(() => !page.IsBusy);

            for (var stage = 0; stage < Missions.TotalStage; stage++)
            {
                if (Missions.CurrentVariant == MissionVariant.Center && !Missions.IsStageReadyForCenterAutoClaim(stage))
                    break;

                var cards = Missions.GetAllClaimableCards(stage);
                if (cards.Count > 0)
                {
                    page.OpenStage(stage);
                    yield return ClaimDelaySeconds;

                    foreach (var card in cards)
                    {
                        page.Claim(card);
                        yield return ClaimIntervalSeconds;
                    }

                    yield return LandingSeconds;
                }

                if (Missions.CurrentVariant != MissionVariant.Center || Missions.Chests[stage].ClaimStatus != StageChestClaimStatus.Claimable)
                    continue;

                if (!page.TryOpenChest(Missions.Chests[stage]))
                    yield break;

                yield return Wait.Until(() => !page.IsBusy);
                yield return NextStageSeconds;
            }

            yield return Wait.Until(() => !page.IsBusy);

            foreach (var chest in Missions.Chests.Where(static chest => chest.ClaimStatus == StageChestClaimStatus.Claimable).ToList())
            {
                if (!page.TryOpenChest(chest))
                    yield break;

                yield return Wait.Until(() => !page.IsBusy);
            }

            if (MainPageEventPipelineManager.Instance is { CanPutOffPacks: true })
                yield break;

            var hasClosedPacks = false;
            OpenPacks(claim: null, () => hasClosedPacks = true);
            yield return Wait.Until(() => hasClosedPacks);
        }
        finally
        {
            page.IsBlocked = false;
        }
    }

    /// <summary>Nothing is left of the joined event.</summary>
    void FinishEvent()
    {
        if (owesEndReport)
            SendEndReport(isComplete: State != MissionsState.Ending && Save.SavedData.isCompletedThisWeek);

        Save.FinalizeAutoClaimedEvent();
    }

    void SendEndReport(bool isComplete)
    {
        owesEndReport = false;
        MissionsEventController.SendMissionEvent(MissionsEventController.EventStatus.End, Save.SavedData.eventVersion, new()
        {
            StageCompleteCount = Missions.GetCompletedStagesCount(),
            MissionCompleteCount = Missions.MissionCompletedCount(),
            Details = Missions.GetMissionStatus(),
            IsComplete = isComplete,
        });
    }
}
