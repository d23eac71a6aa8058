/*
 * Checks a stored run before the engine uses it, changing the save in place. FindFault first
 * settles the version, state and stage index, then lets RepairLists and RepairValues mend details,
 * and lastly checks the racers of a run that is active or awaits its claim. ChooseConfig picks the
 * configuration that supplies the stage and racer counts. A returned text means that the run must
 * be replaced; by then the save may already be partly changed.
 */
using Newtonsoft.Json;
using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Data;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Races.RaceEngineModule.Scripts.Core;

/// <summary>Repairs what is harmless in a stored run and finds what isn't.</summary>
static class RaceSaveRepair
{
    /// <returns>Why the run can't go on, or null.</returns>
    public static string? FindFault(RaceSaveData save, string raceId, RaceConfiguration current)
    {
        if (save.schemaVersion > RaceSaveData.CurrentSchemaVersion)
            return $"UNSUPPORTED_FUTURE_SCHEMA ({save.schemaVersion})";

        // Only the number is raised here; lists and values that an older save lacks are filled in
        // by the repairs below.
        if (save.schemaVersion < RaceSaveData.CurrentSchemaVersion)
        {
            CustomLogger.Log(
                $"[RacePersistence] Schema migration for '{raceId}': v{save.schemaVersion} -> v{RaceSaveData.CurrentSchemaVersion}", Color.Yellow);
            save.schemaVersion = RaceSaveData.CurrentSchemaVersion;
        }

        save.raceID = raceId;
        // Read before the state is checked, which is harmless: an undefined state matches neither
        // of the live states.
        var stages = ChooseConfig(save, current).stages.Count;
        if (!Enum.IsDefined(save.state))
            return $"CORRUPT_STATE_ENUM ({(int)save.state})";

        if (save.currentStageIndex < 0)
            return $"NEGATIVE_STAGE_INDEX ({save.currentStageIndex})";

        // Indexes run from 0, so 3 stages allow 0 to 2. A configuration without stages sets no
        // upper limit.
        if (stages > 0 && save.currentStageIndex >= stages)
            return $"STAGE_INDEX_OUT_OF_BOUNDS ({save.currentStageIndex} >= {stages})";

        // Must precede FindRacerFault, which needs a list without nulls and racers that have ids.
        RepairLists(save);
        RepairValues(save);
        return save.state is RaceEngineState.Active or RaceEngineState.PendingClaim ? FindRacerFault(save, ChooseConfig(save, current)) : null;
    }

    static void RepairLists(RaceSaveData save)
    {
        save.participants = [.. (save.participants ?? []).OfType<ParticipantData>()];
        // Of several records for one stage, the first is kept.
        save.stageRecords = [.. (save.stageRecords ?? []).OfType<RaceStageSaveData>().DistinctBy(static record => record.stageIndex)];
        save.dispatchedTelemetryEvents = [.. (save.dispatchedTelemetryEvents ?? []).Distinct()];
        if (save.pendingStageResult is { } result)
            result.rewards = [.. (result.rewards ?? []).OfType<RewardData>()];

        for (var index = 0; index < save.participants.Count; index++)
        {
            var racer = save.participants[index];
            // Besides negative scores, this catches NaN and infinity, which would spoil
            // comparisons and sums.
            if (!float.IsFinite(racer.score) || racer.score < 0)
                racer.score = 0;

            // The bot's id comes from its position after nulls are dropped. It can equal a stored
            // id, which FindRacerFault then reports.
            if (string.IsNullOrEmpty(racer.id))
                racer.id = racer.isPlayer ? ParticipantData.PlayerId : ParticipantData.BotId(index);
        }
    }

    static void RepairValues(RaceSaveData save)
    {
        save.lastSessionTimeUtcTicks = Limit(save.lastSessionTimeUtcTicks);
        save.endTimeUtcTicks = Limit(save.endTimeUtcTicks);
        save.cooldownEndUtcTicks = Limit(save.cooldownEndUtcTicks);
        if (string.IsNullOrEmpty(save.runId))
            save.runId = RaceSaveData.CreateRunId();

        // Ticks that ClaimRules rejects become 0.
        static long Limit(long ticks) => ClaimRules.IsTime(ticks) ? ticks : 0;
    }

    static string? FindRacerFault(RaceSaveData save, RaceConfiguration config)
    {
        var racers = save.participants;
        if (racers.DistinctBy(static racer => racer.id).Count() < racers.Count)
            return "DUPLICATE_PARTICIPANT_ID";

        // Matches any count but 1 and keeps it for the message.
        if (racers.Count(static racer => racer.isPlayer) is not 1 and var players)
            return $"INVALID_ACTIVE_PLAYER_COUNT ({players})";

        // The player counts too: a stage with 4 opponents needs 5 racers. If the configuration has
        // no such stage, the count isn't checked.
        return config.StageAt(save.currentStageIndex) is { } stage && racers.Count != stage.opponentCount + 1
            ? $"INVALID_PARTICIPANT_COUNT ({racers.Count} != {stage.opponentCount + 1})"
            : null;
    }

    /// <summary>A live run is checked against the configuration that it began with.</summary>
    static RaceConfiguration ChooseConfig(RaceSaveData save, RaceConfiguration current)
    {
        // A run also counts as live while it loops its last stage or its end time is still ahead.
        var isLive = save.state is RaceEngineState.Active or RaceEngineState.PendingClaim
            || save.postCooldownBehavior == LoopBehavior.LoopLastStage || save.endTimeUtcTicks > Time.UtcNow.Ticks;
        if (!isLive || string.IsNullOrEmpty(save.savedConfigJson))
            return current;

        try
        {
            // A stored configuration without stages couldn't check anything, so the current one is
            // used, as it is for unreadable JSON.
            return Json.Read<RaceConfiguration>(save.savedConfigJson) is { stages.Count: > 0 } own ? own : current;
        }
        catch (JsonException error)
        {
            CustomLogger.Log($"[RacePersistence] Saved config validation failed: {error.Message}", Color.Yellow);
            return current;
        }
    }
}
