using LiveOpCalendar;
using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Counts the cycle down and ends it: on the home page only, so that a level in play still counts.</summary>
public sealed partial class MergeComboTimeController : Component
{
    /// <summary>The delay that other listeners leave between the events of the end.</summary>
    const int DelayBetweenEvents = 300;

    const int UsualDays = 3;
    const float CheckSeconds = 1;
    const float PlayTimeStepSeconds = 30;

    /// <summary>A cycle that ended while the program was closed ends this long after the start.</summary>
    const float OfflineEndDelaySeconds = 4;

    float sinceCheck;
    float eventPlayTime;
    double earliestEnd;
    bool hasEndedOffline;

    public static MergeComboTimeController? Instance => The<MergeComboTimeController>();

    /// <summary>Never more than the whole cycle, as one that was joined on a wrong clock can begin after now.</summary>
    public static TimeSpan TimeLeft
    {
        get
        {
            if (MergeComboTargetTimer is not { } end || end <= CloudEventClock.Now)
                return TimeSpan.Zero;

            var left = end - CloudEventClock.Now;
            return left.TotalDays > UsualDays && Joined is { IsAhead: true } run ? run.End - run.Start : left;
        }
    }

    /// <summary>Whole hours.</summary>
    public static int RemainingHours => (int)TimeLeft.TotalHours;

    static MergeComboController Combo => MergeComboController.Instance!;

    /// <summary>Until the end of the calendar's cycle.</summary>
    public void ResetTimer() => SetTarget(Cycle.Current(LiveOpKey.ComboRush)?.End ?? CloudEventClock.Now);

    /// <summary>As long as the configuration says, and at least an hour.</summary>
    public void ResetTimerForDevelopmentTestSession() => SetTarget(CloudEventClock.Now.AddHours(Math.Max(1, MergeComboController.Setup.EventDurationAsHour)));

    /// <summary>Ends the cycle now. The points that are still to be shown count first, and the resets come last.</summary>
    public void TimeOver(int delayBetweenEvents = DelayBetweenEvents)
    {
        if (!Combo.IsRunning)
            return;

        var isOffline = hasEndedOffline;
        hasEndedOffline = false;
        if (TimeLeft > TimeSpan.Zero)
            MergeComboTargetTimer = CloudEventClock.Now;

        Runs.Keep();
        var parameters = new MergeComboTimerOverParameters(delayBetweenEvents);
        MergeComboProgress.Instance!.CollectAll();
        MergeComboRaceController.Instance!.UpdateRivalRacers();
        Log.Info("ComboRushTimer False");
        MergeComboPushNotificationController.ClearAll();
        (isOffline ? EventTypesMergeCombo.MergeComboCompletedOffline : EventTypesMergeCombo.MergeComboCompletedOnline).Raise(isOffline ? null : parameters);
        MergeComboSettingsProvider.GetSettings().SetLoopIndex(MergeComboRaceController.Instance.PlayerNumber + 1);
        MergeComboRewardController.Instance!.EndCycle();
        OnMergeComboTimeOver();
        Flush();
        (isOffline ? EventTypesMergeCombo.MergeComboTimerOverWhenOffline : EventTypesMergeCombo.MergeComboTimeOver).Raise(isOffline ? null : parameters);
    }

    protected override void WhenStarted()
    {
        if (GlobalVariables.GameData is not null)
            FollowClock();

        if (Combo.IsRunning && TimeLeft == TimeSpan.Zero)
            (hasEndedOffline, earliestEnd) = (true, Time.Unscaled + OfflineEndDelaySeconds);
    }

    protected override void EachFrame()
    {
        sinceCheck += Time.Delta;
        if (sinceCheck < CheckSeconds)
            return;

        Check(sinceCheck);
        sinceCheck = 0;
    }

    void Check(float seconds)
    {
        if (HomeTurn.IsOnMainPage)
            FollowClock();

        if (!Combo.IsRunning)
            return;

        if (TimeLeft > TimeSpan.Zero && !MergeComboRewardController.RewardsOver)
            CountPlayTime(seconds);
        else if (GameStateManager.IsAtHome && Time.Unscaled >= earliestEnd)
            TimeOverUnlessUnpaid();
    }

    /// <summary>Without the race, the last points can fill a milestone. Its reward is claimed first.</summary>
    void TimeOverUnlessUnpaid()
    {
        var rewards = MergeComboRewardController.Instance!;
        if (!Combo.MergeComboRaceActive && !rewards.HasUnpaidMilestone)
            MergeComboProgress.Instance!.CollectAll();

        if (!rewards.HasUnpaidMilestone)
            TimeOver();
        else if (!HomeTurn.IsOpen<MergeComboRewardClaimCanvas>())
            EventTypesMergeCombo.MergeComboRewardGain.Raise();
    }

    void CountPlayTime(float seconds)
    {
        eventPlayTime += seconds;
        if (eventPlayTime < PlayTimeStepSeconds)
            return;

        MergeComboEventPlayTime += eventPlayTime;
        eventPlayTime = 0;
    }

    static void SetTarget(DateTime end)
    {
        MergeComboTargetTimer = end;
        MergeComboNextOfferTime = end.AddDays(1);
        MergeComboEventPlayTime = 0;
    }
}
