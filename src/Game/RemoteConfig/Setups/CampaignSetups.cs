namespace Quenmarsh.Vellacor.Endless;

/// <summary>Which ad set goes with which forecast of the player's spending.</summary>
public sealed class CloudPredictionSettings;

/// <summary>Which words in a campaign's name tell its kind.</summary>
public sealed class CloudCampaignInfoList;
