namespace Quenmarsh.SeasonPass;

/// <summary>The saved season, as far as other code reads it.</summary>
[StandIn("season pass")]
public sealed class SeasonPassSaveData
{
    public SeasonPassState CurrentState;
    public bool RewardLayoutRequiresReview;
    public int SeasonPassOrdinal;

    /// <summary>The season has its reward layout, and a start and an end that identify its cycle.</summary>
    public bool HasValidCycle() => false;
}

public enum SeasonPassState { Disable, Offered, Started, Failed, RewardClaimRemaining, Completed }
