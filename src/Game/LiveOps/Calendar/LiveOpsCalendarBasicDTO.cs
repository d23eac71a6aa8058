/*
 * Holds the schedule as plain entries and builds the default one used when no remote calendar
 * exists. Each helper starts from Entry, which fills the common fields, and then overwrites what
 * its kind of schedule needs. Cycle types, repeat modes and pause units are stored as the enum's
 * names, weekdays as the number of their combined flags. Several entries may share an id: the
 * registry walks the list from the top and returns the first enabled entry of a key that is active
 * and not blocked.
 */
using static LiveOpCalendar.LiveOpDayOfWeek;

namespace LiveOpCalendar;

/// <summary>The calendar document: the schedule of all timed features, in the order in which entries are evaluated.</summary>
public sealed class LiveOpsCalendarBasicDTO
{
    const string Default = "Default";
    /// <summary>
    /// The flags add up to 16 + 32 + 64 = 112, the number that ends up in startDayOfWeek.
    /// </summary>
    const LiveOpDayOfWeek LongWeekend = Friday | Saturday | Sunday;

    /// <summary>
    /// Both the list and its elements can be null, so readers have to check for each.
    /// </summary>
    public List<LiveOpCalendarDayOfWeekDTO?>? liveOpCalendarDayOfWeekDTOs;

    public static LiveOpsCalendarBasicDTO CreateRemoteConfigDefault() => CreateDefault();

    /// <summary>The built-in schedule, as new objects on each call.</summary>
    public static LiveOpsCalendarBasicDTO CreateDefault() => new()
    {
        liveOpCalendarDayOfWeekDTOs =
        [
            Weekly("AncientAdventure", Default, Monday | Tuesday | Wednesday | Thursday | LongWeekend, 7, "02:00", enabled: false),
            Entry("LegacyRace", Default, LiveOpCycleType.Daily, 24, "01:00"),
            CardSeason("Adventure", 2026, 5),
            CardSeason("Summer", 2026, 7),
            CardSeason("Nature", 2026, 9),
            CardSeason("Space", 2026, 11),
            CardSeason("AdventureLoop", 2027, 1, LiveOpRepeatMode.Repeatable),
            Weekly("ComboRush", Default, Friday, 3, "02:00"),
            Weekly("DrillOffer", "GoldRush1", Monday, 4, "01:00"),
            Weekly("DrillOffer", "GoldRush2", Friday, 3, "01:00"),
            Weekly("HatRush", Default, Monday | Wednesday, 2, "02:00"),
            Weekly("HotDeals", "Epic", Wednesday, 2, "02:00"),
            Weekly("HotDeals", "Mythic", Friday, 3, "02:00"),
            Weekly("HotDeals", "Rare", Monday, 2, "02:00"),
            Weekly("LavaQuest", "Forest", Wednesday | Thursday, 1, "02:00"),
            Weekly("LavaQuest", "Lava", LongWeekend, 1, "02:00"),
            Weekly("LavaQuest", "Sky", Monday | Tuesday, 1, "02:00"),
            Weekly("MissionCenter", "Center", Monday, 4, "02:00"),
            Weekly("MissionCenter", "Pursuit", Friday, 3, "02:00"),
            RollingOffer("GoldTreasure", startDay: 1),
            RollingOffer("HiddenTreasure", startDay: 8),
            Entry("SeasonPass", "GoldenPass", LiveOpCycleType.Monthly, 1, "02:00"),
            Weekly("StagedLavaQuest", Default, LongWeekend, 1, "02:00", enabled: false),
            Weekly("WeeklyContest", Default, Monday, 7, "01:00"),
            Weekly("WinStreak", Default, Monday, 4, "02:00"),
        ],
    };

    /// <summary>An entry that repeats from 1 May 2026 on.</summary>
    static LiveOpCalendarDayOfWeekDTO Entry(string id, string variantName, LiveOpCycleType cycle, int duration, string time) => new()
    {
        id = id,
        variantName = variantName,
        cycleType = cycle.ToString(),
        startDayOfWeek = 0,
        activeDuration = duration,
        startTime = time,
        endTime = time,
        startMonth = 5,
    };

    /// <summary>
    /// Every flagged day starts a run of the given number of days. Monday and Wednesday are stored
    /// as 1 + 4 = 5. Variants of one feature share the week by their lengths: MissionCenter has 4
    /// days from Monday and 3 from Friday, 7 in all.
    /// </summary>
    static LiveOpCalendarDayOfWeekDTO Weekly(string id, string variantName, LiveOpDayOfWeek starts, int days, string time, bool enabled = true)
    {
        var entry = Entry(id, variantName, LiveOpCycleType.Weekly, days, time);
        (entry.startDayOfWeek, entry.enabled) = ((int)starts, enabled);
        return entry;
    }

    /// <summary>
    /// A season lasts two months, so start months two apart leave no gap: 5 + 2 = 7, where the next
    /// one begins. When you change the duration, move the start months in the list above too.
    /// </summary>
    static LiveOpCalendarDayOfWeekDTO CardSeason(string variantName, int year, int month, LiveOpRepeatMode repeat = LiveOpRepeatMode.None)
    {
        var entry = Entry("Collection", variantName, LiveOpCycleType.Monthly, 2, "03:00");
        (entry.startYear, entry.startMonth, entry.repeatMode) = (year, month, repeat.ToString());
        return entry;
    }

    /// <summary>Runs every other week.</summary>
    static LiveOpCalendarDayOfWeekDTO RollingOffer(string variantName, int startDay)
    {
        // Seven active days and one week off make a period of 14 days. The two variants start on
        // days 1 and 8, half a period apart, so they take turns; changing the pause or one start
        // day breaks that.
        var entry = Weekly("RollingOffer", variantName, Monday, 7, "01:00");
        (entry.startDay, entry.offTimeCycle, entry.offTimeValue) = (startDay, nameof(OffTimeCycle.Weekly), 1);
        return entry;
    }
}
