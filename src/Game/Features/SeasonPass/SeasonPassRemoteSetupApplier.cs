namespace Quenmarsh.SeasonPass;

/// <summary>Copies each parsed setup into the season pass's runtime configuration.</summary>
[StandIn("season pass")]
public static class SeasonPassRemoteSetupApplier
{
    public static void ApplyRemoteSetup(SeasonPassSetup? setup) { }
}
