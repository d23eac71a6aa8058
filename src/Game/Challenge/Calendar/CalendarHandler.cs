using Quenmarsh.Vellacor.Endless;
using MainSave = Quenmarsh.Vellacor.Endless.SaveLoadController;

namespace Quenmarsh.Calendar;

/// <summary>Leads from the calendar into a challenge level and back, and announces the calendar once when it unlocks.</summary>
public sealed class CalendarHandler : Component
{
    public const string OfferActionId = "CalendarOffer";
    public const string OfferedKey = "Calendar_Offered";

    const float OfferDelaySeconds = 2.25f;

    HomeTurn offerTurn = null!;

    public static CalendarHandler? Instance => The<CalendarHandler>();

    public static bool IsCalendarActive => GlobalVariables.RemoteConfigRecord.CalendarActive;

    /// <summary>Both saves are usable and there is a level to open. Ask before a play is paid for or recorded.</summary>
    public static bool CanOpenLevel =>
        IsCalendarActive && MainSave.IsGameDataReady && ChallengeSaveLoadController.HasUsableData
        && ChallengeLevelsContainer.Instance?.GetPlayableOrderIndexes().Count > 0;

    public bool IsCalendarUnlocked => GetSetPlayerDataValues.GetCheckPointRealStage() >= GlobalVariables.RemoteConfigRecord.CalendarOfferLevel;

    static CalendarManager Manager => CalendarManager.Instance!;

    public static void Install(Scene scene) => scene.Add<CalendarHandler>().offerTurn = HomeTurn.Install(
        scene, OfferActionId, OfferPriorities.CalendarOfferPriority, forced: true, static () => IsCalendarActive, ShowOffer);

    public void ChangeGameStateToChallenge() => GameStateManager.Instance?.ChangeState(GameStates.CHALLENGE_MODE);

    public void ChangeGameStateToDefault() => GameStateManager.Instance?.ChangeState(GameStates.MAIN_MENU);

    /// <summary>Called when the player continues from a completed level.</summary>
    public void OnLevelComplete()
    {
        ChangeGameStateToDefault();
        Manager.OnLevelComplete();
    }

    /// <summary>Called when the player leaves a failed level or quits one.</summary>
    public void OnLevelFail(ChallengeLevelFailReason failReason)
    {
        ChangeGameStateToDefault();
        Manager.OnLevelFail(failReason);
    }

    public Phrase GetSelectDayValueString()
    {
        var day = Manager.SelectedDay;
        return Texts.Get("Calendar_DateFormat", Texts.Get(CalendarLocalizationExtensions.GetMonthShortKey(day.Month)), day.Day);
    }

    /// <summary>The number of the selected day's next level, from 1.</summary>
    public int GetSelectDayLevelIndex() => SaveLoadController.Instance!.GetLastValueForNotComplete(Manager.SelectedDay) + 1;

    protected override void WhenActive()
    {
        this.Listen<PlayButtonClickedEventParameters>(EventTypesCalendar.PLAY_BUTTON_CLICKED, OnPlayClicked);
        this.Listen(EventTypes.LEVEL_UP, OnLevelUp);
    }

    /// <summary>The turn lasts while the calendar that the popup leads to is open.</summary>
    static IEnumerator<Wait> ShowOffer()
    {
        var popup = Manager.SelectedcalendarWellDoneUI;
        UIShowController.Instance?.AddOffer(popup, CalendarUI.QueuePriority, showNow: true, GameStates.MAIN_MENU);
        while (UIShowController.Instance?.IsInQueue(popup) == true || TheCreated<CalendarUI>() is { Object.IsActive: true })
            yield return Wait.NextFrame;
    }

    void OnPlayClicked(PlayButtonClickedEventParameters play)
    {
        if (!CanOpenLevel || ChallengeModeLevelSelectionController.Instance is not { } levels || !levels.CanPlayChallengeLevel(play.LevelIndex))
            return;

        ChangeGameStateToChallenge();
        GlobalVariables.RemoteConfigRecord.ChallengeModeActive = true;
        levels.PlayChallengeLevel(play.LevelIndex);
    }

    void OnLevelUp(object? parameter)
    {
        if (!IsCalendarActive || parameter is not LevelUpEParams { IsRealCheckPoint: true } || Preferences.GetInt(OfferedKey) != 0 || !IsCalendarUnlocked)
            return;

        Tweens.Later(this, OfferDelaySeconds, () =>
        {
            offerTurn.Request();
            Preferences.SetFlag(OfferedKey, true);
        });
    }
}
