namespace Quenmarsh.SeasonPass;

/// <summary>Activates the season pass and holds its configuration. It is in no scene yet.</summary>
[StandIn("season pass")]
public sealed class SeasonPassManager : Component
{
    public static SeasonPassManager? Instance => The<SeasonPassManager>();

    /// <summary>The runtime configuration exists and is switched on.</summary>
    public bool IsRemoteConfigActive => false;

    public void ApplySeasonPassConfigurationAfterRemote() { }
}
