using Newtonsoft.Json;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceEngineModule.Scripts.Core;

/// <summary>
/// Bots follow the <see cref="ClassicRaceBotCurves"/>. While the player watches, two of them keep close to the player, most of all in the
/// first two races. No race uses it yet.
/// </summary>
/// <param name="raceNumber">1 for the player's first race.</param>
/// <param name="clock">In seconds.</param>
/// <param name="playerFraction">The share of the next level that the player has done.</param>
/// <param name="load">Reads what <paramref name="save"/> stored.</param>
public sealed class ClassicRaceBotProgressionStrategy(
    Func<int> raceNumber, Func<float> clock, Func<float>? playerFraction = null, Func<string>? load = null, Action<string>? save = null)
    : IBotProgressionStrategy
{
    const int SecondsPerMinute = 60;
    const float FinalShare = 0.8f;
    const float ShadowStep = 0.1f;
    const float FinishDistance = 0.5f;
    const int LastBot = ClassicRaceBotCurves.BotCount - 1;
    const int TenthsPerPoint = 10;

    FollowState? follow;

    public bool CanLoseStreak => false;

    public bool CanLoseStreakOnStage(RaceConfiguration config, int stageIndex) => false;

    public float CalculateNextScore(in BotStep step)
    {
        var (number, set) = (raceNumber(), step.Config.classicCurveIndex);
        var (minutes, stageMinutes) = (MathF.Floor(step.ElapsedSeconds / SecondsPerMinute), step.DurationSeconds / SecondsPerMinute);
        var end = step.TargetGoal + ClassicRaceBotCurves.GetTargetDifference(set, step.BotIndex);
        var goal = FinalShare * stageMinutes < minutes ? end : step.TargetGoal;
        var score = goal * ClassicRaceBotCurves.Evaluate(set, step.BotIndex, stageMinutes > 0 ? minutes / stageMinutes : 1) / FinalShare;
        if (step.IsOnline)
            score = Shadow(step, score, number);

        return Math.Max(step.CurrentScore, score < end || number < 3 ? score : end);
    }

    /// <summary>The bot that shadows the player besides the last one.</summary>
    static int LeaderOf(int race) => race < 2 ? 2 : race == 2 ? 0 : race % 2 == 1 ? 1 : 2;

    float Shadow(in BotStep step, float score, int race)
    {
        follow ??= Load();
        if (follow.stageStart != step.StageStartUtcTicks)
            follow = new() { stageStart = step.StageStartUtcTicks };

        var (bot, leader, now) = (step.BotIndex, LeaderOf(race), clock());
        if (bot != LastBot && bot != leader)
            return score;

        var isLater = race > 2;
        var player = step.PlayerScore + (playerFraction?.Invoke() ?? 0);
        var isFinishing = player > step.TargetGoal - FinishDistance;
        var pause = isLater ? 20 : isFinishing ? 5 : 10;
        var takesStep = score <= player - (isLater ? FinishDistance : 0) && now - follow.lastUpdates[bot] > pause;
        if (takesStep && isFinishing && (race == 2 || (race < 2 && bot == leader)))
        {
            var jump = player + Chance.Range(1, race < 2 ? 4 : 2) / (float)TenthsPerPoint;
            score = score < jump ? Math.Min(step.CurrentScore + ShadowStep, jump) : score;
        }
        else if (takesStep)
        {
            DrawFakeTargets(player, step.TargetGoal, race, leader);
            if (follow.fakeTargets[bot] >= step.CurrentScore)
                score = step.CurrentScore + ShadowStep;
        }

        if (takesStep || isLater)
            follow.lastUpdates[bot] = now;

        save?.Invoke(Json.Write(follow));
        return score;
    }

    /// <summary>How far the two bots follow, redrawn whenever the player's score changes.</summary>
    void DrawFakeTargets(float player, float target, int race, int leader)
    {
        if (follow!.playerTarget == player)
            return;

        var low = race > 2 ? -7 : MathF.Floor(player) == MathF.Floor(target) ? -2 : -5;
        follow.playerTarget = player;
        follow.fakeTargets[leader] = player + Chance.Range(low, race > 2 ? -1 : 2) / (float)TenthsPerPoint;
        follow.fakeTargets[LastBot] = player + Chance.Range(race < 2 ? -7 : low, race == 2 ? 2 : -1) / (float)TenthsPerPoint;
    }

    /// <summary>The pauses count on a clock that restarts with the program.</summary>
    FollowState Load()
    {
        try
        {
            var state = Json.Read<FollowState>(load?.Invoke() ?? "") ?? new();
            state.lastUpdates = new float[ClassicRaceBotCurves.BotCount];
            return state.fakeTargets is { Length: ClassicRaceBotCurves.BotCount } ? state : new();
        }
        catch (JsonException)
        {
            return new();
        }
    }

    public sealed class FollowState
    {
        public long stageStart;

        /// <summary>The player's score for which the fake targets were drawn.</summary>
        public float playerTarget = float.MinValue;

        /// <summary>Up to where each bot follows the player.</summary>
        public float[] fakeTargets = new float[ClassicRaceBotCurves.BotCount];

        public float[] lastUpdates = new float[ClassicRaceBotCurves.BotCount];
    }
}
