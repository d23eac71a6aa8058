namespace Quenmarsh.Vellacor.Endless;

/// <summary>Counts the time of a challenge level down while its object is active, and fails the level when it runs out.</summary>
public sealed class ChallengeModeTimerController : Component
{
    /// <summary>At these times the clock is heard, as the level ends soon.</summary>
    static readonly int[] warnings = [10, 5, 4, 3, 2, 1];

    float maxTimer = 1;
    int shownSeconds = -1;

    public static ChallengeModeTimerController? Instance => The<ChallengeModeTimerController>();

    /// <summary>In seconds.</summary>
    public float TimeLeft { get; private set; }

    /// <summary>The clock stands while a purchase covers the board.</summary>
    static bool IsBuying => TheCreated<BuyBoosterMenu>() is { Object.IsActive: true } || ShopController.IsOpen;

    /// <summary>Whole minutes and seconds, such as "01:30".</summary>
    public static string Format(float seconds) => $"{(int)seconds / 60:00}:{(int)seconds % 60:00}";

    public void SetMaxTimer(float seconds) => (maxTimer, shownSeconds) = (seconds, -1);

    public void SetTimerLeftValue(float seconds)
    {
        TimeLeft = seconds;
        var area = ChallengeModeUI.Shown?.ChallengeLevelTimerArea;
        area?.SetSliderFillAmount(seconds / maxTimer);
        if (shownSeconds == (int)seconds)
            return;

        shownSeconds = (int)seconds;
        area?.SetCounterTextValue(shownSeconds);
    }

    public void AddTime(int seconds) => SetTimerLeftValue(TimeLeft + seconds);

    protected override void EachFrame()
    {
        if (ChallengeModeGamePlayManager.Instance is not { IsRunning: true } flow || IsBuying)
            return;

        var secondsBefore = (int)TimeLeft;
        SetTimerLeftValue(Math.Max(0, TimeLeft - Time.Delta));
        if (shownSeconds < secondsBefore && warnings.Contains(shownSeconds))
            Kit.SoundPlayer(this, "time-short");

        // A merge that began in time is played to its end.
        if (TimeLeft == 0 && !flow.IsMerging)
            flow.FailLevel(ChallengeLevelFailReason.TimeConsumed);
    }
}
