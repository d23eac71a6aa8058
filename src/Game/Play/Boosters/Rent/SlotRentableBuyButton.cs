/*
 * Handles the click that rents a slot, by one of two paths that meet in Grant. Until a slot has
 * been rented, a click grants at once; afterwards it goes to the base class, and the grant follows
 * in OnRewardedCompleted. The static flag in RentBoosterController chooses the path.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Rents the offered slot for a rewarded ad; the first rent ever is free.</summary>
public sealed class SlotRentableBuyButton : RewardedAdButtonBase
{
    static readonly Type[] blockingSections =
    [
        typeof(TutorialSectionMovementFromClick), typeof(TutorialSectionMovementToClick), typeof(TutorialSectionMerge),
        typeof(TutorialSectionDeal), typeof(TutorialSectionOpenSlot),
    ];

    /// <summary>Grants the rent. The flag tells whether an ad was watched.</summary>
    public Action<RentButtonType, bool>? OnRewardedCompletedEvent;

    public override string RewardedPlacementName => BoosterInfo.Of(BoosterTypes.RENT).AdPlacement;

    protected override AdsRewardType RequestRewardType => AdsRewardType.RENTSLOT;

    protected override MProductData RewardProduct => Earned(ItemType.booster, ItemName.rent);

    /// <summary>
    /// The free first rent needs no ad, so the button is ready then whatever the base class
    /// reports.
    /// </summary>
    protected override bool IsReady => !RentBoosterController.HasSlotRentedEver || base.IsReady;

    public void OnClick() => OnRewardedButtonClicked();

    protected override void OnRewardedButtonClicked()
    {
        // A changing table or one of the listed tutorial sections swallows the click before either
        // path starts.
        if (GameStateManager.Instance?.CheckGameState(GameStates.TABLE_CHANGING) == true || TutorialController.Instance?.IsCurrentStateValid(blockingSections) == true)
            return;

        if (RentBoosterController.HasSlotRentedEver)
            base.OnRewardedButtonClicked();
        else
            Grant(wasAdWatched: false);
    }

    protected override void OnRewardedCompleted()
    {
        Grant(wasAdWatched: true);
        AudioEnum.RentPurchased.Raise();
        base.OnRewardedCompleted();
    }

    protected override void OnRewardedClosed() { }

    void Grant(bool wasAdWatched)
    {
        // The flag is set before the event is raised, so listeners already see the free rent as
        // used.
        RentBoosterController.SetHasSlotRentedEver(true);
        OnRewardedCompletedEvent?.Invoke(RentButtonType.MainUI, wasAdWatched);
    }
}
