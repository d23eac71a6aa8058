namespace Quenmarsh.Vellacor.Endless;

/// <summary>The game is always in exactly one of these.</summary>
public enum GameStates : byte
{
    /// <summary>The home page.</summary>
    MAIN_MENU,
    PLAYING,
    PAUSE,
    SETTINGS,
    LEVEL_COMPLETE,
    LEVEL_FAIL,
    TUTORIAL,
    TABLE_CHANGING,
    CHALLENGE_MODE,
    UI_SHOWING,
}
