/*
 * Carries an entry between its text form and the typed fields. FromDTO overwrites the schedule in
 * place, so what a field held before serves as the fallback for most unreadable names, and it
 * checks the finished result for a fault. ToDTO writes the fields back, and IsIdenticalToDTO
 * compares without converting.
 */
namespace LiveOpCalendar;

/// <summary>Conversion from and to an entry of the calendar document.</summary>
partial class LiveOpConfigBasic
{
    /// <summary>Takes over the schedule. A text that names no value is logged and leaves the field unchanged.</summary>
    public void FromDTO(LiveOpCalendarDayOfWeekDTO entry)
    {
        // Set before any parsing, since the warnings in Parse quote it. An id that names no
        // LiveOpKey is kept too, and ToDTO writes it back.
        liveOpId = entry.id;
        if (Enum.TryParse<LiveOpKey>(entry.id, ignoreCase: true, out var key))
            liveOpKey = key;
        else
            Log.Warning($"[LiveOpsCalendar] Failed to parse LiveOpKey enum from ID '{entry.id}' for variant '{entry.variantName}'. Falling back to: {liveOpKey}");

        Parse(entry.cycleType, ref cycleType);
        Parse(entry.repeatMode, ref repeatMode);
        Parse(entry.playerSegment, ref playerSegment);
        Parse(entry.variant, ref variant);
        Parse(entry.offTimeCycle, ref offTimeCycle);
        (activeDuration, startDay, startMonth, startYear) = (entry.activeDuration, entry.startDay, entry.startMonth, entry.startYear);
        (useUtcTime, enabled, startTime, endTime) = (entry.useUtcTime, entry.enabled, entry.startTime, entry.endTime);
        (offTimeValue, startDayOfWeek) = (entry.offTimeValue, (LiveOpDayOfWeek)entry.startDayOfWeek);
        // A missing list counts as empty, and names that can't be read are dropped without a
        // warning.
        blockedBy = [.. (entry.blockedBy ?? []).Select(ParseOrNull<LiveOpKey>).OfType<LiveOpKey>()];
        // Unlike the fields read through Parse, an unreadable block type becomes Any and doesn't
        // keep its earlier value.
        blockType = ParseOrNull<LiveOpBlockType>(entry.blockType) ?? LiveOpBlockType.Any;

        // Comes last because the fault depends on the cycle type, date, time, duration and pause
        // together.
        if (ScheduleFault is { } fault)
            Log.Warning($"[LiveOpsCalendar] Entry '{entry.id}' (variant '{entry.variantName}') is never active: {fault}");
    }

    /// <summary>
    /// Fields that don't apply are written as 0: the weekdays unless the entry is weekly, the pause
    /// length unless there is a pause.
    /// </summary>
    public LiveOpCalendarDayOfWeekDTO ToDTO() => new()
    {
        id = string.IsNullOrEmpty(liveOpId) ? liveOpKey.ToIdString() : liveOpId,
        enabled = enabled,
        variant = variant.ToString(),
        variantName = variantName,
        cycleType = cycleType.ToString(),
        startDayOfWeek = cycleType == LiveOpCycleType.Weekly ? (int)startDayOfWeek : 0,
        activeDuration = activeDuration,
        startTime = startTime,
        endTime = endTime,
        startDay = startDay,
        startMonth = startMonth,
        startYear = startYear,
        repeatMode = repeatMode.ToString(),
        useUtcTime = useUtcTime,
        offTimeCycle = offTimeCycle.ToString(),
        offTimeValue = IsOffTimeActive ? offTimeValue : 0,
        playerSegment = playerSegment.ToString(),
        blockedBy = blockedBy.ConvertAll(static key => key.ToIdString()),
        blockType = blockType.ToString(),
    };

    /// <summary>Compares the schedule only, not the variant or the blockers.</summary>
    public bool IsIdenticalToDTO(LiveOpCalendarDayOfWeekDTO entry) =>
        (liveOpId, enabled, activeDuration, startTime, endTime) == (entry.id, entry.enabled, entry.activeDuration, entry.startTime, entry.endTime)
        && (startDay, startMonth, startYear, useUtcTime) == (entry.startDay, entry.startMonth, entry.startYear, entry.useUtcTime)
        && (offTimeValue, (int)startDayOfWeek) == (entry.offTimeValue, entry.startDayOfWeek)
        && IsNamed(repeatMode, entry.repeatMode) && IsNamed(cycleType, entry.cycleType)
        && IsNamed(offTimeCycle, entry.offTimeCycle) && IsNamed(playerSegment, entry.playerSegment);

    /// <summary>
    /// Compares names as text, ignoring case; a null never matches.
    /// </summary>
    static bool IsNamed(Enum value, string? text) => value.ToString().Equals(text, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Enum.TryParse also accepts a number, even one without a name. For the cycle type,
    /// ScheduleFault then reports it as unknown.
    /// </summary>
    static T? ParseOrNull<T>(string? text) where T : struct, Enum => Enum.TryParse<T>(text, ignoreCase: true, out var value) ? value : null;

    void Parse<T>(string? text, ref T target) where T : struct, Enum
    {
        if (ParseOrNull<T>(text) is { } value)
            target = value;
        else
            Log.Warning($"[LiveOpsCalendar] Failed to parse {typeof(T).Name} from '{text}' for ID '{liveOpId}'. Falling back to: {target}");
    }
}
