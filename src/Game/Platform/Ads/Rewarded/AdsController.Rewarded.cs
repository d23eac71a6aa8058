namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>The rewarded flow.</summary>
partial class AdsController
{
    /// <summary>Kept after its ad has closed, as a reward may be reported after the closing.</summary>
    RewardedRequest? request;

    /// <summary>Used by requests that name no type.</summary>
    public AdsRewardType RewardType { get; set; } = AdsRewardType.EXTRACOIN;

    public void ShowRewardedVideo(string placementName, Action? rewardCompleted, Action? rewardClosed, MProductData? productData = null) =>
        ShowRewardedVideoWithType(placementName, rewardCompleted, rewardClosed, RewardType, productData);

    /// <param name="rewardCompleted">Called at most once, when the reward is earned.</param>
    /// <param name="rewardClosed">Called exactly once: when the ad closes or can't be shown, or at once if another request is open.</param>
    /// <param name="productData">What the ad pays, for analytics.</param>
    public void ShowRewardedVideoWithType(
        string placementName, Action? rewardCompleted, Action? rewardClosed, AdsRewardType rewardType, MProductData? productData = null)
    {
        if (request is { IsOpen: true })
        {
            rewardClosed?.Invoke();
            return;
        }

        var previous = request;
        var started = request = new RewardedRequest(rewardCompleted, rewardClosed);
        var isShown = false;
        try
        {
            RaiseCancelHoldEvent();
            isShown = AdsManager.Instance?.TryShowRewardedAdWithType(placementName, rewardType, productData) == true;
        }
        finally
        {
            if (!isShown && request == started)
            {
                request = previous;
                started.Close();
            }
        }
    }

    void OnGiveRewardedAdReward()
    {
        ResetPassedTimeAfterLastAdShow();
        request?.Complete();
        State.RetryTimerAfterFailedToShow = 0;
    }

    void OnRewardedAdDismissed()
    {
        ResetPassedTimeAfterLastAdShow();
        request?.Close();
        State.RetryTimerAfterFailedToShow = 0;
    }

    void OnRewardedAdDisplayFailed()
    {
        var failed = request;
        request = null;
        failed?.Close();
    }

    /// <summary>Runs each of the requester's callbacks at most once.</summary>
    sealed class RewardedRequest(Action? completed, Action? closed)
    {
        bool isRewarded;

        public bool IsOpen { get; private set; } = true;

        public void Complete()
        {
            if (isRewarded)
                return;

            isRewarded = true;
            completed?.Invoke();
        }

        public void Close()
        {
            if (!IsOpen)
                return;

            IsOpen = false;
            closed?.Invoke();
        }
    }
}
