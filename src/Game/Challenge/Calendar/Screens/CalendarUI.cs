using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.IAP;
using CalendarEvent = Quenmarsh.Calendar.CustomEventsParameters.EventTypes;

namespace Quenmarsh.Calendar;

/// <summary>The calendar tab: the player picks a day of the month and plays its challenge level.</summary>
public sealed partial class CalendarUI : QueuedPanel, IMonetizationUITrackable, IBackPressed
{
    public const int QueuePriority = 4;

    const IAPProductType UnlockProduct = IAPProductType.allchallanges;
    const int MonthsBack = 3;
    const float FirstSelectionDelaySeconds = 0.1f;
    const float DateCheckSeconds = 1;

    DateTime currentDate;
    DayButton? selectedDayButton;

    /// <summary>The date on which this month's latest day was selected by itself; null while the player's own choice is shown.</summary>
    DateTime? selectedOn;

    Tween? contentPositionTween;

    /// <summary>The tab that the next opening slides in from; back from a level, the screen is just there.</summary>
    MainPageStates nextOpenFrom = MainPageStates.CalenderLevels;

    public override bool IsFullScreen => true;

    public string MonetizationLocation => "calendar";

    public IReadOnlyList<DayButton> Days => dayList;

    /// <summary>In the month on the screen, or today.</summary>
    bool HasPlayableDay =>
        Manager.IsDayPlayeable(CloudEventClock.Today) || dayList.Exists(static button => !button.IsEmpty && Manager.IsDayPlayeable(button.CurrentDay));

    static CalendarManager Manager => CalendarManager.Instance!;

    static SaveLoadController Save => SaveLoadController.Instance!;

    /// <param name="isFirstLoad">Shows the current month again.</param>
    public void ShowPanel(bool isFirstLoad, MainPageStates previousState)
    {
        nextOpenFrom = previousState;
        OnShowAction += () =>
        {
            new CustomEventsParameters(CalendarEvent.CALENDAR_OPENED).Raise();
            if (isFirstLoad)
                UpdateCalendar(CloudEventClock.Now, isFirstLoad: true);
        };
        UIShowController.Instance?.AddOffer(this, QueuePriority, showNow: true);
    }

    public DayButton? GetSelectedDayButton() => selectedDayButton;

    public DateTime GetSelectedDay() => selectedDayButton is { IsEmpty: false } button ? button.CurrentDay : CloudEventClock.Now;

    public DateTime GetCurrentDate() => currentDate;

    /// <summary>Shows the month of a date. Day 1 is always the first cell, whatever its weekday.</summary>
    public void UpdateCalendar(DateTime date, bool isFirstLoad)
    {
        (currentDate, selectedOn) = (date, null);
        themeChanger.ShowMonth(date.Month);
        UpdateGifts();
        foreach (var (index, button) in dayList.Index())
            button.UpdateDay(index < DateTime.DaysInMonth(date.Year, date.Month) ? FirstOfMonth(date).AddDays(index) : default);

        monthTitleText.Text = Texts.Get("Calendar_MonthYearTitle", Texts.Get(CalendarLocalizationExtensions.GetMonthLongKey(date.Month)), date.Year);
        CheckMonthButtonState();
        UpdateHints();
        if (isFirstLoad)
            Tweens.Later(this, FirstSelectionDelaySeconds, SetLastDayButton).Unscaled().UntilHidden();
        else
            SetLastDayButton();
    }

    public void GoToNextMonth() => UpdateCalendar(FirstOfMonth(currentDate).AddMonths(1), isFirstLoad: false);

    public void GoToPreviousMonth() => UpdateCalendar(FirstOfMonth(currentDate).AddMonths(-1), isFirstLoad: false);

    /// <summary>Selects the month's latest playable day, or without one its earliest completed day.</summary>
    public void SetLastDayButton()
    {
        var days = dayList.FindAll(static button => !button.IsEmpty);
        SelectDayButton(days.FindLast(static button => Manager.IsDayPlayeable(button.CurrentDay))
            ?? days.Find(static button => Save.GetAllLevelIsComplete(button.CurrentDay)));
        selectedOn ??= FirstOfMonth(currentDate) == FirstOfMonth(CloudEventClock.Now) ? CloudEventClock.Today : null;
    }

    /// <summary>The player's own choice. Midnight doesn't change it, unless it is today, which means the free day.</summary>
    public void PickDay(DayButton day)
    {
        SelectDayButton(day);
        selectedOn = day.CurrentDay.Date == CloudEventClock.Today ? CloudEventClock.Today : null;
    }

    public void SelectDayButton(DayButton? day)
    {
        if (day is not { Object.IsActive: true })
            return;

        selectedDayButton?.UnSelect();
        selectedDayButton = day;
        day.Select();
        EventTypesCalendar.DAY_SELECTED.Raise();
    }

    public void UpdateGifts() => giftBar.Refresh();

    public void UpdateUnlockButton()
    {
        var isUnlocked = Manager.IsUnlockedAllLevels;
        unlockButton.Object.SetActive(!isUnlocked);
        PlacePlayButton(isWide: isUnlocked);
        UpdateHints();
        priceText.Text = IAPManager.Instance is { } purchases && purchases.TryGetLocalizedPriceText(UnlockProduct, out var price)
            ? Texts.Get("Calendar_UnlockAllPrice", price)
            : Texts.Get("Calendar_NoVideos");
    }

    public void OnClickUnlockAllChallengesButton()
    {
        MonetizationUITracking.RaiseIapClick(MonetizationLocation, UnlockProduct);
        IAPManager.Instance?.Buy(UnlockProduct, IAPLocation.CalendarScene, placement: MonetizationLocation);
        new CustomEventsParameters(CalendarEvent.UNLOCK_ALL_CHALLENGES).Raise();
    }

    /// <summary>True if the selected day's level would open. Otherwise it tells the player, before any ad is shown.</summary>
    public bool CheckCanPlay()
    {
        if (selectedDayButton is not { IsEmpty: false })
            return false;
        if (CalendarHandler.CanOpenLevel && CalendarClaimPersistence.TryPrepareLegacyCycle())
            return true;

        ShowUnavailable();
        return false;
    }

    /// <summary>Starts the selected day's next level, once the play is granted.</summary>
    public void OnClickPlayButton(CustomEventsParameters.PlayTypes playType)
    {
        if (!CheckCanPlay())
            return;

        var day = GetSelectedDay();
        Manager.SaveLevelForIsLevelPlayed(day, Save.GetLastValueForNotComplete(day));
        var play = Manager.DescribeNextLevel(CalendarEvent.PLAY_BUTTON_CLICKED) with { PlayType = playType };
        EventTypesCalendar.PLAY_BUTTON_CLICKED.Raise(new PlayButtonClickedEventParameters(day, play.DayLevelIndex, play.ChallengeLevelIndex));
        ChangeActivation(false);
        play.Raise();
    }

    public override void OnClickCloseButton()
    {
        ChangeActivation(false);
        new CustomEventsParameters(CalendarEvent.CALENDAR_CLOSED).Raise();
        MainPageEventPipelineManager.Instance?.RemoveAsyncActionFromQueueIfQueued(CalendarHandler.OfferActionId);
    }

    public bool BackPressed()
    {
        OnClickCloseButton();
        return true;
    }

    public void RaiseMonetizationImpressionEvent()
    {
        if (unlockButton.Object.IsActive)
            MonetizationUITracking.RaiseIapImpression(MonetizationLocation, UnlockProduct);
        if (playButton.ShouldTrackRewardedImpression())
            MonetizationUITracking.RaiseRewardedImpression(MonetizationLocation, playButton);
    }

    protected override void WhenActive()
    {
        if (currentDate == default)
            UpdateCalendar(CloudEventClock.Now, isFirstLoad: true);

        RefreshOpenDays();
        UpdateGifts();
        UpdateUnlockButton();
        base.WhenActive();
        RaiseMonetizationImpressionEvent();
        MainPageUIController.PlayPanelOpeningAnimation(this, ref contentPositionTween, nextOpenFrom, MainPageStates.CalenderLevels);
        nextOpenFrom = MainPageStates.CalenderLevels;
        this.Listen(IAPEventTypes.IAPPricesUpdated, UpdateUnlockButton);
        this.Listen(EventTypes.NewDay, RefreshOpenDays);
        Tweens.Every(this, DateCheckSeconds, FollowMidnight).UntilHidden();
    }

    protected override void WhenInactive()
    {
        base.WhenInactive();
        contentPositionTween?.Kill();
        TargetController.Instance?.CheckAndSetCurrentTargetUISystem(true);
    }

    static DateTime FirstOfMonth(DateTime date) => date.Date.AddDays(1 - date.Day);

    /// <summary>Once today's free try is used, every play costs a video.</summary>
    void UpdateHints()
    {
        (Phrase first, Phrase second) = Manager switch
        {
            _ when !HasPlayableDay => (Texts.Get("Calendar_HintAllWon"), Texts.Get("Calendar_HintTomorrow")),
            { IsUnlockedAllLevels: true } => (Texts.Get("Calendar_HintUnlocked"), Texts.Get("Calendar_HintPickDay")),
            { TodayIsPlayed: false } => (Texts.Get("Calendar_HintFree"), Texts.Get("Calendar_HintVideo")),
            _ => (Texts.Get("Calendar_HintVideo"), default),
        };
        ShowHints(first, second);
    }

    /// <summary>Selects the new day, which is free. During an ad the selection stays, since the ad pays for that day.</summary>
    void FollowMidnight()
    {
        if (selectedOn is { } date && date != CloudEventClock.Today && !playButton.IsWatchingAd)
            UpdateCalendar(CloudEventClock.Now, isFirstLoad: false);
    }

    /// <summary>Midnight may pass during a level or an ad.</summary>
    void RefreshOpenDays()
    {
        foreach (var button in dayList.Where(static button => !button.IsEmpty && !Save.GetAllLevelIsComplete(button.CurrentDay)))
            button.UpdateDay(button.CurrentDay);

        UpdateHints();
        CheckMonthButtonState();
    }

    void CheckMonthButtonState()
    {
        var thisMonth = FirstOfMonth(CloudEventClock.Now);
        nextMonthButton.Object.SetActive(currentDate < thisMonth);
        previousMonthButton.Object.SetActive(currentDate > thisMonth.AddMonths(-MonthsBack));
    }
}
