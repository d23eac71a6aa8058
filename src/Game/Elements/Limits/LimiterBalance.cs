namespace Quenmarsh.Vellacor.Endless;

/// <summary>The most element groups of a deal, and the limits by element, from one stage on the way.</summary>
public sealed class LimiterBalance
{
    public int Stage;
    public int MaxElementGroupCountByDeal;
    public InGameElementPerTypeLimits PerTypeLimits = new();
}
