namespace Quenmarsh.Vellacor.Endless;

/// <summary>Makes its button show a rewarded ad. The button is enabled while an ad is loaded.</summary>
public abstract class RewardedAdButtonBase : Component
{
    const int RefreshIntervalFrames = 61;

    int frameCount;

    /// <summary>The rewarded-ad count at the last reported click, and at the last click without a loaded ad.</summary>
    int lastRewardedCountForEventBase = -1;
    int lastRewardedNotReadyCount = -1;

    /// <summary>The ad placement.</summary>
    public abstract string RewardedPlacementName { get; }

    protected abstract AdsRewardType RequestRewardType { get; }

    protected virtual bool IsReady => IAds.Current.IsRewardedReady;

    CandyButton Button => Object.Get<CandyButton>()!;

    string MonetizationLocation => Object.GetInParents<IMonetizationUITrackable>()?.MonetizationLocation ?? "";

    protected override void WhenCreated() => Button.Clicked = OnRewardedButtonClicked;

    protected override void WhenActive()
    {
        RefreshInteractable();
        MonetizationUITracking.RaiseImpression(RewardedPlacementName, MonetizationLocation);
    }

    protected override void EachFrame()
    {
        if (++frameCount >= RefreshIntervalFrames)
            RefreshInteractable();
    }

    protected virtual void OnRewardedButtonClicked()
    {
        MonetizationUITracking.RaiseClick(RewardedPlacementName, MonetizationLocation, MonetizationUIType.rv);
        ReportOnce("RewardedPre", ref lastRewardedCountForEventBase);
        if (IAds.Current.IsRewardedReady)
            AdsController.Instance?.ShowRewardedVideoWithType(RewardedPlacementName, OnRewardedCompleted, OnRewardedClosed, RequestRewardType);
        else
            ReportOnce("RewardedNotReady", ref lastRewardedNotReadyCount);
    }

    /// <summary>Called when the reward is earned.</summary>
    protected virtual void OnRewardedCompleted() =>
        EventTypes.REWARDED_AD_RECEIVED.Raise(new RewardedAdReceivedEventParameters(RequestRewardType.ToString(), GetSetPlayerDataValues.GetRV_Count()));

    /// <summary>Called when the ad closes, with or without a reward.</summary>
    protected abstract void OnRewardedClosed();

    void RefreshInteractable()
    {
        frameCount = 0;
        Button.Interactable = IsReady;
    }

    /// <summary>Reports the event at most once per rewarded-ad count.</summary>
    static void ReportOnce(string type, ref int lastCount)
    {
        var count = GetSetPlayerDataValues.GetRV_Count();
        if (count == lastCount)
            return;

        lastCount = count;
        EventManager.Instance?.SendCustomEvent("AdWatch_ES", new Dictionary<string, object> { ["RewardedCount"] = count, ["Type"] = type });
    }
}

/// <param name="RewardedType">Name of an <see cref="AdsRewardType"/>.</param>
/// <param name="RewardedCount">The number of rewarded ads that the player has watched.</param>
public sealed record RewardedAdReceivedEventParameters(string RewardedType, int RewardedCount);
