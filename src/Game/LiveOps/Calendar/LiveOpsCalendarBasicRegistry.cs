using Quenmarsh.Vellacor.Endless;
using Entry = LiveOpCalendar.LiveOpCalendarDayOfWeekDTO;

namespace LiveOpCalendar;

/// <summary>Answers whether a live op runs now, in which variant and until when. Each live op is evaluated on its own clock.</summary>
public static partial class LiveOpsCalendarBasicRegistry
{
    public static LiveOpsCalendarBasicDTO LocalDefaultCalendarDTO => State.BuiltIn;

    public static LiveOpsCalendarBasicDTO? RemoteCalendarDTO => GlobalVariables.RemoteConfigRecord?.LiveOpsCalendarBasicRemote;

    /// <summary>The remote calendar, else the built-in one. A change of calendar drops the runtime entries.</summary>
    public static LiveOpsCalendarBasicDTO ActiveCalendarDTO
    {
        get
        {
            var calendar = RemoteCalendarDTO ?? LocalDefaultCalendarDTO;
            if (calendar != State.Calendar)
            {
                State.RuntimeConfigs.Clear();
                State.Calendar = calendar;
            }

            return calendar;
        }
    }

    static Cache State => Runtime.Current.Part<Cache>();

    /// <summary>Drops the runtime entries; the next query reads the calendar from the remote configuration.</summary>
    public static void SetLiveOpsCalendarFromDTO(LiveOpsCalendarBasicDTO? calendar)
    {
        State.RuntimeConfigs.Clear();
        State.Calendar = null;
    }

    public static DateTime LocalNow(LiveOpKey key) =>
        key == LiveOpKey.WeeklyContest ? LeaderboardClock.Now : FollowsDeviceClock(key) ? Time.LocalNow : CloudEventClock.Now;

    /// <summary>Converts a time of the live op's own clock.</summary>
    public static DateTime ToUtc(LiveOpKey key, DateTime localTime)
    {
        var time = DateTime.SpecifyKind(localTime, DateTimeKind.Unspecified);
        return FollowsDeviceClock(key) ? Time.ToUtc(time) : CloudEventClock.ToUtc(time);
    }

    /// <summary>True if the live op runs at this moment (not just some time today). Logs when the answer changes.</summary>
    public static bool IsLiveOpActiveToday(LiveOpKey key)
    {
        if (IsAnyEventBlockedByThisInProgress(key))
            return false;

        var active = GetActiveConfig(key);
        LogIfChanged(key, active);
        return active is not null;
    }

    public static LiveOpConfigBasic? GetActiveConfig(LiveOpKey key) =>
        FindActiveConfig(ActiveCalendarDTO, key, LocalNow(key), Time.UtcNow, respectBlockers: true);

    /// <summary>The entry active at a moment, ignoring blockers.</summary>
    public static LiveOpConfigBasic? GetActiveConfigAt(LiveOpKey key, DateTime moment) =>
        FindActiveConfig(ActiveCalendarDTO, key, moment, moment, respectBlockers: false);

    public static LiveOpConfigBasic? FindActiveConfig(
        LiveOpsCalendarBasicDTO? calendar, LiveOpKey key, DateTime localNow, DateTime utcNow, bool respectBlockers)
    {
        if (calendar?.liveOpCalendarDayOfWeekDTOs is not { } entries)
            return null;

        foreach (var entry in entries)
        {
            if (entry is not { enabled: true } || KeyOf(entry) != key)
                continue;

            var config = GetRuntimeConfigFromDTO(entry);
            if (config.IsActiveAt(config.useUtcTime ? utcNow : localNow) && !(respectBlockers && IsConfigBlocked(config)))
                return config;
        }

        return null;
    }

    public static bool TryGetActiveCycleBounds(LiveOpKey key, out DateTime start, out DateTime end)
    {
        (start, end) = (DateTime.MinValue, DateTime.MinValue);
        return GetActiveConfig(key) is { } config && config.TryGetActiveCycleBounds(ReferenceMoment(config), out start, out end);
    }

    public static bool TryGetRemainingCycleTime(LiveOpKey key, out TimeSpan remaining)
    {
        remaining = Cycle.Of(GetActiveConfig(key))?.TimeLeft ?? TimeSpan.Zero;
        return remaining > TimeSpan.Zero;
    }

    public static bool TryGetRemainingCycleTime(string id, out TimeSpan remaining)
    {
        remaining = TimeSpan.Zero;
        return Enum.TryParse<LiveOpKey>(id, ignoreCase: true, out var key) && TryGetRemainingCycleTime(key, out remaining);
    }

    public static bool IsVariantActiveToday(LiveOpKey key, string variantName) =>
        GetActiveConfig(key) is { } config && config.variantName.Equals(variantName, StringComparison.OrdinalIgnoreCase);

    /// <summary>The variant's duration, in the unit of its cycle type; 0 without such an entry.</summary>
    public static int GetLiveOpVariantDurationDays(LiveOpKey key, string variantName) =>
        EntriesOf(key).FirstOrDefault(entry => variantName.Equals(entry.variantName, StringComparison.OrdinalIgnoreCase))?.activeDuration ?? 0;

    public static bool WasLiveOpActiveYesterday(LiveOpKey key) =>
        FindActiveConfig(ActiveCalendarDTO, key, LocalNow(key).AddDays(-1), Time.UtcNow.AddDays(-1), respectBlockers: false) is not null;

    /// <summary>True if the calendar has an entry for the key, enabled or not. Without one a feature uses its own schedule.</summary>
    public static bool DtoHasEntry(LiveOpKey key) => HasEntry(ActiveCalendarDTO, key);

    public static bool HasEntry(LiveOpsCalendarBasicDTO? calendar, LiveOpKey key)
    {
        // Asked every second, so it allocates nothing.
        foreach (var entry in calendar?.liveOpCalendarDayOfWeekDTOs ?? [])
        {
            if (KeyOf(entry) == key)
                return true;
        }

        return false;
    }

    /// <summary>The key's first entry, active or not.</summary>
    public static LiveOpConfigBasic? GetLiveOpDays(LiveOpKey key) => EntriesOf(key).Select(GetRuntimeConfigFromDTO).FirstOrDefault();

    public static LiveOpConfigBasic? GetLiveOpDays(string id) =>
        Enum.TryParse<LiveOpKey>(id, ignoreCase: true, out var key) ? GetLiveOpDays(key) : null;

    public static LiveOpConfigBasic GetRuntimeConfigFromDTO(Entry entry)
    {
        if (State.RuntimeConfigs.TryGetValue(entry, out var cached) && cached.Config.liveOpId == entry.id && cached.VariantName == entry.variantName)
            return cached.Config;

        var config = new LiveOpConfigBasic();
        if (State.Templates.For(entry) is { } template)
            config.CopyIdentity(template);

        config.FromDTO(entry);
        State.RuntimeConfigs[entry] = (entry.variantName, config);
        return config;
    }

    internal static DateTime ReferenceMoment(LiveOpConfigBasic config) => config.useUtcTime ? Time.UtcNow : LocalNow(config.liveOpKey);

    static bool FollowsDeviceClock(LiveOpKey key) =>
        key is LiveOpKey.SeasonPass or LiveOpKey.Collection or LiveOpKey.DrillOffer or LiveOpKey.RollingOffer or LiveOpKey.LegacyRace || !Enum.IsDefined(key);

    /// <summary>Only the exact name or a number names a key.</summary>
    static LiveOpKey? KeyOf(Entry? entry) => Enum.TryParse<LiveOpKey>(entry?.id, out var key) ? key : null;

    static IEnumerable<Entry> EntriesOf(LiveOpKey key) => EntriesOf(ActiveCalendarDTO, key);

    static IEnumerable<Entry> EntriesOf(LiveOpsCalendarBasicDTO? calendar, LiveOpKey key) =>
        (calendar?.liveOpCalendarDayOfWeekDTOs ?? []).OfType<Entry>().Where(entry => KeyOf(entry) == key);

    sealed class Cache
    {
        public LiveOpsCalendarBasicDTO BuiltIn => field ??= LiveOpsCalendarBasicDTO.CreateDefault();

        public LiveOpTemplates Templates => field ??= LiveOpTemplates.Load();

        /// <summary>The calendar that <see cref="RuntimeConfigs"/> belongs to.</summary>
        public LiveOpsCalendarBasicDTO? Calendar { get; set; }

        public Dictionary<Entry, (string? VariantName, LiveOpConfigBasic Config)> RuntimeConfigs { get; } = [];

        public Dictionary<LiveOpKey, bool> LastLoggedStates { get; } = [];

        /// <summary>The keys whose blockers are being evaluated.</summary>
        public HashSet<LiveOpKey> EvaluationStack { get; } = [];
    }
}
