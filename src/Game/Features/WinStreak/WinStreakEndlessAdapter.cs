namespace Quenmarsh.Vellacor.Endless;

/// <summary>The win streak. It isn't active yet.</summary>
[StandIn("win streak")]
public sealed class WinStreakEndlessAdapter : Component
{
    public static WinStreakEndlessAdapter? Instance => The<WinStreakEndlessAdapter>();

    /// <summary>Has the player a streak to show when a level ends?</summary>
    public bool CanShowWinstreakForLevelEnd => false;

    public bool WinStreakIsActive(bool controlForFail) => false;

    public int GetWinCount() => 0;
}
