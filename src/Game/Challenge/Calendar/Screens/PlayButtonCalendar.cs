/*
 * Labels the calendar's play button for the selected day and decides whether a press starts the
 * level at once or after a rewarded ad. FetchAdIcon caches whether the day is completed or free,
 * for the icon and IsReady, and runs again on selection, purchase, new day, language change and ad
 * close. A press checks both afresh, then reaches CalendarUI.OnClickPlayButton directly, or
 * through HandleRewardClickWithRVAd and OnRewardedCompleted.
 */
using System.Globalization;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Ads;
using PlayTypes = Quenmarsh.Calendar.CustomEventsParameters.PlayTypes;

namespace Quenmarsh.Calendar;

/// <summary>Plays the selected day. Today's first play is free; any other costs a rewarded ad, unless all days were bought.</summary>
public sealed class PlayButtonCalendar : RewardedAdButtonBase, ILanguageChanged
{
    CountBadge countBadge = null!;
    bool isCompleted;
    bool isFree;

    /// <summary>
    /// CalendarUI.FollowMidnight reads this to keep the selection during an ad, because
    /// OnRewardedCompleted starts whatever day is selected then.
    /// </summary>
    public bool IsWatchingAd { get; private set; }

    public override string RewardedPlacementName => "calendar_play";

    protected override AdsRewardType RequestRewardType => AdsRewardType.CALENDERPLAY;

    protected override MProductData RewardProduct => Earned(ItemType.calendar, ItemName.play_calendar);

    /// <summary>
    /// A completed day is never ready; a free play doesn't wait for the base class's own check.
    /// </summary>
    protected override bool IsReady => !isCompleted && (isFree || base.IsReady);

    static CalendarManager Manager => CalendarManager.Instance!;

    static SaveLoadController Save => SaveLoadController.Instance!;

    /// <summary>Polish and Russian month names that don't fit beside the icon are replaced by the culture's abbreviation.</summary>
    public static string GetIconMonthName(DateTime date, string monthName)
    {
        // Polish allows 8 characters, so a name of 9 goes on to the abbreviation. Other languages
        // have no limit and return at the length test, so no culture is looked up for them.
        var (culture, maxLength, ending) = LocalizationManager.Instance?.CurrentLanguageCode switch
        {
            "pl" => ("pl-PL", 8, ""),
            "ru" => ("ru-RU", 5, "."),
            _ => ("", int.MaxValue, ""),
        };
        if (monthName.Length <= maxLength)
            return monthName;

        var brief = CultureInfo.GetCultureInfo(culture).DateTimeFormat.GetAbbreviatedMonthName(date.Month);
        // The abbreviation is taken only if it really is shorter and, in Russian, ends in a full
        // stop; otherwise the given name stays.
        return brief != "" && brief.Length < monthName.Length && brief.EndsWith(ending, StringComparison.Ordinal) ? brief : monthName;
    }

    public bool IsAllLevelsCompleted() => Save.GetAllLevelIsComplete(Manager.SelectedDay);

    public bool CanPlayFree() => Manager.IsUnlockedAllLevels || (Manager.IsToday(Manager.SelectedDay) && !Manager.TodayIsPlayed);

    public bool ShouldTrackRewardedImpression() => !IsAllLevelsCompleted() && !CanPlayFree();

    public void FetchAdIcon()
    {
        (isCompleted, isFree) = (IsAllLevelsCompleted(), CanPlayFree());
        var (button, day) = (Object.Get<CandyButton>()!, Manager.SelectedDay);
        button.Sign = isCompleted ? Glyph.Check : isFree ? null : Sign.Video;

        string month = Texts.Get(CalendarLocalizationExtensions.GetMonthShortKey(day.Month));
        button.Text = Texts.Get("Calendar_PlayDate", button.Sign is null ? month : GetIconMonthName(day, month), day.Day);

        var dailyCount = GlobalVariables.RemoteConfigRecord.CalendarDailyLevelCount;
        // With 3 levels a day and 1 completed it reads 1/3; with a single daily level the badge
        // has no text.
        countBadge.Text = dailyCount > 1 ? $"{Save.GetCompletedLevelCount(day)}/{dailyCount}" : "";
        HandleInteractionOfButton();
    }

    public void LanguageChanged() => FetchAdIcon();

    protected override void BuildLook()
    {
        Object.Get<CandyButton>()?.Label.Case = LetterCase.Upper;
        countBadge = Kit.Badge(Object, height: 52);
        countBadge.Object.Transform.SetAnchor(0.5f, 1);
    }

    /// <summary>The screen reports the impression, and only for a play that costs an ad.</summary>
    protected override void WhenActive()
    {
        this.Listen([EventTypesCalendar.DAY_SELECTED, EventTypesCalendar.UNLOCK_ALL_CHALLENGES_PURCHASED], FetchAdIcon);
        this.Listen(EventTypes.NewDay, FetchAdIcon);
        FetchAdIcon();
    }

    protected override void EachFrame() => HandleInteractionOfButton();

    protected override void OnRewardedButtonClicked()
    {
        if (IsAllLevelsCompleted() || !Manager.SelectedcalendarUI.CheckCanPlay())
            return;

        if (CanPlayFree())
        {
            Manager.SelectedcalendarUI.OnClickPlayButton(PlayTypes.FREE);
            return;
        }

        // Set before the request, so that it already holds while the ad opens. A false result
        // takes it back at once; otherwise OnRewardedClosed does.
        IsWatchingAd = true;
        if (!HandleRewardClickWithRVAd())
            IsWatchingAd = false;
    }

    protected override void OnRewardedCompleted()
    {
        Manager.SelectedcalendarUI.OnClickPlayButton(PlayTypes.REWARDED);
        base.OnRewardedCompleted();
    }

    protected override void OnRewardedClosed()
    {
        IsWatchingAd = false;
        FetchAdIcon();
    }
}
