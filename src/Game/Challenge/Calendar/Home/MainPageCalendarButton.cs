using Quenmarsh.Calendar;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A side button that leads to the calendar tab. It is installed hidden, as players use the tab itself.</summary>
public sealed class MainPageCalendarButton : HomeEventButton
{
    const string ActionID = "CalendarButton";

    public static MainPageCalendarButton? Instance => The<MainPageCalendarButton>();

    public void Activation(bool value) => Object.SetActive(value);

    public override void Refresh()
    {
        var isUnlocked = CalendarHandler.Instance is { IsCalendarUnlocked: true };
        Button.Alert.Text = isUnlocked && CalendarManager.Instance is { TodayIsPlayed: false } ? "!" : "";
        if (isUnlocked)
        {
            ShowReady(Texts.Get("Calendar_Ready"));
            return;
        }

        var unlockLevel = GlobalVariables.RemoteConfigRecord.CalendarOfferLevel;
        ShowLocked(unlockLevel, "Calendar_UnlockAtLevelFormat");
        Button.Time = Texts.Get("Calendar_LevelFormat", unlockLevel);
    }

    protected override void BuildLook() => AddButton(Icon.Calendar, Palette.Teal);

    protected override void OnTapped()
    {
        if (MainPageEventPipelineManager.Instance is { } pipeline && !pipeline.HasAsyncAction(ActionID))
            pipeline.AddAsyncActionToQueue(new MainPageEventPipelineAction(OpenTab, OfferPriorities.CalendarButtonClickOfferPriority, ActionID, forced: false));
    }

    /// <summary>Left in the queue, the action would open the tab again on every return to the main page.</summary>
    static void OpenTab()
    {
        MainPageFooterUIController.Instance?.OnClickCalendarButton();
        MainPageEventPipelineManager.Instance?.RemoveAsyncActionFromQueueIfQueued(ActionID);
    }
}
