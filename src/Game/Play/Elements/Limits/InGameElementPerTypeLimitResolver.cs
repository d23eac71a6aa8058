namespace Quenmarsh.Vellacor.Endless;

/// <summary>Clamps the count of an element to the limits in force.</summary>
public static class InGameElementPerTypeLimitResolver
{
    /// <summary>The difficulty engine's limits if it provides any, otherwise those of the element stage.</summary>
    public static InGameElementPerTypeLimits GetActiveLimits() =>
        DDAController.ActiveConfig?.IGE?.PerTypeLimits
        ?? IngameElementLimiterController.Instance.GetLimiterBalance(InGameElementStage.GetActiveStage()).PerTypeLimits;

    public static int Clamp(InGameElementLimitType type, int configuredCount, InGameElementPerTypeLimits? explicitLimits = null) =>
        configuredCount <= 0 ? 0 : (explicitLimits ?? GetActiveLimits()).Clamp(type, configuredCount);
}
