namespace Quenmarsh.Vellacor.Endless;

/// <summary>Makes its button pay for watching a short film. It can be pressed while a film is ready.</summary>
public abstract class RewardedAdButtonBase : Component
{
    const int FramesBetweenLooks = 61;

    int frameCount;

    /// <summary>The number of films watched when the button last told of a press, and of a press in vain.</summary>
    int lastRewardedCountForEventBase = -1;
    int lastRewardedNotReadyCount = -1;

    /// <summary>Where in the game the film is asked for.</summary>
    public abstract string RewardedPlacementName { get; }

    protected abstract AdsRewardType RequestRewardType { get; }

    /// <summary>Can it be pressed now?</summary>
    protected virtual bool IsReady => IAds.Current.IsRewardedReady;

    CandyButton Button => Object.Get<CandyButton>()!;

    string MonetizationLocation => Object.GetInParents<IMonetizationUITrackable>()?.MonetizationLocation ?? "";

    protected override void WhenCreated() => Button.Clicked = OnRewardedButtonClicked;

    protected override void WhenActive()
    {
        FollowAds();
        MonetizationUITracking.RaiseImpression(RewardedPlacementName, MonetizationLocation);
    }

    protected override void EachFrame()
    {
        if (++frameCount >= FramesBetweenLooks)
            FollowAds();
    }

    /// <summary>The press.</summary>
    protected virtual void OnRewardedButtonClicked()
    {
        MonetizationUITracking.RaiseClick(RewardedPlacementName, MonetizationLocation, MonetizationUIType.rv);
        TellWatch("RewardedPre", ref lastRewardedCountForEventBase);
        if (IAds.Current.IsRewardedReady)
            AdsController.Instance?.ShowRewardedVideoWithType(RewardedPlacementName, OnRewardedCompleted, OnRewardedClosed, RequestRewardType);
        else
            TellWatch("RewardedNotReady", ref lastRewardedNotReadyCount);
    }

    /// <summary>The film was watched: the reward is due.</summary>
    protected virtual void OnRewardedCompleted() =>
        EventTypes.REWARDED_AD_RECEIVED.Raise(new RewardedAdReceivedEventParameters(RequestRewardType.ToString(), GetSetPlayerDataValues.GetRV_Count()));

    /// <summary>The film is over, with or without a reward.</summary>
    protected abstract void OnRewardedClosed();

    void FollowAds()
    {
        frameCount = 0;
        Button.Interactable = IsReady;
    }

    /// <summary>Once for each number of films watched.</summary>
    static void TellWatch(string type, ref int lastCount)
    {
        var count = GetSetPlayerDataValues.GetRV_Count();
        if (count == lastCount)
            return;

        lastCount = count;
        EventManager.Instance?.SendCustomEvent("AdWatch_ES", new Dictionary<string, object> { ["RewardedCount"] = count, ["Type"] = type });
    }
}

/// <param name="RewardedType">Name of an <see cref="AdsRewardType"/>.</param>
/// <param name="RewardedCount">How many films the player has watched.</param>
public sealed record RewardedAdReceivedEventParameters(string RewardedType, int RewardedCount);
