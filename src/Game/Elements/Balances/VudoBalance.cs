namespace Quenmarsh.Vellacor.Endless;

/// <summary>How often and in which numbers a deal brings a special coin at one checkpoint stage.</summary>
public sealed class VudoBalance
{
    public int Stage;
    public int MaxVudoGroupCountByDeal;
    public float PercentageOfVudoDeal;
    public int MaxVudoCountInOneGroupByDeal;

    /// <summary>Merges that break the ice of a group; for iced coins only.</summary>
    public int MaxIceCounter;
}
