namespace Quenmarsh.Vellacor.Endless;

/// <summary>Lets a stuck player play on for watching a short film, so many times a day. What he has earned waits until it can be used.</summary>
public sealed class NoMoreMovesReviveButton : RewardedAdButtonBase
{
    NoMoreMovesController? rewardOwner;
    int rewardContext = -1;

    public override string RewardedPlacementName => "NoMoreMovesRevive";

    protected override AdsRewardType RequestRewardType => AdsRewardType.NOMOREMOVES_REVIVE;

    protected override bool IsReady => Controller is { HasPendingReviveReward: true } || base.IsReady;

    static NoMoreMovesController? Controller => NoMoreMovesController.Instance;

    /// <summary>Are there films, and has the player one left for today?</summary>
    public static bool CanShowByRVCap() => IAds.Current.IsAvailable && RVCapControllerForRevive.Instance?.IsEmpty() == false;

    protected override void OnRewardedButtonClicked()
    {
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

    /// <summary>The film may end when the player has left the level, or even begun it anew.</summary>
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
