namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows a rewarded ad on behalf of a booster's button and runs the reward that its caller hands over.</summary>
public sealed class BoosterButton_Rewarded : RewardedAdButtonBase
{
    Action? rewardCompleteAction;

    public BoosterTypes BoosterType { get; set; }

    public override string RewardedPlacementName => BoosterInfo.Of(BoosterType).AdPlacement;

    protected override AdsRewardType RequestRewardType => BoosterInfo.Of(BoosterType).AdRewardType;

    protected override MProductData? RewardProduct => rewardCompleteAction is null ? null : Earned(ItemType.booster, BoosterInfo.Of(BoosterType).Item);

    /// <returns>False if no ad was ready; the reward is dropped then.</returns>
    public bool HandleRewardClickWithRVAd(Action reward)
    {
        rewardCompleteAction = reward;
        if (HandleRewardClickWithRVAd())
            return true;

        rewardCompleteAction = null;
        return false;
    }

    protected override void OnRewardedCompleted()
    {
        var reward = rewardCompleteAction;
        rewardCompleteAction = null;
        reward?.Invoke();
        base.OnRewardedCompleted();
    }

    protected override void OnRewardedClosed() { }
}
