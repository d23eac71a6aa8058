using System.Globalization;
using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceCommon.Scripts.Core;

/// <summary>Moves the bots of a race, also for the time that the game was closed, and keeps their names and looks.</summary>
public sealed class RaceBotSimulator(RaceManagerBase manager)
{
    const int DefaultOpponentCount = 4;

    RacerOpponentSaveData? opponents;
    string? lastStandings;

    /// <summary>The next standings are logged even if nothing has changed.</summary>
    public void ResetTimers() => lastStandings = null;

    /// <summary>Moves the bots of the running stage to where they are now.</summary>
    public void TickSimulator()
    {
        if (manager.Engine is not { CurrentState: RaceEngineState.Active, SaveData: { } run, ActiveConfig: { stages.Count: > 0 } config } engine)
            return;

        // A stage that ended while the game was closed is settled.
        var stage = new StageMoment(run, config, engine.CurrentStageTarget);
        if (stage.StartUtcTicks > 0 && stage.StartUtcTicks == run.offlineSettledStageStartTimeUtcTicks)
            return;

        var strategy = manager.ProgressionStrategy;
        var canLoseStreak = strategy.CanLoseStreakOnStage(config, run.currentStageIndex);
        var scores = new Dictionary<string, float>();
        foreach (var (bot, slot) in GetBots(run))
        {
            var next = strategy.CalculateNextScore(stage.StepOf(bot, slot, isOnline: true));
            if (!canLoseStreak)
                next = BotOfflineRecovery.Apply(bot.botOfflineRecovery, stage.StartUtcTicks, stage.ElapsedSeconds, next, bot.score);

            // A bot that waits at the target must still end the stage.
            var isAtTarget = next >= stage.Target && !config.isUnlimitedScoreRace && stage.ElapsedSeconds < stage.DurationSeconds;
            if (next > bot.score || (next < bot.score && strategy.CanLoseStreak) || (next == bot.score && isAtTarget))
                scores[bot.id] = next;
        }

        engine.ApplyOpponentScoreSnapshot(scores);
        if (manager.IsActivelyObserved && CustomLogger.IsEnabled)
            LogStandings(engine, stage);
    }

    /// <summary>Moves the bots of a stored run to where they got while the game was closed. The caller saves the run.</summary>
    /// <param name="fallbackTarget">For a stage that the configuration doesn't know.</param>
    public static void CatchUpOffline(RaceSaveData run, RaceConfiguration config, IBotProgressionStrategy strategy, float fallbackTarget)
    {
        var stage = new StageMoment(run, config, config.StageAt(run.currentStageIndex)?.targetGoal ?? fallbackTarget);
        if (stage.Target <= 0)
            return;

        var canLoseStreak = strategy.CanLoseStreakOnStage(config, run.currentStageIndex);
        foreach (var (bot, slot) in GetBots(run))
        {
            var score = strategy.CalculateNextScore(stage.StepOf(bot, slot, isOnline: false));
            bot.botOfflineRecovery = canLoseStreak ? null : BotOfflineRecovery.Begin(
                strategy.CalculateNextScore(stage.StepOf(bot, slot, isOnline: true)), score, stage.ElapsedSeconds, stage.DeadlineSeconds, stage.StartUtcTicks);
            if (score > bot.score || strategy.CanLoseStreak)
                bot.score = score;
        }

        var isOver = stage.ElapsedSeconds >= stage.DeadlineSeconds;
        RaceContext.Rank(run.participants, playerWinsTies: !isOver);
        if (isOver && stage.StartUtcTicks > 0)
            run.offlineSettledStageStartTimeUtcTicks = stage.StartUtcTicks;
    }

    /// <summary>The names and looks of a run's bots; a new run gets new ones.</summary>
    public RacerOpponentSaveData GetRacerOpponentsData(int raceNumber)
    {
        if (opponents?.version == raceNumber)
            return opponents;

        opponents = manager.Repository.Read<RacerOpponentSaveData>(RaceRepository.OpponentsKey, static data => data.opponents?.Contains(null!) == false);
        if (opponents?.version != raceNumber || opponents.opponents.Count < CountOpponents())
        {
            opponents = new() { version = raceNumber, opponents = [] };
            for (var number = 0; number < CountOpponents(); number++)
                opponents.opponents.Add(CreateOpponent(ParticipantData.BotId(number), opponents.opponents));

            Save();
        }

        return opponents;
    }

    /// <summary>New names and looks for all bots, as after a lost stage.</summary>
    public void ReplaceOpponents()
    {
        InvalidateOpponentDataCache();
        manager.Repository.DeleteKey(RaceRepository.OpponentsKey);
    }

    /// <summary>New names and looks for the bots that are out, so that none of them comes back in a later stage.</summary>
    public void ReplaceEliminated()
    {
        if (manager.Engine is not { SaveData: { } run } engine)
            return;

        var rivals = GetRacerOpponentsData(manager.RacePlayCount).opponents;
        for (var index = 0; index < rivals.Count; index++)
        {
            var id = rivals[index].participantId;
            if (run.participants.Exists(racer => racer.id == id))
                continue;

            rivals[index] = CreateOpponent(id, rivals);
            engine.RegisterOpponentProfile(id, new RacerProfile { displayName = rivals[index].name });
        }

        Save();
    }

    /// <summary>The stored text was changed or deleted.</summary>
    public void InvalidateOpponentDataCache() => opponents = null;

    /// <summary>The bots with their places among the stage's bot configurations: by number, then by id.</summary>
    static IEnumerable<(ParticipantData Bot, int Slot)> GetBots(RaceSaveData run) => run.participants
        .Where(static racer => !racer.isPlayer)
        .OrderBy(static bot => GetBotIdentityOrder(bot.id)).ThenBy(static bot => bot.id, StringComparer.Ordinal)
        .Select(static (bot, slot) => (bot, slot)).ToList();

    static int GetBotIdentityOrder(string id) =>
        id.StartsWith(ParticipantData.BotPrefix, StringComparison.Ordinal)
        && int.TryParse(id.AsSpan(ParticipantData.BotPrefix.Length), CultureInfo.InvariantCulture, out var number)
            ? number
            : int.MaxValue;

    static RacerOpponentData CreateOpponent(string id, List<RacerOpponentData> others)
    {
        var look = ProfileUserAssetSelectionService.GetRandomIdentitySelectionByRollConfig();
        return new RacerOpponentData
        {
            participantId = id,
            name = RandomNames.GetNickname(others.Select(static other => other.name)),
            avatarId = look.avatarIndex,
            frameId = look.frameIndex,
            badgeId = look.badgeIndex,
            nameStyleId = look.nameStyleIndex,
        };
    }

    /// <summary>Enough for the stage with the most bots.</summary>
    int CountOpponents() => manager.Engine?.ActiveConfig?.stages is { Count: > 0 } stages
        ? Math.Max(manager.GetOpponentCount(), stages.Max(static stage => stage.opponentCount))
        : DefaultOpponentCount;

    void Save()
    {
        manager.Repository.Write(RaceRepository.OpponentsKey, opponents!);
        manager.Repository.Save();
    }

    void LogStandings(RaceEngine engine, StageMoment stage)
    {
        var place = 0;
        var line = $"[SIM:{manager.RaceId}] " + string.Join(' ', engine.GetAllParticipants().OrderByDescending(static racer => racer.score).Select(racer =>
            $"{++place}.{(racer.isPlayer ? "Player" : stage.ConfigAt(GetBotIdentityOrder(racer.id)).archetype)}({racer.score:F1})"));
        if (line == lastStandings)
            return;

        lastStandings = line;
        CustomLogger.Log(line, CustomLogger.Color.Cyan);
    }

    /// <summary>A running stage as the bots see it now.</summary>
    sealed class StageMoment
    {
        readonly RaceConfiguration config;
        readonly int stageIndex;
        readonly float playerScore;
        readonly List<BotConfig> bots;

        public StageMoment(RaceSaveData run, RaceConfiguration config, float target)
        {
            (this.config, Target, stageIndex, StartUtcTicks) = (config, target, run.currentStageIndex, run.StageStartUtcTicks);
            var stage = config.StageAt(stageIndex);
            DurationSeconds = stage is { stageDurationSeconds: >= 1 and var own } ? own : config.durationSeconds;
            DeadlineSeconds = StartUtcTicks > 0 && run.endTimeUtcTicks > 0
                ? Math.Clamp(SecondsSinceStart(run.endTimeUtcTicks), 0, DurationSeconds)
                : DurationSeconds;

            // A stage without a start counts as over.
            ElapsedSeconds = StartUtcTicks > 0 ? Math.Clamp(SecondsSinceStart(Time.UtcNow.Ticks), 0, DeadlineSeconds) : DurationSeconds;
            playerScore = run.Player?.score ?? 0;
            var groups = stage is { botConfigs: { Count: > 0 } groupsOfStage } ? groupsOfStage : config.botConfigs;
            bots = [.. groups.SelectMany(static group => Enumerable.Repeat(group, Math.Max(1, group.count)))];
        }

        public float Target { get; }

        /// <summary>0 if the stage has no recorded start.</summary>
        public long StartUtcTicks { get; }

        public float DurationSeconds { get; }

        /// <summary>From the start of the stage to its end or that of the run.</summary>
        public float DeadlineSeconds { get; }

        public float ElapsedSeconds { get; }

        public BotConfig ConfigAt(int slot) => slot >= 0 && slot < bots.Count ? bots[slot] : new();

        public BotStep StepOf(ParticipantData bot, int slot, bool isOnline) => new(
            bot.score, ElapsedSeconds, DurationSeconds, playerScore, Target, config, ConfigAt(slot), slot, isOnline, stageIndex, StartUtcTicks);

        float SecondsSinceStart(long utcTicks) => (float)TimeSpan.FromTicks(utcTicks - StartUtcTicks).TotalSeconds;
    }
}
