/*
 * Writes the calendar's state to the developer log, either as one block after a calendar was
 * applied or as single lines when a key's answer changes. Both use the registry's own queries, so
 * logging also evaluates live ops. LastLoggedStates keeps the last answer per key and silences
 * repeats.
 */
using Quenmarsh.Vellacor.Endless;

namespace LiveOpCalendar;

/// <summary>The calendar's lines in the developer log.</summary>
partial class LiveOpsCalendarBasicRegistry
{
    const string DoubleRule = "==================================================";
    const string Rule = "--------------------------------------------------";

    public static void LogCalendarAppliedState(LiveOpsCalendarBasicDTO? calendar)
    {
        List<string> lines = [DoubleRule, "[LiveOpsCalendar] CALENDAR APPLIED", DoubleRule];
        // The count includes null elements, while the lines below it skip them.
        if (calendar?.liveOpCalendarDayOfWeekDTOs is { } entries)
            lines.AddRange([$"Raw Remote DTO Entries Count: {entries.Count}", .. entries.OfType<LiveOpCalendarDayOfWeekDTO>().Select(Describe)]);
        else
            lines.Add("Raw Remote DTO is NULL or empty!");

        // Asking for the status can itself log changes, and those lines come out before this
        // block, which is written only once it is complete.
        lines.AddRange([Rule, "Current Evaluation Status Today:", .. Enum.GetValues<LiveOpKey>().Select(DescribeStatus), DoubleRule]);
        CustomLogger.Log(string.Join('\n', lines), CustomLogger.Color.Cyan);
    }

    static string Describe(LiveOpCalendarDayOfWeekDTO entry) =>
        $" - ID: {entry.id} | Enabled: {entry.enabled} | Cycle: {entry.cycleType} | StartDay: {entry.startDayOfWeek}"
        + $" | Duration: {entry.activeDuration} | Variant: {entry.variantName}";

    static string DescribeStatus(LiveOpKey key) =>
        $" * {key}: {(IsLiveOpActiveToday(key) ? "ACTIVE" : "INACTIVE")}"
        + $" ({(DtoHasEntry(key) ? "Calendar entry" : "No calendar entry; feature-owned fallback")})";

    static void LogIfChanged(LiveOpKey key, LiveOpConfigBasic? active)
    {
        var isActive = active is not null;
        // A key without a stored answer is logged the first time, even if it is inactive.
        if (State.LastLoggedStates.TryGetValue(key, out var logged) && logged == isActive)
            return;

        State.LastLoggedStates[key] = isActive;
        // An inactive key has no active config, so its first calendar entry supplies the variant
        // name; without an entry the variant is left out.
        var variant = (active ?? GetLiveOpDays(key)) is { } config ? $" (Variant: {config.variantName})" : "";
        CustomLogger.Log(
            $"[RACE_FLOW] LiveOpsCalendar: '{key}' active: {isActive}{variant} (DtoHasEntry: {DtoHasEntry(key)})",
            isActive ? CustomLogger.Color.Green : CustomLogger.Color.Red);
    }
}
