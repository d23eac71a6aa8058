namespace Quenmarsh.Vellacor.Endless.Segmentation;

/// <summary>Classifies a player by the total price of their purchases.</summary>
public static class SpenderSegmenter
{
    public static string GetSegment(float totalSpend) => totalSpend switch
    {
        >= 250 => "Grand Whale",
        >= 100 => "Whale",
        >= 50 => "Grand Dolphin",
        >= 12 => "Dolphin",
        >= 0.0001f => "Minnow",
        _ => "NonSpender",
    };
}
