/*
 * Registers two debug sections on a scene: one moves the game clock and lists the running events,
 * the other edits the calendar's configs. The clock buttons go through MoveClock, which changes
 * one shared offset, so their steps add up. The editor buttons work on the single calendar
 * instance and exchange text with the clipboard through its jsonData field.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The developer tools that all live features share: the clock, the list of what runs, and the calendar's authoring tools.</summary>
public static class LiveOpsDebug
{
    const string DatePattern = "ddd yyyy-MM-dd HH:mm";

    static LiveOpsCalendarBasicSO Editor => LiveOpsCalendarBasicSO.Instance;

    public static void Install(Scene scene)
    {
        // "Real time" adds the negated offset as it stands at the tap: after +1 week and -1 day it
        // adds -6 days and arrives at zero.
        scene.DebugSection("Clock and calendar")
            .Info(static () => Dates.Write(CloudEventClock.Now, DatePattern))
            .Button("+10 minutes", static () => MoveClock(TimeSpan.FromMinutes(10)))
            .Button("+1 hour", static () => MoveClock(TimeSpan.FromHours(1)))
            .Button("+1 day", static () => MoveClock(TimeSpan.FromDays(1)))
            .Button("+1 week", static () => MoveClock(TimeSpan.FromDays(7)))
            .Button("-1 day", static () => MoveClock(TimeSpan.FromDays(-1)))
            .Button("Real time", static () => MoveClock(-Time.WallClockOffset))
            .Info(DescribeCalendar);

        scene.DebugSection("Calendar editor")
            .Button("Import built-in calendar", ImportBuiltIn)
            .Button("Import from clipboard", ImportFromClipboard)
            .Button("Export to clipboard", ExportToClipboard)
            .Button("Add missing templates", static () => Editor.AddMissingConfigsFromResources())
            .Button("Reset to all templates", static () => Editor.ClearAndRepopulateConfigsFromResources())
            .Info(static () => string.Join('\n', Editor.configs.Select(Describe)));
    }

    /// <summary>Moves every clock of the game until the program ends.</summary>
    public static void MoveClock(TimeSpan by) => Time.WallClockOffset += by;

    /// <summary>One line per live op: its variant and its end.</summary>
    public static string DescribeCalendar() => string.Join('\n', Enum.GetValues<LiveOpKey>().Select(static key => Cycle.Current(key) is { } cycle
        ? $"{key.ToFriendlyName()} ({cycle.Variant}) until {Dates.Write(cycle.End, DatePattern)}, {TimeDisplayHelper.GetFormattedTime(cycle.TimeLeft)}"
        : $"{key.ToFriendlyName()}: off"));

    /// <summary>
    /// The name and state come first, then the config's warnings, separated by commas; without
    /// warnings only the first part remains.
    /// </summary>
    static string Describe(LiveOpConfigBasic config) =>
        string.Join(", ", config.Warnings.Prepend($"{config.FriendlyName} ({config.variantName}): {(config.IsActiveToday ? "active" : "off")}"));

    /// <summary>Also after an import that has dropped templates.</summary>
    static void ImportBuiltIn()
    {
        // Templates are added first, so that the defaults applied next also find the configs that
        // were missing.
        Editor.AddMissingConfigsFromResources();
        Editor.ApplyDefaultDTOToSOs();
    }

    static void ImportFromClipboard()
    {
        // ApplyJSON takes no argument and works from jsonData, so the clipboard text has to be
        // stored there first. This overwrites what an earlier import or export left in the field.
        Editor.jsonData = Runtime.Current.Host.Clipboard;
        Editor.ApplyJSON();
    }

    static void ExportToClipboard()
    {
        // Generate before copying, or the clipboard would get the text of an earlier import or
        // export instead of the present configs.
        Editor.GenerateJSON();
        Runtime.Current.Host.Clipboard = Editor.jsonData;
    }
}
