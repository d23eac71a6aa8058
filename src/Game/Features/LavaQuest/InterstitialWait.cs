using Quenmarsh.Vellacor.Endless.Ads;

namespace LavaQuest;

/// <summary>Holds the quest's page back while an announced interstitial runs, but not for one that never comes.</summary>
public sealed class InterstitialWait
{
    /// <summary>Game time, which stands still behind an ad.</summary>
    const float LongestSeconds = 4;

    double deadline;

    /// <summary>Call when a level ends. Does nothing if no ad is due.</summary>
    public void Expect()
    {
        Forget();
        if (AdsController.Instance?.CanShowInterstitialOnLevelUpPanelClosed() != true || AdsManager.Instance is not { } ads)
            return;

        deadline = Time.Now + LongestSeconds;
        ads.OnInterstitialDismissed += Forget;
        ads.OnInterstitialDisplayFailed += Forget;
        ads.OnInterstitialLoadFailed += Forget;
    }

    public Wait UntilOver() => Wait.Until(() => Time.Now >= deadline);

    void Forget()
    {
        deadline = 0;
        if (AdsManager.Instance is not { } ads)
            return;

        ads.OnInterstitialDismissed -= Forget;
        ads.OnInterstitialDisplayFailed -= Forget;
        ads.OnInterstitialLoadFailed -= Forget;
    }
}
