/// <summary>How bids for ads are tuned.</summary>
public sealed class BidTuningSetup;
