using System.Text.RegularExpressions;

namespace LiveOpCalendar;

/// <summary>The timed features. The names are the ids of the calendar document.</summary>
public enum LiveOpKey
{
    LavaQuest, ComboRush, HatRush, WinStreak, BigRace, SeasonPass, Collection, DrillOffer, MissionCenter, RollingOffer, WeeklyContest,
    HotDeals, AncientAdventure, IslandRace, SpaceRace, LegacyRace,
}

public enum LiveOpCycleType { Daily, Weekly, Monthly }

[Flags]
public enum LiveOpDayOfWeek { None = 0, Monday = 1, Tuesday = 2, Wednesday = 4, Thursday = 8, Friday = 16, Saturday = 32, Sunday = 64 }

public enum LiveOpRepeatMode { None, Repeatable, Yearly }

/// <summary>The unit of the pause between two windows.</summary>
public enum OffTimeCycle { None, Hourly, Daily, Weekly, Monthly }

public enum LiveOpPlayerSegment { All, NewPlayers, ChurnedPlayers, Whales }

public enum LiveOpVariant { Default, RV, IAP }

/// <summary>Whether any or all blockers must be active to block an entry.</summary>
public enum LiveOpBlockType { Any, All }

public enum LiveOpMenuPlacement { None, Left, Right }

public enum LiveOpStartMode { Manual, RemoteControlled }

/// <summary>Text forms of a live op's key.</summary>
public static class LiveOpKeyExtensions
{
    public static string ToIdString(this LiveOpKey key) => key.ToString();

    /// <summary>"Combo Rush" for <c>ComboRush</c>.</summary>
    public static string ToFriendlyName(this LiveOpKey key) => Regex.Replace(key.ToString(), "(?<!^)[A-Z]", " $0");
}

/// <summary>Converts between the calendar's weekday flags and the system's weekdays.</summary>
public static class LiveOpCalendarEnumExtensions
{
    /// <summary>The first flagged day, counting from Monday; Monday if none is set.</summary>
    public static DayOfWeek ToSystemDayOfWeek(this LiveOpDayOfWeek days) =>
        Enumerable.Range(1, 7).Select(static day => (DayOfWeek)(day % 7)).FirstOrDefault(day => days.HasFlag(day.ToFlag()), DayOfWeek.Monday);

    public static LiveOpDayOfWeek ToFlag(this DayOfWeek day) => (LiveOpDayOfWeek)(1 << (((int)day + 6) % 7));
}
