namespace Quenmarsh.Vellacor.Endless;

/// <summary>The fail-control threshold by level range. An end of -1 leaves a range open.</summary>
public sealed class DDAFailControlRemoteData
{
    public int startLevel = 15;
    public int endLevel = -1;
    public int successStreakThreshold = 7;

    /// <summary>When not empty, used instead of the three values above.</summary>
    public List<DDAFailControlRangeRemoteData> ranges = [];
}

public sealed class DDAFailControlRangeRemoteData
{
    public int startLevel = 1;
    public int endLevel = -1;
    public int successStreakThreshold = 7;
}
