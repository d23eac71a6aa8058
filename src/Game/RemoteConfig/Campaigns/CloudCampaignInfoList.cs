namespace Quenmarsh.Vellacor.Endless;

/// <summary>Which words in a campaign's name tell its kind.</summary>
public sealed class CloudCampaignInfoList;
