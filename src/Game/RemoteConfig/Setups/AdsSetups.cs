/// <summary>When ads may show, and how many.</summary>
public sealed class AdsSetupRemote;

/// <summary>How bids for ads are tuned.</summary>
public sealed class BidTuningSetup;
