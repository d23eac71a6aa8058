/*
 * Holds the limits for glass in a deal and checks them.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The difficulty engine's settings for glass.</summary>
public sealed partial class DDAGlassBlockerSettings
{
    public bool IsActive;
    public int MaxBlockerCountByDeal;
    public float PercentageOfDeal;
    public float CoveredVudoPercentage;

    /// <summary>
    /// Zeros pass while the switch is off. Once active, a 0 in any of the three numbers makes the
    /// settings invalid.
    /// </summary>
    public bool IsValid() =>
        MaxBlockerCountByDeal >= 0 && PercentageOfDeal is >= 0 and <= 100 && CoveredVudoPercentage is >= 0 and <= 100
        && (!IsActive || MaxBlockerCountByDeal >= 1 && PercentageOfDeal > 0 && CoveredVudoPercentage > 0);
}
