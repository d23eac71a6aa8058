/*
 * Turns a bot's elapsed time into a score that follows its archetype's curve. CalculateNextScore
 * first waits for the varied start delay, then maps the rest of the stage to a time from 0 to 1
 * and asks GetArchetypeScore for the wanted score. That score passes the limits for the player's
 * lead, for offline play and for the pace, in this order, and the current score is the lower bound
 * at the end. Nothing is stored here, so the caller has to pass the last score in with each step.
 */
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceEngineModule.Scripts.Core;

/// <summary>Bots follow the curve of their archetype, with some regard to the player's score. Their scores never fall.</summary>
public sealed class StandardBotProgressionStrategy(RaceBotSimulationSettingsAsset? settings = null) : IBotProgressionStrategy
{
    const float Percent = 100;

    // The start delay.
    const float DelayVariation = 0.1f;
    const float LeastDelayVariation = 1;
    const float MostDelayVariation = 60;
    const int DelaySeedFactor = 1337;
    const int DelaySeedOffset = 7;

    // The archetypes.
    const float JumpShare = 0.05f;
    const float FinalShare = 0.98f;
    const float StalkerTrailingScoreOffset = 1.5f;
    const float StalkerShare = 0.5f;
    const float RubberbandExponentBehind = 0.9f;
    const float RubberbandExponentAhead = 1.1f;
    const float BurstWidth = 0.012f;
    /// <summary>
    /// Four full waves over the stage. With BurstWidth, the shifted time runs at about 0.7 to 1.3
    /// times the normal speed and so never goes backwards.
    /// </summary>
    const float BurstFrequency = 8 * MathF.PI;
    const float PanicShare = 0.05f;
    const float PushCycle = 0.12f;
    const float PushLength = 0.166f;
    /// <summary>
    /// An eighth of the bot's share per push. Eight cycles of 0.12 end at 0.96, shortly before the
    /// stage does.
    /// </summary>
    const float PushShare = 0.125f;
    const float WeakExcessShare = 0.25f;

    // The pace.
    const float MaxBotSecondsPerLevelBarrier = 300;
    const float PaceShare = 0.85f;

    public bool CanLoseStreak => false;

    public bool CanLoseStreakOnStage(RaceConfiguration config, int stageIndex) => false;

    public float CalculateNextScore(in BotStep step)
    {
        var delay = GetDelay(step.Bot.startDelaySeconds, step.BotIndex);
        if (step.ElapsedSeconds < delay)
            return 0;

        var active = step.DurationSeconds - delay;
        // If the delay takes up the whole stage, the bot counts as being at its end.
        var time = active > 0 ? Clamp01((step.ElapsedSeconds - delay) / active) : 1;
        var share = step.Bot.targetCompletionPercentage > 0 ? step.Bot.targetCompletionPercentage / Percent : 1;
        // In an unlimited race the goal moves with time or the player, whichever is further: with
        // a goal of 100, time 0.3, 40 points for the player and a share of 0.9, the aim is 36.
        var aim = Math.Max(1, share * (step.Config.isUnlimitedScoreRace ? Math.Max(time * step.TargetGoal, step.PlayerScore) : step.TargetGoal));

        var score = LimitToPlayer(step, GetArchetypeScore(step, time, share, aim), aim);
        if (!step.IsOnline)
            score = LimitOffline(step, score);

        // The pace comes after the other limits, so a bot that is pulled up to the player still
        // needs its time for each point.
        return Math.Max(step.CurrentScore, LimitPace(step, score, step.ElapsedSeconds - delay, active, time));
    }

    static float Clamp01(float value) => Math.Clamp(value, 0, 1);

    /// <summary>Bots of one group start at slightly different moments, always the same ones.</summary>
    static float GetDelay(float seconds, int botIndex)
    {
        if (seconds <= 0)
            return 0;

        // A tenth of the delay, but 1 to 60 seconds: 5 seconds vary by 1, 300 by 30 and 3600 by
        // 60.
        var variation = Math.Clamp(DelayVariation * seconds, LeastDelayVariation, MostDelayVariation);
        return Math.Max(0, seconds + new DeterministicRng(botIndex * DelaySeedFactor + DelaySeedOffset).NextRange(-variation, variation));
    }

    /// <summary>The curve's value as a share of its end. Some archetypes never reach their target, so theirs isn't scaled.</summary>
    float GetProgress(BotArchetype archetype, float time)
    {
        var curve = BotArchetypeHelper.GetCurve(archetype, settings);
        var (value, end) = (curve.At(time), curve.At(1));
        return archetype is BotArchetype.ComebackRival or BotArchetype.EarlyBurnout or BotArchetype.StuntedStart || end <= 0
            ? value
            : Clamp01(value / end);
    }

    float GetArchetypeScore(in BotStep step, float time, float share, float aim)
    {
        var (archetype, player, target) = (step.Bot.archetype, step.PlayerScore, step.TargetGoal);
        var score = GetProgress(archetype, time) * aim;
        switch (archetype)
        {
            case BotArchetype.ChaoticRival:
                var jump = Math.Max(JumpShare * target, 1);
                // Rounds down to whole jumps: with a target of 200 a jump is 10, so 57 becomes 50.
                // Near the end the aim is given out in full, as rounding could leave the bot short
                // of it.
                return time >= FinalShare ? aim : jump * MathF.Floor(score / jump);
            case BotArchetype.StalkerRival:
                // Half of the curve's score, or 1.5 points behind the player if that is more, up
                // to the aim.
                return Math.Max(score * StalkerShare, Math.Clamp(player - StalkerTrailingScoreOffset, 0, aim));
            case BotArchetype.RubberbandRacer:
                // Time lies between 0 and 1, so an exponent below 1 moves it forward: 0.5 becomes
                // about 0.54 when the bot is behind and 0.47 when it is ahead.
                var exponent = score < player ? RubberbandExponentBehind : RubberbandExponentAhead;
                return aim * BotArchetypeHelper.GetCurve(archetype, settings).At(Clamp01(MathF.Pow(time, exponent)));
            case BotArchetype.BurstRacer:
                return aim * BotArchetypeHelper.GetCurve(archetype, settings).At(Clamp01(time + BurstWidth * MathF.Sin(BurstFrequency * time)));
            // Applies only while the player is behind by less than 5% of the target; the bot then
            // takes its score from a slightly later time. Otherwise the default case is used.
            case BotArchetype.PanicRival when player < score && score - PanicShare * target < player:
                return Math.Max(score, aim * GetProgress(archetype, Clamp01(time + PanicShare)));
            case BotArchetype.SluggishFalter:
                return GetPushes(time, share) * target;
            default:
                return score;
        }
    }

    /// <summary>Eight short pushes, each followed by a pause.</summary>
    static float GetPushes(float time, float share)
    {
        var cycles = time / PushCycle;
        var push = share * PushShare;
        var fraction = cycles - MathF.Floor(cycles);
        // At time 0.3 with a share of 0.8, 2.5 cycles have passed and a push is worth 0.1: two are
        // complete and the third is already in its pause, which gives 0.3.
        return Math.Min(share, push * MathF.Floor(cycles) + (fraction < PushLength ? fraction / PushLength * push : push));
    }

    /// <summary>Strong bots don't let the player get far ahead, and weak ones don't run away.</summary>
    static float LimitToPlayer(in BotStep step, float score, float aim)
    {
        var (player, target) = (step.PlayerScore, step.TargetGoal);
        // Once the player passes the goal of an unlimited race, the allowed distances grow in
        // proportion: twice the goal doubles them.
        var scale = target > 0 && step.Config.isUnlimitedScoreRace && player > target ? player / target : 1;
        if (step.Bot.archetype is BotArchetype.ComebackRival or BotArchetype.LeaderThreat)
        {
            var trail = player - scale * step.Config.GetCatchUpThreshold(target);
            return score < trail ? Math.Min(trail, aim) : score;
        }

        if (step.Bot.archetype != BotArchetype.WeakRival || step.Config.GetBigLossLeadLimit(target) is not (> 0 and var lead))
            return score;

        var line = player + scale * lead;
        // Only a quarter of the excess counts: with the player at 10 and a lead of 4, a score of
        // 18 becomes 15.
        return score > line ? line + (score - line) * WeakExcessShare : score;
    }

    static float LimitOffline(in BotStep step, float score)
    {
        if (step.Config.offlineSimulationCapPercentage is not (> 0 and < Percent and var cap))
            return score;

        var line = cap / Percent * step.TargetGoal + step.PlayerScore;
        // With a cap of 20%, a goal of 100 and the player at 30, the line is 50. Slowing by 75%
        // turns a score of 70 into 55.
        return score > line ? line + (score - line) * (1 - Clamp01(step.Config.offlineSimulationCapSlowingPercentage / Percent)) : score;
    }

    /// <summary>A bot needs some time for each point, so that no sudden jump wins a short stage.</summary>
    static float LimitPace(in BotStep step, float score, float elapsed, float active, float time)
    {
        // The last 2% of the stage are exempt, so the pace can't keep a bot from its final score.
        if (step.TargetGoal <= 0 || active <= 0 || time >= FinalShare)
            return score;

        var secondsPerPoint = Math.Min(active / step.TargetGoal * PaceShare, MaxBotSecondsPerLevelBarrier);
        return secondsPerPoint > 0 ? Math.Min(score, MathF.Floor(elapsed / secondsPerPoint) + 1) : score;
    }
}
