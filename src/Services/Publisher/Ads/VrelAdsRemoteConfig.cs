namespace VrelStudios;

/// <summary>The remotely configured bid optimisation and ad swaps.</summary>
public sealed class VrelAdsRemoteConfig
{
    public BidTuningConfig BidTuning = new();
    public AdSwapConfig AdSwap = new();
}

public sealed class BidTuningConfig
{
    public bool Enabled;
    public BidTuningAdTypeConfig Interstitial = new();
    public BidTuningAdTypeConfig Rewarded = new();
}

public sealed class BidTuningAdTypeConfig
{
    public float UpCoef = 3;
    public float DownCoef = 0.83f;
}

public sealed class AdSwapConfig
{
    /// <summary>A better-paying interstitial may be shown in place of a rewarded ad.</summary>
    public bool SmartSwap;

    /// <summary>A better-paying rewarded ad may be shown in place of an interstitial.</summary>
    public bool IncentSwap;
}
