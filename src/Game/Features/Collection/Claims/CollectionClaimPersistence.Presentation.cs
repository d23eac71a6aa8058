/*
 * Shows an applied claim and completes it when the popup closes. ShowPopup keeps the claim and its
 * callback in static fields, so one claim is presented at a time; closing leads through
 * OnPopupClosed and Complete to FinishPresentation, which runs the callback. If Complete fails,
 * both stay stored until RecoverPending succeeds and finishes the presentation.
 */
using GiftBox.Common;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Showing a paid claim in the reward popup.</summary>
partial class CollectionClaimPersistence
{
    static CollectionClaim? presentedClaim;
    static Action? afterPresentation;

    /// <summary>The reward popup of a claim is open.</summary>
    public static bool IsPresenting { get; private set; }

    /// <summary>The popup has closed, but the claim couldn't be completed yet.</summary>
    internal static bool AwaitsCompletion => presentedClaim is not null && !IsPresenting;

    /// <param name="onCompleted">Runs once the popup has closed and the claim is completed.</param>
    public static void ShowPopup(CollectionClaim? claim, Action? onCompleted)
    {
        if (claim is not { Applied: true } || IsPresenting)
            return;

        (presentedClaim, afterPresentation, IsPresenting) = (claim, onCompleted, true);
        var rewards = RewardsOf(claim);
        // With nothing to show, the claim takes the same path as a closed popup, so it is still
        // completed. IsPresenting must already be true, or OnPopupClosed would ignore the call.
        if (rewards.Count == 0 || GiveRewardPopup.Instance is not { } popup)
        {
            OnPopupClosed(claim);
            return;
        }

        GiveRewardPopUpRegistry.SetRewardPopUp(new GiveRewardPopupRewardsSO
        {
            Rewards = [.. rewards],
            OnCompleted = () => OnPopupClosed(claim),
            CallClaimAfterAnimations = true,
            ShowChest = false,
            ChangeMoneyAmount = false,
            ShowCongratulation = false,
            ClaimSavedRewardsOnDraw = false,
            DisableRewardPersistence = true,
            ShouldRemovePipelineAction = false,
        });
        popup.DrawRewards();
    }

    public static void FinishPresentation()
    {
        if (IsPresenting || presentedClaim is not { Completed: true })
            return;

        // Copied before the reset clears it, and run after, so that a popup opened by the callback
        // keeps its state.
        var action = afterPresentation;
        ResetPresentation();
        action?.Invoke();
    }

    public static void ResetPresentation() => (presentedClaim, afterPresentation, IsPresenting) = (null, null, false);

    static void OnPopupClosed(CollectionClaim claim)
    {
        // Ignores a repeated close, or one from a claim that is no longer presented.
        if (!IsPresenting || presentedClaim != claim)
            return;

        // FinishPresentation does nothing while this is true.
        IsPresenting = false;
        if (Complete(claim))
            FinishPresentation();
    }
}
