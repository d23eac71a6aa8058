namespace Quenmarsh.Vellacor.Endless;

/// <summary>Which ad set goes with which prediction of the player's spending.</summary>
public sealed class CloudPredictionSettings
{
    public List<CloudPredictionSubSettings> cloudPredictionSubSettings = [];

    public static CloudPredictionSettings CreateDefault()
    {
        PredictionTypes[] byPriority =
        [
            PredictionTypes.IsNotLikelySpend7d80p, PredictionTypes.IsLikelySpend7d, PredictionTypes.IsLikelySpend7d95p,
            PredictionTypes.IsNotLikelySpend7d90p, PredictionTypes.IsNotLikelySpend7d95p,
            PredictionTypes.IsLikelyTopSpend28d95p, PredictionTypes.IsLikelyTopSpend28d80p,
        ];
        var entries = byPriority.Select(static (type, index) =>
            new CloudPredictionSubSettings { PredictionType = type.ToString(), AdType = "mid_ads", Priority = index + 1 });
        return new() { cloudPredictionSubSettings = [.. entries] };
    }
}

public sealed class CloudPredictionSubSettings
{
    public string? PredictionType;

    /// <summary>The key of an ad set.</summary>
    public string AdType = "";

    /// <summary>Lower comes first.</summary>
    public int Priority = 100;
}

/// <summary>The predictions that can choose an ad set. Each name is also a remote key and a field of the record.</summary>
public enum PredictionTypes
{
    IsLikelySpend7d,
    IsNotLikelySpend7d80p,
    IsLikelySpend7d95p,
    IsNotLikelySpend7d90p,
    IsNotLikelySpend7d95p,
    IsLikelyTopSpend28d95p,
    IsLikelyTopSpend28d80p,
}
