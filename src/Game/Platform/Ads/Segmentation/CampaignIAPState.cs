namespace Quenmarsh.Vellacor.Endless;

/// <summary>Whether the player has made a purchase, and whether they were in a rewarded-ad segment before the first one.</summary>
public enum CampaignIAPState { NoIap, IapFromNonRv, IapFromRv }
