namespace Quenmarsh.Vellacor.Endless;

/// <summary>Cuts the count of an element to the limits in force.</summary>
public static class InGameElementPerTypeLimitResolver
{
    /// <summary>The difficulty engine's limits if it provides any, otherwise those of the element stage.</summary>
    public static InGameElementPerTypeLimits? GetActiveLimits()
    {
        if (DDAController.ActiveConfig?.IGE?.PerTypeLimits is { } limits)
            return limits;

        return IngameElementLimiterController.Instance is { InGameElementLimiter: not null } limiter
            ? limiter.GetLimiterBalance(InGameElementStage.GetActiveStage())?.PerTypeLimits
            : null;
    }

    public static int Clamp(InGameElementLimitType type, int configuredCount, InGameElementPerTypeLimits? explicitLimits = null) =>
        (explicitLimits ?? GetActiveLimits())?.Clamp(type, configuredCount) ?? Math.Max(0, configuredCount);
}
