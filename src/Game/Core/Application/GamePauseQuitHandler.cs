namespace Quenmarsh.Vellacor.Endless;

/// <summary>Tells panels that go inactive whether the player closed them, or the program paused or quit.</summary>
public static class GamePauseQuitHandler
{
    public static bool IsPaused { get; private set; }

    public static bool IsQuitting { get; private set; }

    public static void SetPaused(bool paused) => IsPaused = paused;

    public static void SetQuitting() => IsQuitting = true;
}
