/*
 * Turns a raw campaign name into a CampaignStatus through the remote config's keyword lists, and a
 * status into its ROAS family. A blank name or absent config gives Empty, a name without a
 * matching keyword gives Others, and a match whose category is no known status is logged and gives
 * Empty.
 */
using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless.Segmentation;

/// <summary>Finds a campaign's category by the configured keywords. The first keyword that matches decides.</summary>
public static class CampaignSegmenter
{
    public static CampaignStatus GetCampaignStatus(string? campaignName)
    {
        if (string.IsNullOrWhiteSpace(campaignName) || GlobalVariables.RemoteConfigRecord?.CampaignInfoList?.CloudCampaignInfos is not { } infos)
            return CampaignStatus.Empty;

        var (lowerCase, normalized) = (campaignName.Trim().ToLowerInvariant(), NormalizeForMatch(campaignName));
        // List order matters: when two entries match the same name, the earlier one wins, so
        // moving entries can reclassify players.
        var match = infos.FirstOrDefault(info => info?.CampaignNameKeywords?.Any(keyword => KeywordMatchesCampaign(lowerCase, normalized, keyword)) == true);
        if (match is null)
            return CampaignStatus.Others;

        if (Enum.TryParse<CampaignStatus>(CampaignAdSetAssignmentSettings.NormalizeCampaignCategory(match.CampaignCategory), out var status))
            return status;

        AdsLog.Failure($"[CampaignSegmenter] Unable to parse campaign category '{match.CampaignCategory}' from keyword mapping.");
        return CampaignStatus.Empty;
    }

    /// <summary>Lower-case letters and digits only.</summary>
    public static string NormalizeForMatch(string text) => string.Concat(text.Where(char.IsLetterOrDigit)).ToLowerInvariant();

    /// <summary>
    /// Tries the literal text first, then letters and digits alone: "Ad-Roas" is found in
    /// "us_adroas_1" because "adroas" is in "usadroas1". A keyword like "--" normalizes to "",
    /// which any text contains, so it may match literally only.
    /// </summary>
    public static bool KeywordMatchesCampaign(string lowerCaseCampaign, string normalizedCampaign, string? keyword) =>
        !string.IsNullOrWhiteSpace(keyword)
        && (lowerCaseCampaign.Contains(keyword.Trim().ToLowerInvariant())
            || (NormalizeForMatch(keyword) is not "" and var normalized && normalizedCampaign.Contains(normalized)));

    /// <summary>
    /// The two enums are linked by member name, so renaming a member in one of them turns its
    /// family into None.
    /// </summary>
    public static CampaignRoasFamily GetRoasFamily(CampaignStatus status) =>
        Enum.TryParse<CampaignRoasFamily>(status.ToString(), out var family) ? family : CampaignRoasFamily.None;
}

public enum CampaignRoasFamily { None, AdRoas, CombinedRoas, IAPRoas, HybridRoas }
