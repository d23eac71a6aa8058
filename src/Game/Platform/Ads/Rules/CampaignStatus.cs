namespace Quenmarsh.Vellacor.Endless.Segmentation;

/// <summary>The category of the campaign that brought the player. The names are stored and reported.</summary>
public enum CampaignStatus
{
    AdRoas,
    CombinedRoas,
    IAPRoas,
    HybridRoas,
    CPI,
    Others,
    Premium,

    /// <summary>No campaign is known.</summary>
    Empty,
}
