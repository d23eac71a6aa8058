/*
 * Describes the big race to RaceManagerBase, which does the work: its keys, theme, name and
 * setups, and that racers are updated on ticks.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceCommon.Scripts.Core;

/// <summary>The big race: one long stage, with rewards for the first three.</summary>
public sealed class BigRaceManager : RaceManagerBase
{
    public static BigRaceManager? Instance => The<BigRaceManager>();

    public override string PrefKeyPrefix => "big_race_";

    /// <summary>
    /// The base also names its ClockLeaps after this key, so a different key would separate the
    /// race from what was recorded under the old name.
    /// </summary>
    public override LiveOpKey CalendarKey => LiveOpKey.BigRace;

    public override RaceTelemetryTheme Theme => RaceTelemetryTheme.Classic;

    public override string DisplayName => "Big Race";

    public override bool UpdateRacersOnTick => true;

    public override BaseRaceSetup DefaultSetup => BigRaceSetup.Default;

    protected override BaseRaceSetup CreateSetup() => new BigRaceSetup();

    protected override BaseRaceSetup? ReadServedSetup(RemoteConfigData remote) => remote.BigRaceSetup;
}
