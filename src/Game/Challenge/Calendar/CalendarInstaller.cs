/*
 * Puts the calendar's controllers, its hidden home page, its two popups and its footer button into
 * the scene, then adds a debug section. HomePage.Instance must already exist.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Calendar;

/// <summary>Adds the challenge calendar to the level scene.</summary>
public static class CalendarInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<GameEventManagerCalendar>();
        // In this namespace the name means the calendar's own save controller, not the main
        // game's, which CalendarHandler calls MainSave.
        scene.Add<SaveLoadController>();
        scene.Add<CalendarManager>();
        scene.Add<EventListener>();
        CalendarHandler.Install(scene);
        GiftBoxController.Install(scene);
        HomePage.Instance!.TabPages.AddHidden<CalendarUI>();
        scene.AddPanel<CalendarWellDoneUI>();
        scene.AddPanel<CalendarGiftBoxUI>();
        MainPageFooterCalendarUIController.Install(scene);

        scene.DebugSection("Challenge calendar")
            .Info(static () => $"{SaveLoadController.Instance!.GetLevelCompleteCountForGift()} levels won in this gift cycle")
            .Button("Reach the first milestone", static () => GiftBoxController.Instance!.TestMilestone7Reward())
            .Button("Open the gift box", static () => UIShowController.Instance?.AddOffer(The<CalendarGiftBoxUI>()!, 1, false, GameStates.MAIN_MENU));
    }
}
