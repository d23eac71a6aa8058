namespace Quenmarsh.Vellacor.Endless;

/// <summary>Lets a panel that becomes inactive tell a pause or quit from being closed by the player.</summary>
public static class GamePauseQuitHandler
{
    public static bool IsPaused { get; private set; }

    public static bool IsQuitting { get; private set; }

    public static void SetPaused(bool paused) => IsPaused = paused;

    public static void SetQuitting() => IsQuitting = true;
}
