using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The rewarded-ad button that revives a stuck level, with a daily cap. An earned revive is kept until it can be applied.</summary>
public sealed class NoMoreMovesReviveButton : RewardedAdButtonBase
{
    NoMoreMovesController? rewardOwner;
    int rewardContext = -1;

    public override string RewardedPlacementName => "NoMoreMovesRevive";

    protected override AdsRewardType RequestRewardType => AdsRewardType.NOMOREMOVES_REVIVE;

    protected override RVCapControllerBase? Cap => RVCapControllerForRevive.Instance;

    protected override MProductData RewardProduct => Earned(ItemType.no_more_moves, ItemName.revive);

    protected override bool IsReady => Controller is { HasPendingReviveReward: true } || base.IsReady;

    static NoMoreMovesController? Controller => NoMoreMovesController.Instance;

    /// <summary>True if ads are available and today's cap isn't used up.</summary>
    public static bool CanShowByRVCap() => AdsDisplayPolicy.CanShowRewarded() && RVCapControllerForRevive.Instance?.IsEmpty() == false;

    protected override void OnRVCapCountChanged()
    {
        base.OnRVCapCountChanged();
        if (Controller is not { HasPendingReviveReward: true } && Cap?.IsEmpty() == true)
            Object.SetActive(false);
    }

    protected override void OnRewardedButtonClicked()
    {
        if (GameStateManager.Instance?.CheckGameState(GameStates.TABLE_CHANGING) == true)
            return;

        if (Controller is { HasPendingReviveReward: true })
        {
            TryApplyPendingReward();
            return;
        }

        if (ShuffleController.Instance?.CanShuffle(GlobalVariables.ReviveMergeableSlotPercent) != true)
            return;

        rewardOwner = Controller;
        rewardContext = rewardOwner?.ReviveRewardContext ?? -1;
        base.OnRewardedButtonClicked();
    }

    /// <summary>The ad may complete after the player has left or restarted the level.</summary>
    protected override void OnRewardedCompleted()
    {
        if (rewardOwner == Controller && Controller?.RememberReviveReward(rewardContext) == true)
            TryApplyPendingReward();
    }

    protected override void OnRewardedClosed() { }

    void TryApplyPendingReward()
    {
        if (Controller?.TryApplyPendingReviveReward() != true)
            return;

        NoMoreMovesPanel.Instance?.ClosePanel();
        RVCapControllerForRevive.Instance?.ClaimReward();
        base.OnRewardedCompleted();
    }
}
