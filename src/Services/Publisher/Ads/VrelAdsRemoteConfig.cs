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

/// <summary>Stored with the config. The ad service never swaps formats, since the game listens per format.</summary>
public sealed class AdSwapConfig
{
    public bool SmartSwap;
    public bool IncentSwap;
}
