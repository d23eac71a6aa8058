using static Quenmarsh.Vellacor.Endless.EventManager;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Reports play time as "timer levels" of 30 seconds each: one count overall, and one that restarts with every table.</summary>
public sealed class EVentLevelSystem : Component
{
    const int NextLevelTime = 30;

    // Static, so that a level restart keeps the seconds already played.
    public static float timeElapsed;
    public static float timeElapsedForTableLevel;

    public static EVentLevelSystem? Instance => The<EVentLevelSystem>();

    static PlayerData? Player => GlobalVariables.GameData?.Player;

    public void ResetTimerTableLevel()
    {
        Player?.TimerTableLevel = 1;
        SendFirstTimerTableLevel();
    }

    protected override void WhenStarted()
    {
        if (Player?.TimerLevel == 1)
            EventManager.Instance?.SendProgressionEventForTimerLevel(ProgressionTypes.START, 1);
        if (Player?.TimerTableLevel == 1)
            SendFirstTimerTableLevel();
    }

    protected override void EachFrame()
    {
        if (GameStateManager.Instance?.GetCurrentGameState() is not (GameStates.PLAYING or GameStates.TUTORIAL)
            || Player is not { } player || EventManager.Instance is not { } hub)
        {
            return;
        }

        if (Advance(ref timeElapsed))
        {
            hub.SendProgressionEventForTimerLevel(ProgressionTypes.COMPLETE, player.TimerLevel);
            hub.SendProgressionEventForTimerLevel(ProgressionTypes.START, ++player.TimerLevel);
        }

        if (Advance(ref timeElapsedForTableLevel))
        {
            hub.SendProgressionEventForTimerTableLevel(ProgressionTypes.COMPLETE, player.TimerTableLevel);
            hub.SendProgressionEventForTimerTableLevel(ProgressionTypes.START, ++player.TimerTableLevel);
        }
    }

    static void SendFirstTimerTableLevel()
    {
        timeElapsedForTableLevel = 0;
        EventManager.Instance?.SendProgressionEventForTimerTableLevel(ProgressionTypes.START, 1);
    }

    /// <returns>True if a timer level has ended; the timer is then reset.</returns>
    static bool Advance(ref float seconds)
    {
        seconds += Time.Delta;
        if (seconds <= NextLevelTime)
            return false;

        seconds = 0;
        return true;
    }
}
