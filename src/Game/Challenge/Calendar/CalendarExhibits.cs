/*
 * Lists the calendar's gallery pictures, each pairing a prepared save, mostly with a fixed date,
 * with an action that opens the screen to show. The pictures of the calendar page share Open,
 * which marks won days in the current month before it opens the page.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Calendar;

/// <summary>The challenge calendar in the gallery.</summary>
public sealed class CalendarExhibits : IExhibits
{
    const int Level = 14;

    static readonly int[] wonDays = [1, 2, 3, 5, 6, 9, 10, 13, 14, 16];

    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("calendar", new PreparedSave(Level, "2026-12-18T10:00"), Open),
        Exhibit.InGame("calendar-all-won", new PreparedSave(Level, "2027-01-03T10:00"), Open),
        Exhibit.InGame("calendar-spring", new PreparedSave(Level, "2027-04-18T10:00"), Open),
        Exhibit.InGame("calendar-summer", new PreparedSave(Level, "2027-07-18T10:00"), Open),
        Exhibit.InGame("calendar-autumn", new PreparedSave(Level, "2026-10-18T10:00"), Open),
        Exhibit.InGame("calendar-halloween", new PreparedSave(Level, "2026-10-31T10:00").Serve("ActiveTheme", "halloween"), Open),
        Exhibit.InGame("calendar-locked", new PreparedSave(9), static () => MainPageFooterUIController.Instance!.OnClickCalendarButton()),
        Exhibit.InGame("calendar-unlocked", new PreparedSave(Level), static () => The<CalendarWellDoneUI>()!.ChangeActivation(true)),
        Exhibit.InGame("calendar-gift-box", new PreparedSave(Level), static () => The<CalendarGiftBoxUI>()!.ChangeActivation(true)),
    ];

    static void Open()
    {
        var today = CloudEventClock.Today;
        // Days still to come are left out: on the 3rd only days 1, 2 and 3 are marked. Day 5 on
        // the 18th becomes today minus 13 days.
        foreach (var day in wonDays.Where(day => day <= today.Day))
            SaveLoadController.Instance!.SetLevelIsComplete(today.AddDays(day - today.Day), 0, 1);

        // The count is written directly as 10, however many days were marked above.
        Preferences.SetInt(SaveLoadController.CompleteCountKey, wonDays.Length);
        MainPageFooterUIController.Instance!.OnClickCalendarButton();
    }
}
