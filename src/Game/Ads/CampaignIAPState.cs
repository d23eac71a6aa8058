namespace Quenmarsh.Vellacor.Endless;

/// <summary>Whether the player ever took a product, and whether that began with rewarded ads.</summary>
public enum CampaignIAPState { NoIap, IapFromNonRv, IapFromRv }
