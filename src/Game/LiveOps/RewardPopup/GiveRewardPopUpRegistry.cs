namespace Quenmarsh.Vellacor.Endless;

/// <summary>Holds the requests for the shared reward popup until it draws them, oldest first, so that none is overwritten.</summary>
public static class GiveRewardPopUpRegistry
{
    /// <summary>The request that the popup will draw next.</summary>
    public static GiveRewardPopupRewardsSO? GiveRewardPopUp => Pending.TryPeek(out var request) ? request : null;

    public static bool HasPending => Pending.Count > 0;

    static Queue<GiveRewardPopupRewardsSO> Pending => Runtime.Current.Part<Queue<GiveRewardPopupRewardsSO>>();

    /// <summary>Hands the oldest request over to the popup, which owns it from then on.</summary>
    public static GiveRewardPopupRewardsSO? TakeNext() => Pending.TryDequeue(out var request) ? request : null;

    public static void SetRewardPopUp(GiveRewardPopupRewardsSO request) => Pending.Enqueue(request);

    /// <summary>Adds a request; the caller opens the popup afterwards. See <see cref="GiveRewardPopupRewardsSO"/> for the switches.</summary>
    public static void SetRewardPopUp(
        IEnumerable<RewardChestWithAnimation.RewardChestRewardStruct> rewards,
        Action? onCompleted,
        bool showChest = true,
        bool changeMoneyAmount = true,
        bool showCongratulations = true,
        bool callClaimAfterAnimation = false,
        bool useAlternateFlyTargets = false,
        bool suppressFlyAnimation = false,
        bool animateInPlaceRewardScale = true,
        bool claimSavedRewardsOnDraw = true,
        bool skipTimedHeartInRecoverySave = false,
        bool shouldRemovePipelineAction = true,
        bool persistRewardsForRecovery = true,
        Action? onMoneyFlyProgress = null,
        Action? onHeartFlyCompleted = null,
        bool skipCollectionPacksInRecoverySave = false) => SetRewardPopUp(new GiveRewardPopupRewardsSO
        {
            Rewards = [.. rewards],
            OnCompleted = onCompleted,
            ShowChest = showChest,
            ChangeMoneyAmount = changeMoneyAmount,
            ShowCongratulation = showCongratulations,
            CallClaimAfterAnimations = callClaimAfterAnimation,
            UseAlternateFlyTargets = useAlternateFlyTargets,
            SuppressFlyAnimation = suppressFlyAnimation,
            AnimateInPlaceRewardScale = animateInPlaceRewardScale,
            ClaimSavedRewardsOnDraw = claimSavedRewardsOnDraw,
            SkipTimedHeartInRecoverySave = skipTimedHeartInRecoverySave,
            ShouldRemovePipelineAction = shouldRemovePipelineAction,
            DisableRewardPersistence = !persistRewardsForRecovery,
            OnMoneyFlyProgress = onMoneyFlyProgress,
            OnHeartFlyCompleted = onHeartFlyCompleted,
            SkipCollectionPacksInRecoverySave = skipCollectionPacksInRecoverySave,
        });
}
