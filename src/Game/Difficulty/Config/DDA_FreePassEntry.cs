namespace Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;

/// <summary>Something that a player gets on some attempts at a checkpoint, counted from 1.</summary>
public abstract class DDA_FreePassEntry
{
    public int StartAttempt = 1;
    public int EndAttempt = 1;

    public bool Covers(int attempt) => StartAttempt >= 1 && attempt >= StartAttempt && attempt <= EndAttempt;
}

/// <summary>The numbers in which deals bring a special coin.</summary>
public class DDA_VudoFreePassEntry : DDA_FreePassEntry
{
    public int MaxVudoGroupCountByDeal;
    public float PercentageOfVudoDeal;
    public int MaxVudoCountInOneGroupByDeal;
}

public sealed class DDA_IcedVudoFreePassEntry : DDA_VudoFreePassEntry
{
    public int MaxIcedCounter;
}

/// <summary>The most element groups of all kinds in one deal.</summary>
public sealed class DDA_InGameElementGroupLimitFreePassEntry : DDA_FreePassEntry
{
    public int MaxElementGroupCountByDeal;
}
