/*
 * Describes the island race to RaceManagerBase through its keys, theme, name and setups, and marks
 * its duration as driven by the calendar.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceCommon.Scripts.Core;

/// <summary>The island race: three stages per run.</summary>
public sealed class IslandRaceManager : RaceManagerBase
{
    public static IslandRaceManager? Instance => The<IslandRaceManager>();

    /// <summary>
    /// BelongsToRun cuts this prefix off a key and looks up the rest: "island_race_LastOrder" gives
    /// "LastOrder", which is among the run's values.
    /// </summary>
    public override string PrefKeyPrefix => "island_race_";

    public override LiveOpKey CalendarKey => LiveOpKey.IslandRace;

    public override RaceTelemetryTheme Theme => RaceTelemetryTheme.Island;

    public override string DisplayName => "Island Race";

    public override bool IsCalendarDurationDriven => true;

    public override BaseRaceSetup DefaultSetup => IslandRaceSetup.Default;

    protected override BaseRaceSetup CreateSetup() => new IslandRaceSetup();

    protected override BaseRaceSetup? ReadServedSetup(RemoteConfigData remote) => remote.IslandRaceSetup;
}
