using Quenmarsh.Vellacor.Endless.Timer;
using static Quenmarsh.Vellacor.Endless.DailyBonusController;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Turns the claim day and ends the hourly wait.</summary>
public sealed class DailyBonusTimerController : Component
{
    const float RefreshSeconds = 0.5f;

    /// <summary>An unreadable date counts as a year ago.</summary>
    const double UnreadableDateHours = -8760;

    Tween? refresh;

    public static DailyBonusTimerController? Instance => The<DailyBonusTimerController>();

    static DailyBonusController State => DailyBonusController.Instance!;

    /// <summary>A wait that a wrong clock or a flight west has made longer is over.</summary>
    static TimeSpan Remaining
    {
        get
        {
            var remaining = TimeConverter.Parse(State.GetString(TimerEndKey, CloudEventClock.NowEnUs), UnreadableDateHours) - CloudEventClock.Now;
            return remaining > DailyBonusClaimPersistence.HourlyWait ? TimeSpan.Zero : remaining;
        }
    }

    /// <summary>The date differs from the claim day, in either direction, and the day hasn't turned yet.</summary>
    public bool IsDayOver =>
        State.GetString(LastDayKey) is not "" and var lastDay && TimeConverter.Parse(lastDay, UnreadableDateHours).Date != CloudEventClock.Today;

    /// <summary>Turns the day if it is over. The very first check only stores the date.</summary>
    public void CheckCurrentDay()
    {
        var isOver = IsDayOver;
        if (!isOver && State.GetString(LastDayKey) != "")
            return;

        State.SetString(LastDayKey, CloudEventClock.NowEnUs);
        if (!isOver)
            return;

        State.ResetDailyBonus();
        GlobalVariables.GameData.Player.DailyRewardID++;
    }

    /// <summary>Ends the hourly wait if it is over, else refreshes the screen's wait text.</summary>
    public void CheckCollectMoney()
    {
        if (!State.IsTimerActive)
            return;

        if (Remaining <= TimeSpan.Zero)
            ResetCollectMoneyButton();
        else
            TheCreated<DailyBonusUIController>()?.SetTimerText(GetDurationTime(""));
    }

    public void ResetCollectMoneyButton()
    {
        State.DeleteKey(TimerEndKey);
        State.SetInt(TimerActiveKey, 0);
        EventTypes.UpdateDailyBonuses.Raise();
    }

    /// <summary>The rest of the hourly wait, or <paramref name="endText"/> when none is left.</summary>
    public Phrase GetDurationTime(Phrase endText) => TimeDisplayHelper.GetFormattedTime(Remaining, completedText: endText);

    public Phrase GetResetDurationTime() => TimeDisplayHelper.GetFormattedTime(CloudEventClock.Today.AddDays(1) - CloudEventClock.Now);

    protected override void WhenActive()
    {
        this.Listen(GameEventManagerDailyBonus.EventTypes.DailyBonusOpened, OnDailyBonusPanelOpened);
        this.Listen(GameEventManagerDailyBonus.EventTypes.DailyBonusClosed, OnDailyBonusPanelClosed);
    }

    void OnDailyBonusPanelOpened()
    {
        CheckTime();
        refresh?.Kill();
        refresh = Tweens.Every(this, RefreshSeconds, CheckTime).UntilHidden();
    }

    /// <summary>Midnight may pass while the screen is open.</summary>
    void CheckTime()
    {
        CheckCurrentDay();
        CheckCollectMoney();
    }

    void OnDailyBonusPanelClosed() => refresh?.Kill();
}
