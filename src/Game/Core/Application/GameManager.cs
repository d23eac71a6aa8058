using System.Globalization;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor.Core;

/// <summary>
/// Turns what happens to the program into the game's own events, and notes where the player left. Lives as long as the program,
/// and hears everything before the others do: what they change on leaving must still get into the save.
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
        if (SaveLoadController.IsGameDataReady)
        {
            Preferences.SetFlag("Paused", paused);
            if (paused)
            {
                Preferences.SetText("PausedDateTime", Time.UtcNow.ToString("dd.MM.yyyy", CultureInfo.InvariantCulture));
                NoteWhereThePlayerLeft();
            }
        }

        RaiseOnQuitEvent(new(paused ? OnQuitType.OnPause : OnQuitType.OnResume));
        GamePauseQuitHandler.SetPaused(paused);
    }

    protected override void WhenFocused(bool focused) => RaiseOnQuitEvent(new(focused ? OnQuitType.OnFocus : OnQuitType.OnLostFocus));

    protected override void WhenQuitting()
    {
        GamePauseQuitHandler.SetQuitting();
        if (GameStateManager.Instance is null)
            return;

        if (SaveLoadController.IsGameDataReady)
            NoteWhereThePlayerLeft();

        RaiseOnQuitEvent(new(OnQuitType.OnQuit));
    }

    /// <summary>Who leaves from inside a level comes back into it.</summary>
    static void NoteWhereThePlayerLeft()
    {
        if (GameStateManager.Instance is not { } states)
            return;

        var isInLevel = states.GetCurrentGameState() is not (GameStates.MAIN_MENU or GameStates.CHALLENGE_MODE or GameStates.LEVEL_COMPLETE);
        Preferences.SetFlag(GlobalVariables.QuitFromInGameKey, isInLevel);
        Preferences.Flush();
    }
}
