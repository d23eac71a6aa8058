/*
 * Holds a run until the player accepts or rejects it, or its time runs out. Tick and CheckStatus
 * both finalize an expired run through Expire; otherwise CheckStatus repeats the offer.
 * AcceptOffer tells three cases apart: a next stage of a tournament in progress, a repeated last
 * stage and a fresh run, all of which end in Active. RejectOffer ends the run as abandoned and
 * enters Cooldown.
 */
using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Data;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Races.RaceEngineModule.Scripts.Core.States;

/// <summary>A run, or the next stage of one, waits for the player to start it.</summary>
sealed class InOfferState : RaceStateBase
{
    const int SecondsPerMinute = 60;

    public override void Tick(RaceContext race)
    {
        if (race.IsRunTimeOver)
            Expire(race, "timer reached zero");
    }

    public override void CheckStatus(RaceContext race)
    {
        if (race.IsRunTimeOver)
            Expire(race, "expired while away");
        else
            race.OfferRace();
    }

    public override void AcceptOffer(RaceContext race)
    {
        // Time can run out between the last tick and the player's tap, so it is checked again
        // before anything in the save changes.
        if (race.IsRunTimeOver)
        {
            race.FinalizeRace(RaceCompletionReason.TimeExpired);
            return;
        }

        var save = race.Save;
        // PrepareLoopLastStage changes the save, so it runs only if a repeat is due. If it fails
        // and no tournament is in progress, StartRun sets everything back to stage 0.
        var repeatsStage = save.postCooldownBehavior == LoopBehavior.LoopLastStage && PrepareLoopLastStage(race, save.postCooldownStageIndex);
        // A tournament in progress keeps its run id and end time, since its stages share one
        // clock. StartRun would give it new ones.
        if (race.IsTournamentInProgress)
            race.ResetScoresForNewStage();
        else
            StartRun(race, isFresh: !repeatsStage);

        // Entering the state records the new start.
        save.stageRecords.RemoveAll(record => record.stageIndex == save.currentStageIndex);
        race.TransitionTo(RaceEngineState.Active);
        var info = race.BuildStartInfo();
        CustomLogger.Log(
            $"[RaceEngine] Race stage started! '{race.Config.displayName}' | Stage: {save.currentStageIndex + 1} | End: {info.EndTime:u}"
            + $" | Opponents: {info.InitialOpponentCount} | Target: {info.StageTarget}",
            Color.Cyan);
        race.Engine.RaiseRaceStarted(info);
        (save.postCooldownBehavior, save.postCooldownStageIndex) = (LoopBehavior.None, 0);
        race.SaveState();
    }

    public override void RejectOffer(RaceContext race, float customCooldownSeconds)
    {
        var save = race.Save;
        CustomLogger.Log($"[RaceEngine] Offer rejected! Lock out for {customCooldownSeconds / SecondsPerMinute} minutes.", Color.Yellow);
        var info = new RaceFinishInfo
        {
            RunId = save.runId,
            FinalStageIndex = save.currentStageIndex,
            TotalStagesCompleted = save.totalStagesCompleted,
            CompletionReason = RaceCompletionReason.Abandoned,
        };
        race.End(info, Time.UtcNow.AddSeconds(customCooldownSeconds));
        // RaceManagerBase.Move ends a cooldown that has more time left than this value, so it must
        // match the length given to End.
        save.savedCooldownSeconds = customCooldownSeconds;
        (save.postCooldownBehavior, save.postCooldownStageIndex) = (LoopBehavior.None, 0);
        race.TransitionTo(RaceEngineState.Cooldown);
        race.SaveState();
        race.DispatchPendingRaceFinalized();
    }

    static void Expire(RaceContext race, string how)
    {
        CustomLogger.Log($"[RaceEngine] InOffer tournament {how} ('{race.Config.displayName}'). Finalizing race.", Color.Red);
        race.FinalizeRace(RaceCompletionReason.TimeExpired);
    }

    /// <summary>A repeated stage keeps its place and its racers.</summary>
    static void StartRun(RaceContext race, bool isFresh)
    {
        var save = race.Save;
        save.endTimeUtcTicks = Time.UtcNow.AddSeconds(race.Config.durationSeconds).Ticks;
        save.runId = RaceSaveData.CreateRunId();
        save.dispatchedTelemetryEvents.Clear();
        race.WriteConfigToSave();
        // Up to here both kinds of run are treated alike: even a repeated stage gets a new run id,
        // a full duration and the current configuration.
        if (!isFresh)
            return;

        save.currentStageIndex = 0;
        save.stageRecords.Clear();
        race.CreateParticipants(0);
    }

    /// <summary>Fills the stage with racers. Returns false if it can't be repeated.</summary>
    static bool PrepareLoopLastStage(RaceContext race, int stageIndex)
    {
        var save = race.Save;
        if (race.Config.StageAt(stageIndex) is null || save.Player is null)
            return false;

        save.currentStageIndex = stageIndex;
        var opponents = race.Config.GetOpponentCountForStage(stageIndex);
        race.AddBots(opponents);
        race.ResetScoresForNewStage();
        // With 4 opponents the stage needs exactly 5 racers, one of them the player. Any other
        // line-up, such as too many stored bots, counts as not repeatable.
        return save.participants.Count == opponents + 1 && save.participants.Count(static racer => racer.isPlayer) == 1;
    }
}
