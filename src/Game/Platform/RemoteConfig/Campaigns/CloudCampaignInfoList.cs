/*
 * Holds the ordered table of campaign categories and their keywords. The constructor fills it, and
 * EnsureDefaultCampaignInfos can be called again to restore the entries after the list was
 * emptied.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Maps words in a marketing campaign's name to its category; the first match wins.</summary>
public sealed class CloudCampaignInfoList
{
    public List<CloudCampaignInfo> CloudCampaignInfos = [];

    public CloudCampaignInfoList() => EnsureDefaultCampaignInfos();

    /// <summary>Fills an empty list with the built-in entries.</summary>
    public void EnsureDefaultCampaignInfos()
    {
        // The pattern fails for null as well, so a null list is refilled too.
        if (CloudCampaignInfos is { Count: > 0 })
            return;

        // The order decides between entries that share a word: "cpi" stands under both AdRoas and
        // CPI, and AdRoas comes first.
        CloudCampaignInfos =
        [
            Entry("IAPRoas", "iap", "iaproas", "iap_roas", "iap-roas"),
            Entry("AdRoas", "adroas", "ad-roas", "ad_roas", "cpi"),
            Entry("CombinedRoas", "combined", "combinedroas", "combined-roas", "combined_roas"),
            Entry("HybridRoas", "hybrid", "hybridroas", "hybrid-roas", "roas_hybrid", "roas-hybrid", "roas hybrid"),
            Entry("CPI", "cpi", "costperinstall"),
            Entry("Others"),
        ];
    }

    /// <summary>
    /// Without keywords, as for Others, the list is empty and not null.
    /// </summary>
    static CloudCampaignInfo Entry(string category, params List<string> keywords) => new() { CampaignCategory = category, CampaignNameKeywords = keywords };
}

public sealed class CloudCampaignInfo
{
    public string CampaignCategory = "";
    public List<string> CampaignNameKeywords = [];
}
