using System.Globalization;
using SkiaSharp;

namespace LiveOpCalendar;

/// <summary>One calendar entry as the game evaluates it: a live op, its variant and its repeating windows. It reads no clock.</summary>
public sealed partial class LiveOpConfigBasic
{
    const int HoursPerDay = 24;
    const int DaysPerWeek = 7;
    const int DaysPerMonth = 30;

    /// <summary>The template's asset name; empty for runtime entries.</summary>
    public string name = "";

    public Icon? icon;
    public SKColor color = new(56, 189, 247);
    public LiveOpMenuPlacement menuPlacement = LiveOpMenuPlacement.Left;
    public LiveOpKey liveOpKey;
    public string? liveOpId;
    public LiveOpStartMode startMode;
    public string? remoteToggleKey;
    public string? remoteStartUtcKey;
    public string? remoteEndUtcKey;
    public LiveOpVariant variant;

    /// <summary>Comes from the template, never from the document.</summary>
    public string variantName = "Default";

    public bool enabled = true;
    public LiveOpCycleType cycleType = LiveOpCycleType.Weekly;

    /// <summary>Hours for a daily entry, days for a weekly one, months for a monthly one.</summary>
    public int activeDuration = 24;

    public LiveOpDayOfWeek startDayOfWeek = LiveOpDayOfWeek.Monday;
    public int startDay = 1;
    public int startMonth = 1;
    public int startYear = 2026;
    public LiveOpRepeatMode repeatMode = LiveOpRepeatMode.Repeatable;
    public string? startTime = "01:00";
    public string? endTime = "01:00";
    public bool useUtcTime;
    public LiveOpPlayerSegment playerSegment;
    public OffTimeCycle offTimeCycle;
    public int offTimeValue = 1;
    public List<LiveOpKey> blockedBy = [];
    public LiveOpBlockType blockType;

    /// <summary>A month counts as 30 days here.</summary>
    public long ActiveDurationInHours => cycleType switch
    {
        LiveOpCycleType.Daily => activeDuration,
        LiveOpCycleType.Weekly => (long)activeDuration * HoursPerDay,
        _ => (long)Months * DaysPerMonth * HoursPerDay,
    };

    public bool IsOffTimeActive => offTimeCycle != OffTimeCycle.None;

    public string FriendlyName => liveOpKey.ToFriendlyName();

    public string DisplayName => $"{CycleMarker} {FriendlyName} ({variantName})";

    public bool IsActiveToday => IsActiveAt(LiveOpsCalendarBasicRegistry.ReferenceMoment(this));

    public SKColor IsActiveTodayColor => IsActiveToday ? SKColors.Lime : SKColors.Gray;

    int Months => Math.Max(1, activeDuration);

    string CycleMarker => cycleType switch
    {
        LiveOpCycleType.Daily => "🟢",
        LiveOpCycleType.Weekly => "🟠",
        LiveOpCycleType.Monthly => "🟣",
        _ => "⚪",
    };

    public void SyncIdWithEnum() => liveOpId = liveOpKey.ToIdString();

    /// <summary>0:00 for a text that can't be read. The range isn't checked.</summary>
    public void ParseStartTime(out int hour, out int minute)
    {
        if (!TryReadTime(startTime, out hour, out minute, out _))
            (hour, minute) = (0, 0);
    }

    /// <summary>Takes over what identifies a template, but not its schedule.</summary>
    internal void CopyIdentity(LiveOpConfigBasic template)
    {
        (icon, color, liveOpId, liveOpKey) = (template.icon, template.color, template.liveOpId, template.liveOpKey);
        (variant, variantName, blockedBy, blockType) = (template.variant, template.variantName, [.. template.blockedBy], template.blockType);
        (remoteToggleKey, remoteStartUtcKey, remoteEndUtcKey) = (template.remoteToggleKey, template.remoteStartUtcKey, template.remoteEndUtcKey);
    }

    static bool TryReadTime(ReadOnlySpan<char> text, out int hour, out int minute, out int parts)
    {
        Span<Range> ranges = stackalloc Range[3];
        parts = text.Split(ranges, ':');
        (hour, minute) = (0, 0);
        return parts >= 2
            && int.TryParse(text[ranges[0]], CultureInfo.InvariantCulture, out hour)
            && int.TryParse(text[ranges[1]], CultureInfo.InvariantCulture, out minute);
    }
}
