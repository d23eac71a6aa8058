namespace Quenmarsh.Vellacor.Endless;

/// <summary>Tells panels that go inactive whether the player closed them, or the program paused or quit.</summary>
public static class GamePauseQuitHandler
{
    static bool isPaused;
    static bool isQuitting;

    public static bool IsPaused => isPaused;

    public static bool IsQuitting => isQuitting;

    public static void SetPaused(bool paused) => isPaused = paused;

    public static void SetQuitting() => isQuitting = true;
}
