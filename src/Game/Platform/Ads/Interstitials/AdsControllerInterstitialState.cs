namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>The clocks and counters behind interstitials, in seconds of game time. The two static clocks survive scene reloads.</summary>
public sealed class AdsControllerInterstitialState
{
    public const float RetryTimerLimitAfterFailedToShow = 20;
    public const float ShowAdbreakTimerLimit = 50;

    /// <summary>Since the last touch or show request.</summary>
    public static float GameIdleTimer { get; set; }

    /// <summary>Since the last completed ad, interstitial or rewarded.</summary>
    public static float PassedTimeAfterLastAdShow { get; set; }

    /// <summary>No interstitial is tried while this is above 0.</summary>
    public float RetryTimerAfterFailedToShow { get; set; }

    /// <summary>The ad-break panel is left out while this is above 0.</summary>
    public float ShowAdbreakTimer { get; set; }

    public int ShowedInterstitialCount { get; set; }

    /// <summary>The interstitial count for which the intent was last reported.</summary>
    public int LastInterCountForEvent { get; set; } = -1;

    public float TimeSinceLevelStart { get; private set; }

    public bool IsLevelTimerRunning { get; private set; }

    public void ResetLevelTimer(bool isRunning) => (TimeSinceLevelStart, IsLevelTimerRunning) = (0, isRunning);

    public void TickLevelTimer(float seconds) => TimeSinceLevelStart += IsLevelTimerRunning ? seconds : 0;

    public void TickCountdowns(float seconds)
    {
        ShowAdbreakTimer = Math.Max(0, ShowAdbreakTimer - seconds);
        RetryTimerAfterFailedToShow = Math.Max(0, RetryTimerAfterFailedToShow - seconds);
    }
}

public enum AdsInterstitialType : byte { None, NOTOUCH, MAXTIMERLIMIT, IntersInLevel, LevelComplete }

public enum AdsInterstitialLocation { None, RESTART, CLEVEL_COMPLETE, CLEVEL_FAIL, CLEVEL_CLOSE, RETURNHOMEPAGE, LEVEL_COMPLETE, LEVEL, LEVEL_QUIT }
