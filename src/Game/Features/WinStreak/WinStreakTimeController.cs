using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>Knows the bounds of the current cycle, and closes a cycle whose time is over.</summary>
public sealed partial class WinStreakTimeController : Component
{
    const float CheckSeconds = 1;

    public static WinStreakTimeController? Instance => The<WinStreakTimeController>();

    /// <summary>Negative after the end.</summary>
    public TimeSpan TimeLeft => GetWinStreakDurationTime() - CloudEventClock.Now;

    /// <summary>The player's cycle has run out and isn't closed yet.</summary>
    public bool HasExpired =>
        WinStreakEndlessAdapter.IsOffered && WinStreakEndlessAdapter.IsSystemActive && TimeLeft <= TimeSpan.Zero
        && !WinStreakEndlessAdapter.IsFinishedWaiting;

    static SaveLoadController Save => SaveLoadController.Instance!;
    static WinStreakManager Manager => WinStreakManager.Instance!;

    /// <summary>Today's midnight while no cycle runs; so is the end.</summary>
    public DateTime GetCurrentCycleStartDate() => CalendarBounds()?.Start ?? CloudEventClock.Today;

    public DateTime GetCurrentCycleEndDate() => CalendarBounds()?.End ?? CloudEventClock.Today;

    public DateTime GetWinStreakDurationTime() => Save.GetWinStreakDurationTime();

    /// <summary>Stores the end of the calendar's cycle, or now if none runs.</summary>
    public void SetWinStreakDurationTime() => Save.SetWinStreakDurationTime(CalendarBounds()?.End ?? CloudEventClock.Now);

    public Phrase GetDurationTime() => TimeDisplayHelper.GetFormattedTime(TimeLeft);

    /// <summary>Closes an expired cycle, unless it still owes a gift; that is paid on the home page first.</summary>
    public void CheckAndRefreshExpiredDuration()
    {
        if (!HasExpired || Manager.OwesGift)
            return;

        Runs.Keep();
        Manager.ResetLevel(willGiftsReset: true);
        Save.SetWinStreakNextStartTime(CloudEventClock.Now);
    }

    /// <summary>The player has seen that the cycle is finished.</summary>
    public void CompleteExpiredSession()
    {
        Save.SetWinStreakFinishedWaiting(false);
        Runs.Keep();
        HandleWinStreakExpiration();
    }

    /// <summary>Closes the cycle as failed and moves on to the next streak type.</summary>
    public void HandleWinStreakExpiration()
    {
        Save.SaveLevelIndex(Save.GetLevelIndex() + 1);
        Manager.ResetLevel(willGiftsReset: true);
        if (TimeLeft > TimeSpan.Zero && LiveOpsCalendarBasicRegistry.IsLiveOpActiveToday(LiveOpKey.WinStreak))
            Save.SetWinStreakNextStartTime(CloudEventClock.Now);

        Manager.FallBack();
        WinstreakEventListener.StartNextMission();
    }

    protected override void WhenStarted()
    {
        if (GlobalVariables.GameData is not null)
        {
            FollowClock();
            CheckAndRefreshExpiredDuration();
        }

        Tweens.Every(this, CheckSeconds, CheckExpiry).Unscaled();
    }

    static (DateTime Start, DateTime End)? CalendarBounds() =>
        LiveOpsCalendarBasicRegistry.TryGetActiveCycleBounds(LiveOpKey.WinStreak, out var start, out var end) ? (start, end) : null;

    /// <summary>A cycle that runs out during play stops counting at once, and is closed on the home page.</summary>
    void CheckExpiry()
    {
        if (!HomeTurn.IsOnMainPage)
            return;

        FollowClock();
        if (!HasExpired)
            return;

        if (WinStreakManager.WinStreakShowFinishedState)
        {
            Save.SetWinStreakFinishedWaiting(true);
            WinStreakEndlessAdapter.Instance!.CheckMainMenuButton();
        }
        else
        {
            WinStreakTurns.Instance!.CycleEnd.RequestForThisVisit();
        }
    }
}
