using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>The built-in calendar with different races, for the developer panel's calendar editor.</summary>
public static class RaceCalendarPresets
{
    const int IslandRaceDays = 4;
    const int SpaceRaceDays = 3;

    static LiveOpsCalendarBasicSO Editor => LiveOpsCalendarBasicSO.Instance;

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

    /// <summary>Adds buttons that put the presets into the calendar editor.</summary>
    public static void Install(Scene scene) => scene.DebugSection("Race calendars")
        .Button("Car race", static () => Import(CreateLegacyRaceDefault()))
        .Button("Big race", static () => Import(CreateNewBigRaceDefault()))
        .Button("Space and island", static () => Import(CreateSpaceAndIslandRaceDefault()))
        .Info(static () => $"Races in the calendar editor: {string.Join(", ", Editor.configs.Where(IsRace).Select(static config => config.FriendlyName))}");

    /// <summary>Puts it into the calendar editor, whose last import may have dropped the templates of these races.</summary>
    public static void Import(LiveOpsCalendarBasicDTO calendar)
    {
        Editor.AddMissingConfigsFromResources();
        Editor.SetLiveOpsCalendarFromDTO(calendar);
    }

    static bool IsRace(LiveOpConfigBasic config) =>
        config.liveOpKey is LiveOpKey.LegacyRace or LiveOpKey.BigRace or LiveOpKey.IslandRace or LiveOpKey.SpaceRace;

    static bool IsLegacyRace(LiveOpCalendarDayOfWeekDTO? entry) => entry?.id == nameof(LiveOpKey.LegacyRace);
}
