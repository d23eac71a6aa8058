/*
 * Translates the engine's pause, focus and quit callbacks into ONQUIT events and stores small
 * flags in Preferences. Pausing and quitting also record whether the player was inside a level,
 * provided the save data is ready. The location is written before the event is raised, so
 * listeners run with it already stored.
 */
using System.Globalization;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Core;

/// <summary>
/// Raises the game's events for pause, focus and quit, and records where the player left. It survives scene loads and runs first, so
/// that changes made by its listeners still get into the save.
/// </summary>
[Order(ExecutionOrder.Application)]
public sealed class GameManager : Component
{
    const string AbandonedKey = "AbandonedEventTriggered";
    const string MissionStartedKey = "HasMissionStartedOnceForThisCheckpoint";

    public static GameManager? Instance => The<GameManager>();

    public bool CanAbandonedEventTrigger() => Preferences.GetFlag(AbandonedKey);

    public void SetAbandonedEventTrigger(bool value) => Preferences.SetFlag(AbandonedKey, value);

    public bool GetMissionStartedOnceForThisCheckpoint() => Preferences.GetFlag(MissionStartedKey);

    public void SetHasMissionStartedOnceForThisCheckpoint(bool value) => Preferences.SetFlag(MissionStartedKey, value);

    public void RaiseOnQuitEvent(OnQuitEventParameters parameters) => EventTypes.ONQUIT.Raise(parameters);

    protected override void WhenCreated() => Object.Survive();

    protected override void WhenPaused(bool paused)
    {
        // Until the save data is ready nothing is recorded, yet listeners and GamePauseQuitHandler
        // still learn of the pause.
        if (SaveLoadController.IsGameDataReady)
        {
            Preferences.SetFlag("Paused", paused);
            if (paused)
            {
                // The invariant culture keeps the text the same whatever calendar or separators
                // the device uses.
                Preferences.SetText("PausedDateTime", Time.UtcNow.ToString("dd.MM.yyyy", CultureInfo.InvariantCulture));
                // Comes after the two writes above because it ends with a flush, which covers them
                // too.
                RecordQuitLocation();
            }
        }

        RaiseOnQuitEvent(new(paused ? OnQuitType.OnPause : OnQuitType.OnResume));
        GamePauseQuitHandler.SetPaused(paused);
    }

    protected override void WhenFocused(bool focused) => RaiseOnQuitEvent(new(focused ? OnQuitType.OnFocus : OnQuitType.OnLostFocus));

    protected override void WhenQuitting()
    {
        // Set before the early return, so the handler knows of the quit even when no
        // GameStateManager exists, in which case no quit event is raised.
        GamePauseQuitHandler.SetQuitting();
        if (GameStateManager.Instance is null)
            return;

        if (SaveLoadController.IsGameDataReady)
            RecordQuitLocation();

        RaiseOnQuitEvent(new(OnQuitType.OnQuit));
    }

    /// <summary>A player who quits inside a level resumes there.</summary>
    static void RecordQuitLocation()
    {
        if (GameStateManager.Instance is not { } states)
            return;

        // Every state but these three counts as inside a level, so PLAYING, TUTORIAL and
        // TABLE_CHANGING give true, and so would a newly added state.
        var isInLevel = states.GetCurrentGameState() is not (GameStates.MAIN_MENU or GameStates.CHALLENGE_MODE or GameStates.LEVEL_COMPLETE);
        Preferences.SetFlag(GlobalVariables.QuitFromInGameKey, isInLevel);
        // Flushed at once, since a paused app may be ended without another callback.
        Preferences.Flush();
    }
}
