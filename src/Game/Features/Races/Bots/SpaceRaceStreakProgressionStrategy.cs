/*
 * Computes a bot's score from the elapsed time alone, without reading its current score, so the
 * result can drop back to 0. Each call to CalculateNextScore builds a StreakRun and seeds a new
 * random generator, and GetScore then picks the phase that the elapsed time falls in: a climb to a
 * fail, a pause at 0 or the last climb. No state is kept between calls; the plan stays stable only
 * because the seed and the order of the draws do. Outside streak mode,
 * StandardBotProgressionStrategy does the work instead.
 */
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceEngineModule.Scripts.Core;

/// <summary>
/// Bots that win levels in a row, like the player in streak mode: most of them fail once or twice, stay at 0 for a while and climb again.
/// A bot's plan follows from the stage's start, so it is the same on every tick and after a restart.
/// </summary>
/// <param name="isStreakMode">Without it, the bots run as in any other race.</param>
public sealed class SpaceRaceStreakProgressionStrategy(Func<bool> isStreakMode, RaceBotSimulationSettingsAsset? settings = null) : IBotProgressionStrategy
{
    const float Percent = 100;
    const float FullShare = 0.999f;
    const float FinalShare = 0.99f;
    const float PaceShare = 0.85f;
    /// <summary>
    /// An upper limit for the seconds per level: in long stages, a level may be won at least this
    /// often.
    /// </summary>
    const float DefaultMinSecondsPerLevel = 300;
    const int ShortStreak = 5;
    const int UnknownStartSeed = 1337;

    readonly StandardBotProgressionStrategy standard = new(settings);

    public bool CanLoseStreak => isStreakMode();

    public bool CanLoseStreakOnStage(RaceConfiguration config, int stageIndex) => CanLoseStreak;

    public float CalculateNextScore(in BotStep step)
    {
        if (!isStreakMode())
            return standard.CalculateNextScore(step);

        var delay = Math.Max(0, step.Bot.startDelaySeconds);
        if (step.ElapsedSeconds < delay)
            return 0;

        var run = new StreakRun(
            BotArchetypeHelper.GetCurve(step.Bot.archetype, settings), SpaceRaceStreakProfiles.GetProfile(step.Bot.archetype),
            step.ElapsedSeconds - delay, Math.Max(1, step.DurationSeconds - delay),
            GetTargetStreak(step.Bot.targetCompletionPercentage, step.TargetGoal));
        // The generator must start afresh on each call, or every tick would draw another plan.
        var score = run.GetScore(new DeterministicRng(GetSeed(step)));
        // A stalker is never shown above the player; a negative player score lifts that limit.
        return step is { PlayerScore: >= 0, Bot.archetype: BotArchetype.StalkerRival } ? Math.Min(score, step.PlayerScore) : score;
    }

    static int Nearest(float value) => (int)MathF.Round(value);

    static int GetTargetStreak(float percentage, float target)
    {
        var share = percentage / Percent;
        // A share of 0 or less means the whole target, as does 99.9% or more. Others stay at least
        // one level below it where they can: 55% of 10 gives 5, and 99% gives 9.
        return share is <= 0 or >= FullShare ? Nearest(target) : Math.Clamp((int)MathF.Floor(share * target), 1, Math.Max(1, Nearest(target) - 1));
    }

    static int GetSeed(in BotStep step)
    {
        var start = step.StageStartUtcTicks == 0 ? UnknownStartSeed : (int)(step.StageStartUtcTicks & int.MaxValue);
        // Overflow may wrap here, as only a repeatable number is needed. Changing a factor changes
        // the plans of stages that are already running.
        return unchecked(((step.StageIndex + 1) * 31337) ^ start ^ (step.BotIndex * 7919) ^ ((int)step.Bot.archetype * 997));
    }

    /// <param name="Elapsed">Seconds since the bot started.</param>
    /// <param name="Duration">Seconds that the bot has.</param>
    readonly record struct StreakRun(RaceCurve Curve, BotStreakProfile Profile, float Elapsed, float Duration, int Target)
    {
        public float GetScore(DeterministicRng chance)
        {
            // A target of one level leaves no room for a peak below it, so such a bot can't fail.
            if (Target <= 1 || Profile.MaxFails <= 0 || chance.NextFloat() >= Profile.FailChance)
                return ClimbCleanly();

            var firstFail = chance.NextRange(Profile.FailWindowMin, Profile.FailWindowMax) * Duration;
            if (Profile.MaxFails < 2 || Profile.Fail2WindowMin <= 0)
            {
                var peak = LimitPeak(chance.NextRange(Profile.PreFailPeakMinRatio, Profile.PreFailPeakMaxRatio));
                return Elapsed < firstFail ? ClimbToFail(0, firstFail, peak) : ClimbAfterFail(firstFail + Profile.DwellSeconds);
            }

            var resumed = firstFail + Profile.DwellSeconds;
            var secondFail = chance.NextRange(Profile.Fail2WindowMin, Profile.Fail2WindowMax) * Duration;
            // The first of two climbs aims lower than the second. The inner Max keeps the upper
            // bound at 1 for a target of 2, since Clamp throws if its bounds cross.
            if (Elapsed < firstFail)
                return ClimbToFail(0, firstFail, Math.Clamp(Nearest(Profile.PreFailPeakMinRatio * Target), 1, Math.Max(1, Target - 2)));

            // If the second fail comes before the first pause is over, the second climb is left
            // out and the bot stays at 0 until the later pause ends.
            return Elapsed < resumed ? 0
                : Elapsed < secondFail ? ClimbToFail(resumed, secondFail, LimitPeak(Profile.PreFailPeakMaxRatio))
                : ClimbAfterFail(secondFail + Profile.DwellSeconds);
        }

        /// <summary>The most levels that can be won by now in a phase that aims at some number of them.</summary>
        static float GetPaceLimit(float elapsed, float length, int levels)
        {
            if (length <= 0 || levels < 1)
                return 1;

            // With 5 levels in 1000 seconds, a level takes 200 * 0.85 = 170 seconds, so after 400
            // seconds the limit is 2 + 1 = 3. The added 1 allows the first level at once.
            var secondsPerLevel = Math.Min(DefaultMinSecondsPerLevel, length / levels * PaceShare);
            return secondsPerLevel <= 0 ? levels : MathF.Floor(elapsed / secondsPerLevel) + 1;
        }

        /// <summary>
        /// The upper bound is applied last, so the peak stays below the target even if that is 2.
        /// </summary>
        int LimitPeak(float ratio) => Math.Min(Math.Max(Nearest(ratio * Target), Target < ShortStreak ? 1 : 2), Target - 1);

        float ClimbCleanly()
        {
            var time = Math.Clamp(Elapsed / Duration, 0, 1);
            return Math.Min(time >= FinalShare ? Target : MathF.Floor(Curve.At(time) * Target), GetPaceLimit(Elapsed, Duration, Target));
        }

        float ClimbToFail(float start, float fail, int peak)
        {
            var (elapsed, length) = (Elapsed - start, fail - start);
            var time = length > 0 ? Math.Clamp(elapsed / length, 0, 1) : 1;
            return Math.Min(Math.Min(peak, Nearest(Curve.At(time) * peak)), GetPaceLimit(elapsed, length, peak));
        }

        /// <summary>0 until the bot starts again.</summary>
        float ClimbAfterFail(float start)
        {
            if (Elapsed < start)
                return 0;

            var levels = Math.Max(1, Nearest(Profile.PostFailRatio * Target));
            // The last climb may start near or after the end of the stage; one second at least
            // avoids a division by zero.
            var length = Math.Max(1, Duration - start);
            var time = Math.Clamp((Elapsed - start) / length, 0, 1);
            var (value, end) = (Curve.At(time), Curve.At(1));
            // Scaled by the curve's end, so that a curve ending at 0.8 still wins all the levels:
            // a value of 0.4 counts as half.
            var progress = end > 0 ? Math.Clamp(value / end, 0, 1) : value;
            var won = time >= FinalShare && Profile.PostFailRatio >= FinalShare ? levels : MathF.Floor(progress * levels);
            return Math.Min(won, GetPaceLimit(Elapsed - start, length, levels));
        }
    }
}
