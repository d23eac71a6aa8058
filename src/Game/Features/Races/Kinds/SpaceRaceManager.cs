/*
 * Describes the space race to RaceManagerBase through its keys, theme, name and setups, with a
 * duration driven by the calendar. It also decides whether streak mode is on and gives the bots a
 * strategy that follows this mode.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceCommon.Scripts.Core;

/// <summary>The space race: three stages per run. In streak mode, a lost level costs all points.</summary>
public sealed class SpaceRaceManager : RaceManagerBase
{
    public static SpaceRaceManager? Instance => The<SpaceRaceManager>();

    public override string PrefKeyPrefix => "space_race_";

    public override LiveOpKey CalendarKey => LiveOpKey.SpaceRace;

    public override RaceTelemetryTheme Theme => RaceTelemetryTheme.Space;

    public override string DisplayName => "Space Race";

    public override bool IsCalendarDurationDriven => true;

    /// <summary>
    /// The engine's active configuration decides if there is one. The setup is asked only without
    /// it, so a newly served setup doesn't switch the mode by itself.
    /// </summary>
    public override bool IsStreakModeActive => Engine?.ActiveConfig?.playerStreakEnabled ?? GetActiveSetup() is SpaceRaceSetup { resetScoreOnLose: true };

    public override BaseRaceSetup DefaultSetup => SpaceRaceSetup.Default;

    protected override BaseRaceSetup CreateSetup() => new SpaceRaceSetup();

    protected override BaseRaceSetup? ReadServedSetup(RemoteConfigData remote) => remote.SpaceRaceSetup;

    /// <summary>
    /// The strategy gets a function, not a value, so it can read the mode again whenever it needs
    /// it.
    /// </summary>
    protected override IBotProgressionStrategy CreateStrategy(RaceBotSimulationSettingsAsset? settings) =>
        new SpaceRaceStreakProgressionStrategy(() => IsStreakModeActive, settings);
}
