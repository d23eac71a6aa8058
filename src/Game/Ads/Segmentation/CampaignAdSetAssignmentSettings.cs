namespace Quenmarsh.Vellacor.Endless.Segmentation;

/// <summary>The rules that choose a player's ad set.</summary>
public sealed class CampaignAdSetAssignmentSettings;
