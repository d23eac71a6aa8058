using Quenmarsh.Vellacor.Endless.Timer;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Counts down to the end of the season on its object's time chip, and announces the end once.</summary>
public sealed class CollectionSeasonTimerUI : Component
{
    const float CALENDAR_CHECK_INTERVAL = 1;

    TimeChip chip = null!;
    bool isSeasonEnded;
    double nextCalendarCheckTime;

    static bool HasPendingTransition => CollectionManager.Instance?.HasPendingOfflineTransition == true;

    public void TriggerSeasonEnd()
    {
        StopTimerForTransition();
        Log.Warning("<color=red>[CollectionSeasonTimer] Season duration has expired! Starting transition...</color>");
        CollectionEventTypes.SEASON_ENDED.Raise();
    }

    protected override void BuildLook() => chip = Object.Get<TimeChip>()!;

    protected override void WhenActive()
    {
        this.Listen(CollectionEventTypes.NEW_SEASON_STARTED, ResetTimer);
        this.Listen(CollectionEventTypes.SEASON_ENDED, StopTimerForTransition);
        ResetTimer();
    }

    protected override void EachFrame()
    {
        if (isSeasonEnded || Time.Unscaled < nextCalendarCheckTime || AlbumState.Season is null)
            return;

        nextCalendarCheckTime = Time.Unscaled + CALENDAR_CHECK_INTERVAL;
        var left = CollectionManager.TimeLeft;
        chip.Text = TimeDisplayHelper.GetFormattedTime(left);
        chip.IsUrgent = left.TotalHours < 1;

        // An open page, chest or pack belongs to the old season, so the end waits until it is closed.
        if (HasPendingTransition && UIShowController.Instance is not { IsShowingUI: true })
            TriggerSeasonEnd();
    }

    void ResetTimer() => (isSeasonEnded, nextCalendarCheckTime) = (false, 0);

    void StopTimerForTransition()
    {
        isSeasonEnded = true;
        chip.Text = "";
    }
}
