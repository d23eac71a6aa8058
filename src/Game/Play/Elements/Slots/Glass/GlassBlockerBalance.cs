namespace Quenmarsh.Vellacor.Endless;

/// <summary>How often a deal lays glass at one stage, and how much of a slot a pane covers.</summary>
public sealed class GlassBlockerBalance : StageBalance
{
    public int MaxGlassBlockerCountWithDeal;
    public float PercentageOfGlassBlockerDeal;

    /// <summary>Percentage of a slot's places; -1 covers exactly the coins that the slot holds.</summary>
    public float CoveredVudoPercentage = -1;

    public override bool IsValid() =>
        MaxGlassBlockerCountWithDeal >= 0 && PercentageOfGlassBlockerDeal is >= 0 and <= 100 && CoveredVudoPercentage is >= -1 and <= 100;
}
