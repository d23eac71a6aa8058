namespace Quenmarsh.Vellacor.Endless;

/// <summary>A change of the player's spend prediction; each field is reported under its own name.</summary>
public sealed class PredictionParameters
{
    public int PredictionChangeCount;
    public string? PredictionOld;
    public string? PredictionNew;
    public float PredictionStartIapSpent;
    public float PredictionTotalIapSpent;
    public float PredictionChangeIapSpentDifference;
    public bool IsLikelySpend7d;
    public bool IsNotLikelySpend7d80p;
    public bool IsLikelySpend7d95p;
    public bool IsNotLikelySpend7d90p;
    public bool IsNotLikelySpend7d95p;
    public bool IsLikelyTopSpend28d95p;
    public bool IsLikelyTopSpend28d80p;
}
