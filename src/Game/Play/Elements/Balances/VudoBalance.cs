namespace Quenmarsh.Vellacor.Endless;

/// <summary>How often and in which numbers a deal brings a special coin at one checkpoint stage.</summary>
public sealed class VudoBalance : StageBalance
{
    public int MaxVudoGroupCountByDeal;
    public float PercentageOfVudoDeal;
    public int MaxVudoCountInOneGroupByDeal;

    /// <summary>The most merges needed to break the ice of a group; for iced coins only.</summary>
    public int MaxIceCounter;

    public override bool IsValid() =>
        MaxVudoGroupCountByDeal >= 0 && PercentageOfVudoDeal is >= 0 and <= 100 && MaxVudoCountInOneGroupByDeal >= 0 && MaxIceCounter >= 0;
}
