namespace Races.RaceCommon.Scripts.Core;

/// <summary>Keeps a second claim from starting while the reward of one is shown.</summary>
public static class RaceClaimGuard
{
    public static bool IsAnyRaceClaimInProgress { get; internal set; }
}
