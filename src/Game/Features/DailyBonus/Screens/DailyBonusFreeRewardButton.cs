/*
 * Lets the player earn one linked bonus by watching an ad. The row sets the reward, a tap checks
 * that it can be paid and notes the claim day, and the base class runs the ad. On completion
 * TryClaim pays against the noted day, and the screen then shows the claim.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Claims one linked bonus for a rewarded ad.</summary>
public sealed class DailyBonusFreeRewardButton : RewardedAdButtonBase
{
    public int bonusIndex = 1;

    DailyBonusRewardType rewardType;
    int rewardAmount;

    /// <summary>Taken when the ad is requested, as it may end after midnight.</summary>
    long requestedDayTicks;

    public override string RewardedPlacementName => "DailyBonus";

    protected override AdsRewardType RequestRewardType => AdsRewardType.DAILYBONUS;

    protected override MProductData RewardProduct => Earned(ItemType.currency, ItemName.money, rewardAmount);

    /// <summary>No ad is shown whose reward would be refused.</summary>
    protected override bool IsReady => base.IsReady && CanClaim;

    /// <summary>
    /// Without a SaveLoadController the pattern fails too, so nothing can be claimed.
    /// </summary>
    bool CanClaim => RewardClaimGuard.CanDeliver && !RewardClaimGuard.HasPendingClaim && SaveLoadController.Instance is { HasUnwrittenProgress: false }
        && DailyBonusClaimPersistence.OwnersReady(rewardType, rewardAmount);

    public void SetRewardTypeAndAmount(DailyBonusRewardType type, int amount) => (rewardType, rewardAmount) = (type, amount);

    protected override void OnRewardedButtonClicked()
    {
        // Checked again on the tap, as a claim may have become pending since the button was last
        // shown as ready.
        if (!CanClaim || GameStateManager.Instance?.CheckGameState(GameStates.TABLE_CHANGING) == true)
            return;

        requestedDayTicks = DailyBonusController.Instance!.ClaimDayTicks;
        base.OnRewardedButtonClicked();
    }

    protected override void OnRewardedCompleted()
    {
        // Only an accepted claim is shown, and the ad's report is handed to GiveReward as a
        // callback.
        if (DailyBonusClaimPersistence.TryClaim(bonusIndex, rewardType, rewardAmount, requestedDayTicks, out var claim))
            DailyBonusUIController.Instance?.GiveReward(claim, SendRewardedEvent);
    }

    protected override void OnRewardedClosed() { }
}
