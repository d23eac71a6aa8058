using Races.RaceCommon.Scripts.Core;
using Races.RaceEngineModule.Scripts.Data;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Warns that giving up resets the score in the space race. It has no content yet.</summary>
[StandIn("races")]
public sealed class SpaceRaceWarning : WarningContent
{
    public override bool CanShow =>
        SpaceRaceManager.Instance is { IsStreakModeActive: true, Engine: { CurrentState: RaceEngineState.Active } race }
        && race.GetPlayer() is { score: > 0 };
}
