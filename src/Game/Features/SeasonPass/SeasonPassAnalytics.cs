namespace Quenmarsh.Vellacor.Endless;

/// <summary>The season pass's values in analytics events; those of a player without a season for now.</summary>
[StandIn("season pass")]
public static class SeasonPassAnalytics
{
    public static EventData GetFixedParameters() => new()
    {
        ["SeasonPassCompletedStep"] = 0,
        ["SeasonPassIsPurchased"] = false,
        ["SeasonPassBonusBankPercentage"] = 0,
    };
}
