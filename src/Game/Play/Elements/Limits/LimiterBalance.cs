namespace Quenmarsh.Vellacor.Endless;

/// <summary>The most element groups on the table after a deal, and the limits by element, at one stage.</summary>
public sealed class LimiterBalance : StageBalance
{
    public int MaxElementGroupCountByDeal;
    public InGameElementPerTypeLimits PerTypeLimits = new();

    public LimiterBalance() { }

    public LimiterBalance(int stage, int maxElementGroupCountByDeal, InGameElementPerTypeLimits? perTypeLimits)
    {
        Stage = stage;
        MaxElementGroupCountByDeal = maxElementGroupCountByDeal;
        PerTypeLimits = perTypeLimits?.Copy() ?? new();
    }

    public override bool IsValid() => MaxElementGroupCountByDeal >= 0 && PerTypeLimits is not null;
}
