using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Data;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Races.RaceEngineModule.Scripts.Core;

/// <summary>The clock and the end of a run.</summary>
partial class RaceContext
{
    const double AllowedClockDriftSeconds = 15;

    DateTime lastCheckTime;
    double lastCheckUptime;

    /// <summary>Logs a clock that was changed. The race's manager has followed it before.</summary>
    public void CheckClock()
    {
        var now = Time.UtcNow;
        if (now.Ticks < Save.lastSessionTimeUtcTicks)
        {
            CustomLogger.Log("[RaceEngine][SECURITY] Device time is earlier than last session.", Color.Yellow);
            Save.lastSessionTimeUtcTicks = now.Ticks;
        }
        else if (lastCheckTime != default)
        {
            var (real, uptime) = ((now - lastCheckTime).TotalSeconds, Time.Real - lastCheckUptime);
            var discrepancy = Math.Abs(real - uptime);
            if (discrepancy > AllowedClockDriftSeconds)
            {
                CustomLogger.Log(
                    $"[RaceEngine][SECURITY] Time jump detected: Real elapsed: {real:F1}s, Uptime elapsed: {uptime:F1}s,"
                    + $" Discrepancy: {discrepancy:F1}s",
                    Color.Yellow);
            }
        }

        (lastCheckTime, lastCheckUptime) = (now, Time.Real);
    }

    /// <summary>The moment of the stage's end for a result found now, which the game may have slept through.</summary>
    public long GetStageResolutionUtcTicks() => GetClampedResolutionUtcTicks(Time.UtcNow.Ticks);

    /// <summary>The stage's resolution time; an unset one is taken from the last save.</summary>
    public long ResolveSnapshotTimestampUtcTicks(RaceStageResultSnapshot? result) =>
        result?.resolvedAtUtcTicks is > 0 and var resolved && resolved <= Time.UtcNow.Ticks
            ? resolved
            : GetClampedResolutionUtcTicks(Save.lastSessionTimeUtcTicks);

    /// <summary>Ends the run and tells the listeners. Without a cooldown the race is on offer again before this returns.</summary>
    public void FinalizeRace(RaceCompletionReason reason, bool applyPenaltyCooldown = false)
    {
        var result = PendingStageResult;
        if (result is null)
            RecalculateRanks(playerWinsTies: true);

        // Nobody has a rank in a stage that wasn't begun.
        var rank = Save.state == RaceEngineState.InOffer ? 0 : result?.rank ?? Save.Player?.rank ?? 0;
        var isQualified = result?.playerAdvanced ?? (rank > 0 && rank <= AdvancingRankCount);
        var isWon = isQualified && (result?.isLastStage ?? IsLastStage)
            && (reason == RaceCompletionReason.FinalStageWon || (result is not null && reason == RaceCompletionReason.TimeExpired));

        var now = Time.UtcNow;
        var cooldownEnd = isWon || applyPenaltyCooldown ? GetCooldownEnd(isWon, now) : now;
        End(
            new RaceFinishInfo
            {
                RunId = Save.runId,
                FinalStageIndex = Save.currentStageIndex,
                FinalRank = rank,
                TotalStagesCompleted = Save.totalStagesCompleted,
                PlayerQualified = isQualified,
                CompletionReason = reason,
                IsTournamentWon = isWon,
            },
            cooldownEnd);

        if (cooldownEnd > now)
        {
            TransitionTo(RaceEngineState.Cooldown);
            SaveState();
            DispatchPendingRaceFinalized();
            CustomLogger.Log(
                $"[RaceEngine] Race finalized! Reason: {reason} | Final Rank: {rank} | IsWon: {isWon} | Cooldown remaining:"
                + $" {(cooldownEnd - now).TotalMinutes:F1} min",
                Color.Cyan);
            return;
        }

        CustomLogger.Log(
            $"[RaceEngine] Race finalized without active cooldown ('{Config.displayName}', Reason: {reason}, IsWon: {isWon})."
            + " Ready for fresh race.",
            Color.Green);
        TransitionTo(RaceEngineState.Idle);
        SaveState();
        DispatchPendingRaceFinalized();
        Engine.RaiseCooldownComplete();
        Engine.RequestCheckStatus();
    }

    /// <summary>Clears the run and keeps how it ended until <see cref="DispatchPendingRaceFinalized"/>.</summary>
    public void End(RaceFinishInfo info, DateTime cooldownEnd)
    {
        (info.IsRaceCompletelyFinished, info.CooldownEndTime) = (true, cooldownEnd);
        Save.pendingFinishInfo = info;
        Save.cooldownEndUtcTicks = cooldownEnd > Time.UtcNow ? cooldownEnd.Ticks : 0;
        (Save.endTimeUtcTicks, Save.currentStageIndex, Save.totalStagesCompleted) = (0, 0, 0);
        (Save.playerAdvancedLastStage, Save.pendingStageResult) = (false, null);
        Save.participants.Clear();
        Save.stageRecords.Clear();
    }

    /// <summary>A failing listener is called again at the next start.</summary>
    public void DispatchPendingRaceFinalized()
    {
        if (Save.pendingFinishInfo is not { IsRaceCompletelyFinished: true } info)
            return;

        try
        {
            Engine.RaiseRaceFinalized(info);
        }
        catch (Exception error)
        {
            Log.Error("[RaceEngine] Race finalization listener failed after state was safely persisted", error);
            return;
        }

        Save.pendingFinishInfo = null;
        SaveState();
    }

    /// <summary>Offers a stage again as a new run. The first stage gets new racers when it starts.</summary>
    public void ResetForNewLoop(int stageIndex)
    {
        Save.pendingStageResult = null;
        (Save.currentStageIndex, Save.runId) = (stageIndex, RaceSaveData.CreateRunId());
        Save.dispatchedTelemetryEvents.Clear();
        Save.stageRecords.RemoveAll(record => record.stageIndex >= stageIndex);
        if (stageIndex > 0)
            ResetScoresForNewStage();
        else
            Save.participants.Clear();

        TransitionTo(RaceEngineState.InOffer);
        BroadcastProgress();
    }

    /// <summary>A won run's cooldown counts from its result, so that it also passes while the game is closed.</summary>
    DateTime GetCooldownEnd(bool isWon, DateTime now)
    {
        if (Config.cooldownSeconds <= 0)
            return now;

        var from = now;
        if (isWon && ResolveSnapshotTimestampUtcTicks(PendingStageResult) is > 0 and var resolved && resolved <= now.Ticks)
            from = new DateTime(resolved, DateTimeKind.Utc);

        return from.AddSeconds(Config.cooldownSeconds);
    }

    /// <summary>The reference, or now if it is unset or in the future, but not after the end of the stage or the run.</summary>
    long GetClampedResolutionUtcTicks(long reference)
    {
        var now = Time.UtcNow.Ticks;
        var resolved = reference < 1 || reference > now ? now : reference;
        foreach (var deadline in (ReadOnlySpan<long>)[Save.endTimeUtcTicks, StageEndUtcTicks])
        {
            if (deadline > 0)
                resolved = Math.Min(resolved, deadline);
        }

        return resolved;
    }
}
