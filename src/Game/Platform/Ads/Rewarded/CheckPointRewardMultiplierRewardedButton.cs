using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Multiplies the reward of a completed level for watching an ad, up to a daily cap.</summary>
public sealed class CheckPointRewardMultiplierRewardedButton : RewardedAdButtonBase
{
    /// <summary>Called when the reward is earned.</summary>
    public Action? OnRewardedCompleteAction { get; set; }

    /// <summary>Called when the ad closes, with or without a reward.</summary>
    public Action? OnRewardedClosedAction { get; set; }

    public override string RewardedPlacementName => "LevelCompleteMultiplier";

    protected override AdsRewardType RequestRewardType => AdsRewardType.COINOPEN3XREWARD;

    protected override RVCapControllerBase? Cap => RVCapControllerForLevelCompleteReward.Instance;

    protected override MProductData RewardProduct => Earned(ItemType.currency, ItemName.money, 0);

    /// <summary>True if ads are available and today's cap isn't reached.</summary>
    public static bool CanShowByRVCap() => AdsDisplayPolicy.CanShowRewarded() && RVCapControllerForLevelCompleteReward.Instance?.IsEmpty() == false;

    protected override void OnRewardedButtonClicked()
    {
        if (GameStateManager.Instance?.CheckGameState(GameStates.TABLE_CHANGING) == false)
            base.OnRewardedButtonClicked();
    }

    protected override void OnRewardedCompleted()
    {
        RVCapControllerForLevelCompleteReward.Instance?.ClaimReward();
        base.OnRewardedCompleted();
        OnRewardedCompleteAction?.Invoke();
        GlobalVariables.GameData.Player.LevelEnd2xCount++;
    }

    /// <summary>The panel arranges its buttons again, which hides this one once the cap is used up.</summary>
    protected override void OnRVCapCountChanged()
    {
        base.OnRVCapCountChanged();
        OnRewardedClosedAction?.Invoke();
    }

    protected override void OnRewardedClosed() => OnRewardedClosedAction?.Invoke();
}
