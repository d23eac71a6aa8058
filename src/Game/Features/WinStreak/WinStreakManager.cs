namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The ladder of one cycle: wins climb it, and a fail falls back to the last checkpoint step.</summary>
public sealed partial class WinStreakManager : Component
{
    /// <summary>Reported for a completed ladder, whatever its length.</summary>
    public const int FullLadderSteps = 50;

    /// <summary>Between the end of a cycle and the first win that counts.</summary>
    public static readonly TimeSpan PauseAfterReset = TimeSpan.FromMinutes(15);

    /// <summary>If set, an expired cycle shows as finished until the player closes its ladder.</summary>
    public static bool WinStreakShowFinishedState { get; set; }

    public static WinStreakManager? Instance => The<WinStreakManager>();

    /// <summary>The last fail lost nothing, as the count stood on a checkpoint step.</summary>
    public bool IsLastFailProtected { get; set; }

    public bool WasProgressLostInLastFail { get; set; }

    public bool IsHomeButtonVisible =>
        Adapter.ShouldShowPendingInitialOfferIcon() || (Adapter.ShouldShowWinStreakIcon() && Adapter.WinStreakIsActive(controlForFail: false));

    /// <summary>The mission report of the step that the player is working on.</summary>
    public static EventMission Mission => new(LiveOpMissionEvents.LiveOpTypes.WINSTREAK, StepCount: WinCount + 1);

    static SaveLoadController Save => SaveLoadController.Instance!;
    static WinStreakEndlessAdapter Adapter => WinStreakEndlessAdapter.Instance!;
    static WinStreakTimeController Timer => WinStreakTimeController.Instance!;
    static int WinCount => Save.GetWinCount();

    public void OnStarted() => EventTypesWinstreak.STARTED.Raise(new WinstreakCustomParameters(LevelIndex: WinCount));

    /// <summary>Counts one win, unless the ladder is full.</summary>
    public void OnLevelComplete()
    {
        (IsLastFailProtected, WasProgressLostInLastFail) = (false, false);
        if (CanGiveFinalReward())
            return;

        Climb();
        GlobalVariables.GameData.WinstreakMaxWinLifeTime = Math.Max(GlobalVariables.GameData.WinstreakMaxWinLifeTime, WinCount);
        if (IsOnCheckpointStep)
            EventTypesWinstreak.CHECKPOINT_REACHED.Raise();

        SendMissionEvent();
        Adapter.CheckMainMenuButton();
    }

    /// <summary>Drops the count to the last checkpoint step. Claimed gifts stay claimed.</summary>
    public void OnLevelFailed()
    {
        Mission.SendFailed("level_fail");
        FallBack();
        Mission.SendStarted();
    }

    /// <summary>Also after the end of a cycle, which <see cref="ResetLevel"/> has reported.</summary>
    public void FallBack()
    {
        var checkpoint = Save.GetLastCheckpoint();
        (IsLastFailProtected, WasProgressLostInLastFail) = (WinCount == checkpoint, WinCount > checkpoint);
        EventTypesWinstreak.FAILED.Raise(new WinstreakCustomParameters(LevelIndex: WinCount));
        Save.SetWinCount(checkpoint);
    }

    /// <summary>Closes the cycle. A full ladder was reported with its last win; any other has run out of time.</summary>
    public void ResetLevel(bool willGiftsReset)
    {
        if (willGiftsReset && Adapter.HasJoined && !CanGiveFinalReward())
            Mission.SendFailed("time_over");

        WinStreakPushNotificationController.ClearAll();
        Timer.SetWinStreakDurationTime();
        Save.SetWinCount(0);
        Save.SetLastCheckpoint(0);
        if (willGiftsReset)
        {
            ResetGifts();
            Save.SetWinStreakNextStartTime(CloudEventClock.Now + PauseAfterReset);
            WinStreakEndlessAdapter.IsOffered = false;
        }

        Adapter.CheckMainMenuButton();
    }

    public void ActivationMainMenuButton() => TheCreated<WinStreakButtonController>()?.Refresh();

    public void OfferWinStreakUI(bool showNow, bool showOfferCanvasFirst) =>
        Adapter.OfferWinStreakUI(showOfferCanvasFirst ? WinStreakOfferCanvas.Instance! : WinStreakUI.Instance!, showNow);

    public void OpenWinStreakUI() => OfferWinStreakUI(showNow: true, showOfferCanvasFirst: false);

    bool IsOnCheckpointStep => GetGiftDataByLevelIndex(WinCount) is { IsCheckpoint: true };

    /// <summary>Stores the whole step before anybody hears of it, as a listener may flush the preferences.</summary>
    void Climb()
    {
        Save.IncreaseWinCount();
        if (IsOnCheckpointStep)
            Save.SetLastCheckpoint(WinCount);

        EventTypesWinstreak.STREAK_INCREASED.Raise(new WinstreakCustomParameters(PreviousLevelIndex: WinCount - 1, LevelIndex: WinCount));
    }

    static void ResetGifts()
    {
        Save.ClearClaimedGifts();
        Save.SaveFirstEnter(0);
        Save.SetLastShownLevel(0);
        WinStreakUI.ResetAnimationTracking();
    }

    void SendMissionEvent()
    {
        var step = new WinstreakCustomParameters(LevelIndex: WinCount, GiftData: GetLastUnClaimedGiftData(), IsCompleteWinStreak: CanGiveFinalReward());
        if (step.IsCompleteWinStreak)
        {
            GlobalVariables.GameData.WinstreakWinCount++;
            EventTypesWinstreak.COMPLETE.Raise(step);
            (Mission with { StepCount = FullLadderSteps }).SendCompleted();
            return;
        }

        // The gift is reported as earned when it is paid.
        Mission.SendStep(step.GiftData?.ToRewards() ?? []);
        EventTypesWinstreak.STEP.Raise(step);
    }
}
