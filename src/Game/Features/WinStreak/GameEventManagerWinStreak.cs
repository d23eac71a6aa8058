namespace Quenmarsh.Vellacor.Endless;

/// <summary>The win streak's bus.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class GameEventManagerWinStreak : EventBus<EventTypesWinstreak>
{
    public static GameEventManagerWinStreak? Instance => The<GameEventManagerWinStreak>();
}

public enum EventTypesWinstreak { None, STARTED, FAILED, COMPLETE, STEP, STREAK_INCREASED, CHECKPOINT_REACHED }

/// <summary>Payload of all events but <c>CHECKPOINT_REACHED</c>.</summary>
/// <param name="LevelIndex">The win count; for <c>FAILED</c> the one before the fall.</param>
public sealed record WinstreakCustomParameters(
    int PreviousLevelIndex = 0, int LevelIndex = 0, WinStreak.GiftData? GiftData = null, bool IsCompleteWinStreak = false);
