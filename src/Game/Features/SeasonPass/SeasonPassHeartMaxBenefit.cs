namespace Quenmarsh.SeasonPass;

/// <summary>The golden pass's higher heart cap.</summary>
[StandIn("season pass")]
public static class SeasonPassHeartMaxBenefit
{
    public static bool IsGoldenPassHeartCapActive() => false;
}
