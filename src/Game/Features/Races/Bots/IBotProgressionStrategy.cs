using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceEngineModule.Scripts.Core;

/// <summary>What a strategy knows of a bot and its stage.</summary>
/// <param name="BotIndex">The bot's place among the stage's bot configurations.</param>
/// <param name="IsOnline">False while catching up for the time that the game was closed.</param>
/// <param name="StageStartUtcTicks">0 if unknown.</param>
public readonly record struct BotStep(
    float CurrentScore, float ElapsedSeconds, float DurationSeconds, float PlayerScore, float TargetGoal, RaceConfiguration Config,
    BotConfig Bot, int BotIndex, bool IsOnline, int StageIndex, long StageStartUtcTicks);

/// <summary>Computes a bot's score from the time and the player's score. Equal steps give equal scores.</summary>
public interface IBotProgressionStrategy
{
    /// <summary>Bots can fall back to 0.</summary>
    bool CanLoseStreak { get; }

    float CalculateNextScore(in BotStep step);

    /// <summary>Bots can fall back to 0 in this stage, so they don't make up for the time that the game was closed.</summary>
    bool CanLoseStreakOnStage(RaceConfiguration config, int stageIndex);
}
