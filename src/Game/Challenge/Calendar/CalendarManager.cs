using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.IAP;
using MainSave = Quenmarsh.Vellacor.Endless.SaveLoadController;

namespace Quenmarsh.Calendar;

/// <summary>The rules of the challenge calendar: which days can be played, which level a day gets, and what a completion records.</summary>
public sealed class CalendarManager : Component
{
    public static CalendarManager? Instance => The<CalendarManager>();

    public CalendarUI SelectedcalendarUI => The<CalendarUI>()!;

    public CalendarWellDoneUI SelectedcalendarWellDoneUI => The<CalendarWellDoneUI>()!;

    /// <summary>The day selected on the calendar screen; now if there is none.</summary>
    public DateTime SelectedDay => TheCreated<CalendarUI>()?.GetSelectedDay() ?? CloudEventClock.Now;

    public bool TodayIsPlayed => Save.GetLevelIsPlayed(CloudEventClock.Now, 0);

    public bool IsUnlockedAllLevels => Preferences.GetFlag(AllChallengesUnlockProcessor.UnlockedKey);

    static SaveLoadController Save => SaveLoadController.Instance!;

    public bool IsToday(DateTime date) => date.Date == CloudEventClock.Today;

    public bool IsDayPlayeable(DateTime date) => date <= CloudEventClock.Now && !Save.GetAllLevelIsComplete(date);

    public void UpdateUnlockButton() => TheCreated<CalendarUI>()?.UpdateUnlockButton();

    /// <summary>
    /// Records a play. Day levels get the challenge levels in the order in which they are first played, and random ones after the last.
    /// A day level keeps its level unless that can no longer be opened. Requires at least one playable level.
    /// </summary>
    public void SaveLevelForIsLevelPlayed(DateTime date, int dayLevelIndex)
    {
        Save.SetLevelIsPlayed(date, dayLevelIndex, 1);
        var playable = ChallengeLevelsContainer.Instance!.GetPlayableOrderIndexes();
        if (playable.Contains(Save.GetAssaignLevel(date, dayLevelIndex)))
            return;

        var last = Save.GetLastAssaignLevelIndex();
        var next = playable.FindIndex(index => index > last);
        Save.SetAssaignLevel(date, dayLevelIndex, playable[next >= 0 ? next : Chance.Range(0, playable.Count)]);
        Save.SetLastAssaignLevelIndex(next >= 0 ? playable[next] : last + 1);
    }

    public void OnCalendarTabSelected(MainPageStates previous)
    {
        if (previous != MainPageStates.CalenderLevels)
            SelectedcalendarUI.ShowPanel(isFirstLoad: true, previous);
    }

    public void OnLevelComplete()
    {
        Reopen();
        SelectedcalendarUI.GetSelectedDayButton()?.ReCheckDay();
    }

    public void OnLevelFail(ChallengeLevelFailReason failReason)
    {
        Reopen();
        (DescribeNextLevel(CustomEventsParameters.EventTypes.LEVEL_FAILED) with { FailReason = failReason }).Raise();
    }

    /// <summary>An event about the selected day's first level that isn't completed.</summary>
    public CustomEventsParameters DescribeNextLevel(CustomEventsParameters.EventTypes eventType)
    {
        var day = SelectedDay;
        var dayLevel = Save.GetLastValueForNotComplete(day);
        return new(eventType) { SelectedDay = day, DayLevelIndex = dayLevel, ChallengeLevelIndex = Save.GetAssaignLevel(day, dayLevel) };
    }

    /// <summary>Called as soon as a challenge level is won. Counts for the selected day if the level is that day's next one.</summary>
    public void RecordWin(int levelOrderId)
    {
        if (!MainSave.IsGameDataReady)
            return;

        var level = DescribeNextLevel(CustomEventsParameters.EventTypes.LEVEL_COMPLETED);
        if (Save.GetLevelIsComplete(level.SelectedDay, level.DayLevelIndex) || level.ChallengeLevelIndex != levelOrderId)
            return;

        if (TryRecordCompletion(level.SelectedDay, level.DayLevelIndex))
            (level with { IsLastGiftLevel = GiftBoxController.Instance?.GiveReward4Level == Save.GetLevelCompleteCountForGift() }).Raise();
    }

    static bool TryRecordCompletion(DateTime day, int dayLevel)
    {
        try
        {
            Save.SetLevelIsComplete(day, dayLevel, 1);
            EventTypesCalendar.ON_LEVEL_COMPLETE.Raise();
            if (!MainSave.IsGameDataReady)
                return false;

            // On a full disk play goes on. The next save writes the preferences too, and is retried every second.
            if (!Preferences.Flush())
                MainSave.Instance!.RequestGameDataSave();

            return true;
        }
        catch (Exception error)
        {
            MainSave.Instance?.FailStartupPreparation(CalendarClaimPersistence.InterruptedReason, recoveryNeeded: true, error);
            NativePurchaseRecovery.Show();
            CustomLogger.Log($"Calendar completion persistence failed: {error.Message}", CustomLogger.Color.Red);
            return false;
        }
    }

    /// <summary>A screen that became due during the level may have selected the home tab, which then wouldn't close the calendar.</summary>
    void Reopen()
    {
        SelectedcalendarUI.ChangeActivation(true);
        TheCreated<MainPageFooterUIController>()?.IndicateState(MainPageStates.CalenderLevels, animate: false);
    }
}
