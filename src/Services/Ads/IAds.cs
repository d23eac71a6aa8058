namespace Services;

/// <summary>The ad service.</summary>
public interface IAds
{
    static IAds Current => Service.Of<IAds, NoAds>();

    /// <summary>False if the platform has no ads; the game then offers none.</summary>
    bool IsAvailable { get; }

    /// <summary>True if a rewarded ad is loaded.</summary>
    bool IsRewardedReady { get; }

    /// <param name="placement">The ad placement.</param>
    /// <param name="rewarded">Called when the reward is earned.</param>
    /// <param name="closed">Called when the ad closes or fails to show.</param>
    void ShowRewarded(string placement, Action rewarded, Action closed);
}

/// <summary>The default service, which has no ads.</summary>
sealed class NoAds : IAds
{
    public bool IsAvailable => false;

    public bool IsRewardedReady => false;

    public void ShowRewarded(string placement, Action rewarded, Action closed) => closed();
}
