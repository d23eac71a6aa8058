/*
 * Holds the limits for glass in a deal; DDAIGEParams.Resolve asks IsValid first and copies only a
 * record that passes.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The difficulty engine's settings for glass.</summary>
public sealed class DDAGlassBlockerSettings
{
    public bool IsActive;
    /// <summary>
    /// The default fails IsValid, so a record whose count was never set is dropped.
    /// </summary>
    public int MaxBlockerCountByDeal = -1;
    public float PercentageOfDeal;
    public float CoveredVudoPercentage;

    /// <summary>
    /// An inactive record may be all zeros, but an active one needs every value above 0.
    /// </summary>
    public bool IsValid() =>
        MaxBlockerCountByDeal >= 0 && PercentageOfDeal is >= 0 and <= 100 && CoveredVudoPercentage is >= 0 and <= 100
        && (!IsActive || MaxBlockerCountByDeal >= 1 && PercentageOfDeal > 0 && CoveredVudoPercentage > 0);

    /// <summary>A copy with its values brought into range.</summary>
    public DDAGlassBlockerSettings Copy() => new()
    {
        IsActive = IsActive,
        MaxBlockerCountByDeal = Math.Max(0, MaxBlockerCountByDeal),
        PercentageOfDeal = Math.Clamp(PercentageOfDeal, 0, 100),
        CoveredVudoPercentage = Math.Clamp(CoveredVudoPercentage, 0, 100),
    };
}
