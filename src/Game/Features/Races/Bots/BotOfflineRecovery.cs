namespace Races.RaceEngineModule.Scripts.Core;

/// <summary>Lets a bot that was held back while the game was closed rejoin its curve by the end of the stage.</summary>
public static class BotOfflineRecovery
{
    /// <param name="normalScore">Where the bot's curve is.</param>
    /// <param name="protectedScore">Where the bot was held back.</param>
    public static BotOfflineRecoveryState? Begin(
        float normalScore, float protectedScore, float elapsedSeconds, float durationSeconds, long stageStartTimeUtcTicks) =>
        stageStartTimeUtcTicks < 1 || elapsedSeconds >= durationSeconds || normalScore <= protectedScore ? null : new()
        {
            stageStartTimeUtcTicks = stageStartTimeUtcTicks,
            startElapsedSeconds = elapsedSeconds,
            durationSeconds = durationSeconds,
            scoreDebt = normalScore - protectedScore,
        };

    /// <returns>The score, lowered by what is left of the debt, but never below the current one.</returns>
    public static float Apply(
        BotOfflineRecoveryState? recovery, long stageStartTimeUtcTicks, float elapsedSeconds, float normalScore, float currentScore)
    {
        if (recovery is not null && recovery.stageStartTimeUtcTicks == stageStartTimeUtcTicks
            && recovery.startElapsedSeconds < recovery.durationSeconds)
        {
            var left = (recovery.durationSeconds - elapsedSeconds) / (recovery.durationSeconds - recovery.startElapsedSeconds);
            normalScore -= Math.Clamp(left, 0, 1) * recovery.scoreDebt;
        }

        return Math.Max(normalScore, currentScore);
    }
}
