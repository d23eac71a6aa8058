namespace Quenmarsh.SeasonPass;

/// <summary>The season pass's button on the home page. It is in no scene yet.</summary>
[StandIn("season pass")]
public sealed class SeasonPassHomepageButton : Component
{
    public bool IsSeasonPassActiveAndAvailable() => false;
}
