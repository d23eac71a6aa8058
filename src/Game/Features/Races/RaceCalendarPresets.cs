using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>The built-in calendar with different races, for the developer panel's calendar editor.</summary>
public static class RaceCalendarPresets
{
    const int IslandRaceDays = 4;
    const int SpaceRaceDays = 3;

    public static LiveOpsCalendarBasicDTO CreateLegacyRaceDefault() => LiveOpsCalendarBasicDTO.CreateDefault();

    public static LiveOpsCalendarBasicDTO CreateNewBigRaceDefault()
    {
        var calendar = LiveOpsCalendarBasicDTO.CreateDefault();
        foreach (var race in calendar.liveOpCalendarDayOfWeekDTOs!.Where(IsLegacyRace))
            race!.id = nameof(LiveOpKey.BigRace);

        return calendar;
    }

    /// <summary>The island race from Monday on, and the space race at the weekend.</summary>
    public static LiveOpsCalendarBasicDTO CreateSpaceAndIslandRaceDefault()
    {
        var calendar = LiveOpsCalendarBasicDTO.CreateDefault();
        var entries = calendar.liveOpCalendarDayOfWeekDTOs!;
        var index = entries.FindIndex(IsLegacyRace);
        var island = entries[index]!;
        (island.id, island.cycleType) = (nameof(LiveOpKey.IslandRace), nameof(LiveOpCycleType.Weekly));
        (island.startDayOfWeek, island.activeDuration) = ((int)LiveOpDayOfWeek.Monday, IslandRaceDays);

        var space = BuiltInSetups.Clone(island);
        (space.id, space.enabled) = (nameof(LiveOpKey.SpaceRace), true);
        (space.startDayOfWeek, space.activeDuration) = ((int)LiveOpDayOfWeek.Friday, SpaceRaceDays);
        entries.Insert(index + 1, space);
        return calendar;
    }

    /// <summary>Adds the presets to what the calendar editor can import.</summary>
    public static void Install(Scene scene) => scene.DebugSection("Calendar editor")
        .Button("Import classic race", static () => Import(CreateLegacyRaceDefault()))
        .Button("Import big race", static () => Import(CreateNewBigRaceDefault()))
        .Button("Import space and island", static () => Import(CreateSpaceAndIslandRaceDefault()));

    static void Import(LiveOpsCalendarBasicDTO calendar) => LiveOpsCalendarBasicSO.Instance.SetLiveOpsCalendarFromDTO(calendar);

    static bool IsLegacyRace(LiveOpCalendarDayOfWeekDTO? entry) => entry?.id == nameof(LiveOpKey.LegacyRace);
}
