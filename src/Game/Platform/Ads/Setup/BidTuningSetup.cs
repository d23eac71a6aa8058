/// <summary>The bid optimisation switch and coefficients that the splash screen hands to the publisher SDK.</summary>
public sealed class BidTuningSetup
{
    public bool Enabled;
    public BidTuningInterstitialSetup Interstitial = new();
    public BidTuningRewardedSetup Rewarded = new();
}

public abstract class BidTuningCoefficients
{
    public float UpCoef = 3;
    public float DownCoef = 0.83f;
}

public sealed class BidTuningInterstitialSetup : BidTuningCoefficients;

public sealed class BidTuningRewardedSetup : BidTuningCoefficients;
