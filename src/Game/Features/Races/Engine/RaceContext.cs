/*
 * Holds the configuration and the saved run of one race, and the steps that the engine's states
 * share. Load comes first: it reads the save, decides whether the run keeps the configuration it
 * was stored with, and sets IsInitialized. Most properties are worked out from Save, Config and
 * the clock at each reading, so they follow changes to these at once. TransitionTo changes the
 * state without saving, so callers must also use SaveState or SaveBefore if the change is to last.
 */
using Newtonsoft.Json;
using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Data;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Races.RaceEngineModule.Scripts.Core;

/// <summary>The configuration and the run of one race, with the operations that several states need.</summary>
sealed partial class RaceContext(RaceEngine engine)
{
    /// <summary>
    /// By racer id, filled by Register and ReadProfile. Reset leaves it as it is.
    /// </summary>
    readonly Dictionary<string, RacerProfile> profiles = [];

    public RaceEngine Engine => engine;

    public bool IsInitialized { get; private set; }

    public RaceConfiguration Config { get; private set; } = new();

    /// <summary>
    /// Load and Reset put another object here, so a reference kept from before them no longer
    /// belongs to the run.
    /// </summary>
    public RaceSaveData Save { get; private set; } = new();

    /// <summary>
    /// Null in any state but PendingClaim, even if the stage already has a result.
    /// </summary>
    public RaceStageResultSnapshot? PendingStageResult => Save.state == RaceEngineState.PendingClaim ? Save.CurrentStageResult : null;

    public StageData? CurrentStage => Config.StageAt(Save.currentStageIndex);

    /// <summary>
    /// 0 if the index has no stage.
    /// </summary>
    public float StageTarget => CurrentStage?.targetGoal ?? 0;

    public bool IsLastStage => IsLast(Save.currentStageIndex);

    /// <summary>At least 1.</summary>
    public int AdvancingRankCount => Math.Max(1, CurrentStage?.advancingRankCount ?? 1);

    /// <summary>
    /// An unset end is 0 and so lies in the past. More than one participant means that the player
    /// has at least one rival.
    /// </summary>
    public bool IsTournamentInProgress => Time.UtcNow.Ticks < Save.endTimeUtcTicks && Save.participants.Count > 1;

    /// <summary>
    /// An end of 0 means that none is set, and must not count as a time that has passed.
    /// </summary>
    public bool IsRunTimeOver => Save.endTimeUtcTicks > 0 && Time.UtcNow.Ticks >= Save.endTimeUtcTicks;

    /// <summary>The end of the current stage's own time limit; 0 if it has none or hasn't started.</summary>
    public long StageEndUtcTicks =>
        CurrentStage is { stageDurationSeconds: > 0 and var seconds } && Save.StageStartUtcTicks is > 0 and var start
            ? start + seconds * TimeSpan.TicksPerSecond
            : 0;

    /// <summary>
    /// Of 3 stages, index 2 and any above it are last. Without stages, index 0 is last too.
    /// </summary>
    public bool IsLast(int stageIndex) => stageIndex >= Config.stages.Count - 1;

    public void Load(RaceConfiguration config)
    {
        Config = config;
        if (RacePersistence.TryLoadValidated(config.raceID, config, out var stored))
        {
            Save = stored;
            // This comes before the state is looked at below, because it can change Active to
            // PendingClaim. The clock check needs the loaded save, whose last session time it
            // compares with now.
            ContinueInterruptedResolution();
            CheckClock();
            // A run under way keeps the rules it began with, even if the given configuration has
            // changed since. In the other cases the given one applies.
            if (Save.state is RaceEngineState.Active or RaceEngineState.PendingClaim
                || Save.postCooldownBehavior == LoopBehavior.LoopLastStage || IsTournamentInProgress)
                RestoreConfigFromSave();
        }
        else
        {
            Save = RacePersistence.CreateSafeDefaultSave(config.raceID);
        }

        IsInitialized = true;
        // Written after any restoring, so that the save holds the configuration really in use.
        WriteConfigToSave();
    }

    public void Replace(RaceConfiguration config)
    {
        // Unlike Load, this doesn't go back to the run's stored copy, so the new values apply to a
        // running stage at once.
        Config = config;
        WriteConfigToSave();
    }

    public void Reset()
    {
        // The save is deleted first, as its id comes from the configuration that the next line
        // clears.
        RacePersistence.Delete(Config.raceID);
        (Config, Save, IsInitialized) = (new(), new(), false);
    }

    /// <summary>Saves nothing. Listeners see the new state while the old state's rules still apply.</summary>
    public void TransitionTo(RaceEngineState newState)
    {
        var previous = Save.state;
        Save.state = newState;
        CustomLogger.Log($"[RaceEngine] State: {previous} → {newState}", Color.Cyan);
        Engine.RaiseStateChanged(previous, newState);
        Engine.SwapState(newState);
    }

    /// <summary>Saves the run as it is after a transition, so that no listener of that can write half of it.</summary>
    public void SaveBefore(RaceEngineState next)
    {
        var current = Save.state;
        Save.state = next;
        SaveState();
        // Put back, so that the TransitionTo that follows still reports the right previous state
        // and does the change itself.
        Save.state = current;
    }

    public void SaveState()
    {
        // CheckClock takes this as the latest known time, and a result without a time of its own
        // is dated by it.
        Save.lastSessionTimeUtcTicks = Time.UtcNow.Ticks;
        RacePersistence.Save(Save);
    }

    /// <inheritdoc cref="RacePersistence.SaveSoon"/>
    public void SaveLoadedState()
    {
        Save.lastSessionTimeUtcTicks = Time.UtcNow.Ticks;
        RacePersistence.SaveSoon(Save);
    }

    public void BroadcastProgress()
    {
        // Without a player in the save, listeners are told nothing.
        if (Save.Player is { } player)
        {
            // The remainder stops at 0: a score of 12 with a target of 10 leaves 0, not -2.
            Engine.RaiseProgressUpdated(new ProgressInfo(
                player.score, player.rank, Math.Max(0, StageTarget - player.score), Save.currentStageIndex, Config.stages.Count,
                GetAllParticipants()));
        }
    }

    public void OfferRace() =>
        Engine.RaiseRaceAvailable(new RaceAvailableInfo(Config.raceID, Config.displayName, Config.durationSeconds, Config.stages.Count));

    /// <summary>
    /// The opponents are counted without the player, while the list of participants includes the
    /// player.
    /// </summary>
    public RaceStartInfo BuildStartInfo() => new(
        Time.UtcNow, new DateTime(Save.endTimeUtcTicks, DateTimeKind.Utc), Save.participants.Count(static racer => !racer.isPlayer),
        StageTarget, Save.currentStageIndex, GetAllParticipants());

    /// <summary>Stores the configuration with the run, and some of its values again for runs whose copy can't be read.</summary>
    public void WriteConfigToSave()
    {
        Save.savedDurationSeconds = Config.durationSeconds;
        Save.savedLoopBehavior = Config.eventLoopBehavior.ToString();
        Save.savedActivationLevel = Config.activationLevel;
        Save.savedIsRaceActiveRemote = Config.isRaceActiveRemote;
        Save.savedConfigJson = Json.Write(Config);

        // A running cooldown keeps its own length, which CheckClock compares it with.
        if (Save.state != RaceEngineState.Cooldown)
            Save.savedCooldownSeconds = Config.cooldownSeconds;
    }

    /// <summary>The game stopped between the result and the change of state.</summary>
    void ContinueInterruptedResolution()
    {
        // The result's playerAdvanced is copied as well, so that the save agrees with the result
        // it goes on from.
        if (Save is { state: RaceEngineState.Active, CurrentStageResult: { } result })
            (Save.state, Save.playerAdvancedLastStage) = (RaceEngineState.PendingClaim, result.playerAdvanced);
    }

    void RestoreConfigFromSave()
    {
        try
        {
            if (!string.IsNullOrEmpty(Save.savedConfigJson))
            {
                // Read into the present object, which is the one Load was given, so its caller
                // sees the restored values too.
                Json.ReadInto(Save.savedConfigJson, Config);
                return;
            }
        }
        catch (JsonException error)
        {
            // Continues with the single values below, as an empty copy does. The stages aren't
            // among them and stay as the given configuration has them.
            CustomLogger.Log($"[RaceEngine] Failed to restore config snapshot, using legacy backup: {error.Message}", Color.Yellow);
        }

        (Config.durationSeconds, Config.cooldownSeconds) = (Save.savedDurationSeconds, Save.savedCooldownSeconds);
        (Config.isRaceActiveRemote, Config.activationLevel) = (Save.savedIsRaceActiveRemote, Save.savedActivationLevel);
        // An unknown name leaves the given configuration's behaviour in place.
        if (Enum.TryParse<LoopBehavior>(Save.savedLoopBehavior, ignoreCase: true, out var behavior))
            Config.eventLoopBehavior = behavior;
    }
}
