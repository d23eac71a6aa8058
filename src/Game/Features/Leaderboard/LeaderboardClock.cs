namespace Quenmarsh.Vellacor.Endless;

/// <summary>The clock of the leaderboards and the weekly contest.</summary>
public static class LeaderboardClock
{
    /// <summary>Replaces the device's local time while set.</summary>
    public static Func<DateTime>? NowProvider { get; set; }

    public static DateTime Now => NowProvider?.Invoke() ?? Time.LocalNow;

    public static DateTime Today => Now.Date;

    public static void ResetToDevice() => NowProvider = null;
}
