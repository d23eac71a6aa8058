namespace Races.RaceEngineModule.Scripts.Core;

/// <summary>The points that a bot was denied while the game was closed, and gets back over time.</summary>
public sealed class BotOfflineRecoveryState
{
    /// <summary>The stage that this belongs to.</summary>
    public long stageStartTimeUtcTicks;

    public float startElapsedSeconds;
    public float durationSeconds;
    public float scoreDebt;
}
