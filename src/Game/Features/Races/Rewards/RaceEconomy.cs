using GiftBox.Common;
using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Races.RaceEngineModule.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;
using static Quenmarsh.Vellacor.Endless.LiveOpMissionEvents;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Races.RaceCommon.Scripts.Core;

/// <summary>
/// Claims the results of one race. A claim is stored first, then the race moves on, then the reward is paid, and only then shown. One that
/// broke off is finished by <see cref="TryRecover"/>, and shown at home.
/// </summary>
public sealed class RaceEconomy(RaceManagerBase manager)
{
    /// <summary>As the reports of opened packs name all races.</summary>
    public const string PackSource = "Race";

    RewardTransaction? pending;
    bool isPendingRead;
    ClaimRecovery? recovery;
    LiveOpsCollectionPackQueue? packs;

    /// <summary>The stored claim that isn't completely paid yet.</summary>
    public RewardTransaction? Pending
    {
        get
        {
            if (!isPendingRead)
                (pending, isPendingRead) = (ReadPending(), true);

            return pending;
        }
    }

    RaceRepository Repository => manager.Repository;

    RaceEngine? Engine => manager.Engine;

    /// <summary>In the installer.</summary>
    public void Install(Scene scene)
    {
        packs = LiveOpsCollectionPackQueue.Install(scene, manager.RaceId, PackSource);
        recovery = ClaimRecovery.Install(scene, TryRecover);
    }

    /// <summary>Claims the current result. Exactly one of the two callbacks is called, unless another claim is in progress.</summary>
    /// <param name="lastOrder">The player's rank as shown; a stored result has its own.</param>
    /// <param name="onCompleted">After the reward was shown.</param>
    /// <param name="onFailed">Nothing was won, or it will be paid later.</param>
    public void ProcessClaim(int lastOrder, Action? onCompleted, Action? onFailed)
    {
        if (RaceClaimGuard.IsAnyRaceClaimInProgress)
        {
            Report("Ignored a re-entrant reward claim.", Color.Yellow);
            return;
        }

        if (Pending is { } earlier)
        {
            var isThisClaim = MatchesCurrentClaim(earlier);
            if (!TryRecover())
                Report("A previous reward transaction still has undelivered rewards. New claim was deferred.", Color.Yellow);

            if (Pending is not null || isThisClaim)
            {
                (Pending is null ? onCompleted : onFailed)?.Invoke();
                return;
            }
        }

        if (LeaveReviewedResult() || !SaveLoadController.IsGameDataReady || Engine is not { CurrentState: RaceEngineState.PendingClaim })
            (SaveLoadController.IsGameDataReady && Engine is { CurrentState: not RaceEngineState.Active } ? onCompleted : onFailed)?.Invoke();
        else if (TryClaimResult(Engine.PendingStageResult?.rank ?? lastOrder) is { } paid)
            Show(paid, onCompleted);
        else
            onFailed?.Invoke();
    }

    /// <summary>Finishes a claim that broke off. Returns true if none is left; called every second until then.</summary>
    public bool TryRecover()
    {
        // The race may still have to load its run, which the claim moves on.
        if (Engine is null && manager.Object.IsActive)
            return false;

        if (Pending is not { } claim)
        {
            LeaveReviewedResult();
            return true;
        }

        Report($"Resuming unconsumed RewardTransaction: {claim.transactionId} for Stage {claim.stageIndex + 1} Rank {claim.playerRank}", Color.Green);
        try
        {
            // Its values belong to the stage that the claim may have to leave.
            var report = manager.CreateMissionReport(claim.stageIndex + 1, claim.playerRank);
            if (!TryPrepare(claim) || !TryPay(claim))
                return false;

            if (claim is { shouldDispatchClaimedTelemetry: true, isEarningReported: false })
                ReportEarned(claim, report);

            RecoveredRewards.Show(claim.rewards.Where((_, index) => !LegacyRaceRewardReview.Holds(claim, index)).Select(static line => line.ToItem()));
            return true;
        }
        catch (InvalidDataException error)
        {
            // An old claim that contradicts its support record would otherwise block the race for good.
            Report($"The old claim is set aside: {error.Message}", Color.Red);
            Repository.SetAside(RaceRepository.PendingRewardKey);
            pending = null;
            return true;
        }
    }

    /// <summary>Remembers how the run of the pending claim ended, as its reward may be claimed in a later cycle.</summary>
    internal void RecordTerminalResult(RaceFinishInfo info, string cycleId)
    {
        if (Pending is not { } claim || claim.runId != info.RunId)
            return;

        (claim.hasTerminalRaceResult, claim.terminalIsTournamentWon, claim.terminalCycleId) = (true, info.IsTournamentWon, cycleId);
        Store(claim);
    }

    /// <summary>The won run of a cycle whose claim is pending or held back.</summary>
    internal string? FindPendingWin(string cycleId)
    {
        if (Pending is { } claim && IsWinOf(claim, cycleId))
            return claim.runId;

        try
        {
            return EventRewardReview.RaceTransactions(GlobalVariables.GameData, manager.RaceId).Find(held => IsWinOf(held, cycleId))?.runId;
        }
        catch (InvalidDataException error)
        {
            Report($"The held claims can't be read: {error.Message}", Color.Yellow);
            return null;
        }
    }

    static bool IsWinOf(RewardTransaction claim, string cycleId) =>
        claim is { isConsumed: false, hasTerminalRaceResult: true, terminalIsTournamentWon: true, runId: not (null or "") }
        && claim.terminalCycleId == cycleId;

    /// <summary>Whatever goes wrong here, the screens must go on.</summary>
    /// <returns>What was paid; null if nothing was won, or nothing is paid yet.</returns>
    List<ItemReward>? TryClaimResult(int rank)
    {
        try
        {
            return ClaimResult(rank);
        }
        catch (Exception error)
        {
            Log.Error($"The claim of {manager.RaceId} failed", error);
            recovery?.Enabled = true;
            return null;
        }
    }

    List<ItemReward>? ClaimResult(int rank)
    {
        var result = Engine!.PendingStageResult;
        var lines = result?.rewards ?? manager.GetRaceRewards().Find(entry => entry.rank == rank)?.rewards ?? [];
        manager.RewardCanBeClaimable = false;

        // Its values belong to the stage that the claim leaves.
        var report = manager.CreateMissionReport(Engine.CurrentStageIndex + 1, rank);
        if (rank < 1 || lines.Count == 0)
        {
            report.SendMissionFailed(LiveOpTypes.RACE, Math.Max(1, manager.RacePlayCount), mission_attempt: 0, "time_over");
            Engine.ClaimStageReward();
            return null;
        }

        // A stored result keeps its packs until the collection can take them.
        var owed = lines.FindAll(line => result is not null || CollectionPackRewardHelper.ShouldShowReward(line.GetRewardType()));
        if (owed.Count == 0)
        {
            Report($"Rank {rank} has no deliverable rewards. Continuing without creating a reward transaction.", Color.Yellow);
            Engine.ClaimStageReward();
            return [];
        }

        var claim = CreateClaim(rank, owed, result);
        if (!TryPrepare(claim))
            return null;

        ReportEarned(claim, report);
        if (TryPay(claim))
            return owed.ConvertAll(static line => line.ToItem());

        // So that the next start doesn't report it again.
        Store(claim);
        recovery?.Enabled = true;
        return null;
    }

    static void ReportEarned(RewardTransaction claim, LiveOpMissionEvents report)
    {
        claim.isEarningReported = true;
        var rewards = claim.rewards.ConvertAll(static line => line.ToItem());
        EventMission.SendEarned($"race{claim.playerRank}", rewards);
        report.SendMissionCompleted(
            LiveOpTypes.RACE, Math.Max(1, claim.missionId), mission_attempt: 0,
            rewards.ConvertAll(static reward => new LiveOpReward(reward.Item, reward.Amount)));
    }

    static void Show(List<ItemReward> rewards, Action? onCompleted)
    {
        if (GiveRewardPopup.Instance is null || !rewards.Exists(static reward => reward.IsVisible))
        {
            onCompleted?.Invoke();
            return;
        }

        RaceClaimGuard.IsAnyRaceClaimInProgress = true;
        GiveRewardPopup.FlyGranted(rewards, () =>
        {
            RaceClaimGuard.IsAnyRaceClaimInProgress = false;
            onCompleted?.Invoke();
        });
    }

    RewardTransaction CreateClaim(int rank, List<RewardData> lines, RaceStageResultSnapshot? result)
    {
        var run = Engine!.SaveData!;
        return new RewardTransaction
        {
            transactionId = Guid.NewGuid().ToString(),
            persistenceVersion = 1,
            raceId = manager.RaceId,
            runId = run.runId,
            stageIndex = run.currentStageIndex,
            playerRank = rank,
            missionId = manager.RacePlayCount,
            totalStages = manager.TotalStages,
            rewards = lines.ConvertAll(static line => new RewardData { raceRewardType = line.raceRewardType, count = line.count }),
            shouldDispatchClaimedTelemetry = true,
            hasTerminalRaceResult = result is { isLastStage: true },
            terminalIsTournamentWon = result is { isLastStage: true, playerAdvanced: true },
            terminalCycleId = result is { isLastStage: true } ? manager.GetRunCycleId(run.runId) : "",

            // A clock set back since the stage began must not make the claim look like one of an earlier try.
            timestampUtcTicks = Math.Max(Time.UtcNow.Ticks, run.StageStartUtcTicks),
        };
    }

    /// <summary>Stores the claim with its packs, then leaves the result behind, so that it can't be claimed twice.</summary>
    bool TryPrepare(RewardTransaction claim)
    {
        if (!SaveLoadController.IsGameDataReady)
            return false;

        if (claim.persistenceVersion == 0 && !LegacyRaceRewardReview.TryUpgrade(claim, Repository.GetString(RaceRepository.PendingRewardKey)))
            return false;

        if (!claim.packManifestInitialized)
            ListPacks(claim);

        if (!Store(claim))
        {
            // A new claim isn't remembered, as its result stays.
            if (pending != claim)
            {
                Repository.DeleteKey(RaceRepository.PendingRewardKey);

                // The save fails for the same reason, and is then retried every second.
                if (!SaveLoadController.Instance!.TrySaveGameData())
                    UnsavedNotice.Explain();
            }

            return false;
        }

        (pending, isPendingRead) = (claim, true);
        manager.ForgetEarlierStates(claim.runId!);
        if (MatchesCurrentClaim(claim))
            LeaveResult();

        return true;
    }

    static void ListPacks(RewardTransaction claim)
    {
        var held = Enumerable.Range(0, claim.rewards.Count).Where(index => LegacyRaceRewardReview.Holds(claim, index))
            .Select(index => $"race:{claim.raceId}:{claim.transactionId}:{index}:").ToList();
        foreach (var (id, item) in EventPayloads.ExpectedPacks(claim))
        {
            if (held.Exists(id.StartsWith))
                continue;

            claim.pendingPackItemNames.Add(item);
            claim.pendingPackDeliveryIds.Add(id);
        }

        claim.packManifestInitialized = true;
    }

    /// <summary>A restore holds back rewards that may have been paid before. Their race must go on without them.</summary>
    bool LeaveReviewedResult()
    {
        if (!SaveLoadController.IsGameDataReady || Engine is not { CurrentState: RaceEngineState.PendingClaim, SaveData: { } run })
            return false;

        try
        {
            if (EventRewardReview.FindRaceTransaction(GlobalVariables.GameData, manager.RaceId, run.runId, run.currentStageIndex) is not { } held)
                return false;

            LeaveResult();
            manager.ApplyTournamentLeagueResult(held.runId!, held.terminalCycleId, held is { hasTerminalRaceResult: true, terminalIsTournamentWon: true });
            return true;
        }
        catch (InvalidDataException error)
        {
            Report($"Reviewed claim continuation remains pending: {error.Message}", Color.Yellow);
            return false;
        }
    }

    void LeaveResult()
    {
        if (Engine!.HasCompletedStageAdvancement || Engine.CurrentStageIndex >= Engine.TotalStages - 1 || Engine.GetRemainingTime() == TimeSpan.Zero)
            Engine.ClaimStageReward();
        else
            manager.HandleFailureRestart(manager.FailureBehaviorType);
    }

    /// <summary>Each step is safe to repeat.</summary>
    bool TryPay(RewardTransaction claim)
    {
        if (!RaceRewardPersistence.TryDeliver(claim))
            return false;

        claim.committedRewardIndexes = [.. Enumerable.Range(0, claim.rewards.Count)];
        claim.deliveredRewardIndexes = [.. claim.committedRewardIndexes];
        claim.inventoryRewardsDelivered = true;
        Store(claim);

        var items = claim.pendingPackItemNames.ConvertAll(Enum.Parse<ItemName>);
        if (packs?.Enqueue(claim.runId!, claim.transactionId!, items, claim.pendingPackDeliveryIds) == false)
            return false;

        manager.ApplyTournamentLeagueResult(claim.runId!, claim.terminalCycleId, claim is { hasTerminalRaceResult: true, terminalIsTournamentWon: true });
        if (claim is { shouldDispatchClaimedTelemetry: true, claimedTelemetryDispatched: false })
        {
            claim.claimedTelemetryDispatched = true;
            Store(claim);
            RaceAnalyticsController.SendRaceEvent(
                manager.Theme, RaceTelemetryType.Claimed, claim.missionId, claim.stageIndex + 1, claim.totalStages, claim.playerRank);
        }

        pending = null;
        Repository.DeleteKey(RaceRepository.PendingRewardKey);
        Repository.Save();
        return true;
    }

    bool MatchesCurrentClaim(RewardTransaction claim) =>
        Engine is { CurrentState: RaceEngineState.PendingClaim, SaveData: { } run }
        && claim.stageIndex == run.currentStageIndex && claim.runId == run.runId && claim.timestampUtcTicks >= run.StageStartUtcTicks;

    bool Store(RewardTransaction claim)
    {
        Repository.Write(RaceRepository.PendingRewardKey, claim);
        return Repository.Save();
    }

    /// <summary>Fills the ids that old claims lack.</summary>
    RewardTransaction? ReadPending()
    {
        var claim = Repository.Read<RewardTransaction>(RaceRepository.PendingRewardKey, read =>
            read is { persistenceVersion: 0 or 1, rewards.Count: > 0 } && !read.rewards.Contains(null!)
            && (string.IsNullOrEmpty(read.raceId) || read.raceId == manager.RaceId));
        if (claim is null or { isConsumed: true })
            return null;

        claim.raceId = manager.RaceId;
        if (string.IsNullOrEmpty(claim.transactionId))
            claim.transactionId = Guid.NewGuid().ToString("N");
        if (string.IsNullOrEmpty(claim.runId))
            claim.runId = Engine?.SaveData?.runId ?? RaceSaveData.CreateRunId();

        return claim;
    }

    void Report(string message, Color color) => CustomLogger.Log($"[{manager.RaceId}] {message}", color);
}
