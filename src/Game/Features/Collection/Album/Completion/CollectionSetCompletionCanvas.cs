/*
 * Celebrates a finished set and claims its reward. PrepareData stores the set and the cycle, and
 * OnShown plays the entrance, fills the progress bar and unlocks the button at the very end.
 * OnClickCloseButton makes the claim before any closing animation, so a refusal leaves the screen
 * as it was. After the animation the reward popup takes over, and its callback, FinalizeClaim,
 * reports the claim and releases the set completion action.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Celebrates a finished set. Its button claims the set's reward, which the reward popup then shows.</summary>
public sealed partial class CollectionSetCompletionCanvas : CollectionPanel
{
    const float StartAnimationDuration = 0.5f;
    const float StepSeconds = StartAnimationDuration / 2;
    const float CloseAnimationDuration = 0.25f;
    const float PauseSeconds = 0.25f;
    const float FadeSeconds = 0.5f;
    const float FlightSeconds = 0.5f;

    CollectionSetData? currentSetData;
    string? claimCycleId;
    CollectionClaim? claim;

    /// <summary>
    /// Clearing the old claim lets the same panel serve the next set. The cycle is noted here so
    /// that the claim is for the cycle in which the screen was prepared.
    /// </summary>
    public void PrepareData(CollectionSetData set)
    {
        (currentSetData, claimCycleId, claim) = (set, CollectionClaimPersistence.CurrentCycleId, null);
        ShowSet(set, AlbumState.Season?.GetSetReward(set));
    }

    /// <summary>A refused claim leaves the button in place for another try.</summary>
    public override void OnClickCloseButton()
    {
        // Nothing happens without a set, or once a claim is made, so a second click cannot claim
        // again.
        if (currentSetData is null || claim is not null)
            return;

        if (!CollectionClaimPersistence.TryClaim(claimCycleId ?? CollectionClaimPersistence.CurrentCycleId, currentSetData, out var made))
        {
            ShowRefusal(ClaimButton, CollectionUIManager.SET_COMPLETION_ACTION_ID);
            return;
        }

        claim = made;
        ClaimButton.Interactable = false;
        PlayCloseAnimation().OnComplete(() =>
        {
            CollectionClaimPersistence.ShowPopup(made, () => FinalizeClaim(made));
            // Switched off directly, because OnClickCloseButton claims here and would return early
            // now that claim is set.
            Object.SetActive(false);
        });
    }

    protected override void OnShown()
    {
        ResetLook();
        // Insert counts from the start of the row: title at 0.125 s, set at 0.375 and bar at
        // 0.575. The body turns on only at 0.5, so the title is already partly grown when it fades
        // in. The bar is full size at 0.825, and that is when it begins to fill.
        var row = new TweenRow(this)
            .Interval(StartAnimationDuration)
            .Call(() => popUpBackground.SetActive(true))
            .Append(popUpCanvasGroup.FadeTo(1, StepSeconds))
            .Insert(0.25f * StartAnimationDuration, ScaleIn(title, StartAnimationDuration))
            .Insert(0.75f * StartAnimationDuration, ScaleIn(setArt))
            .Insert(1.15f * StartAnimationDuration, ScaleIn(progress))
            .Append(Tweens.Value(progress, 0, 1, StartAnimationDuration, ShowProgress).With(Ease.InOutSine))
            .Call(OnBarFilled)
            .Interval(PauseSeconds)
            .Append(progress.ScaleTo(0, StepSeconds).With(Ease.InBack))
            .Call(() => Burst(tick))
            .Append(ScaleIn(tick));
        // Appended one by one, so the description, the rewards and the button appear in turn.
        foreach (var block in (IPlaced[])[description, rewards, ClaimButton])
            row.Append(ScaleIn(block));

        // The button takes taps only when the whole row is done, so a claim cannot start during
        // the entrance.
        row.OnComplete(() => ClaimButton.Interactable = true).UntilHidden();
    }

    static Tween ScaleIn(IPlaced block, float seconds = StepSeconds) => block.ScaleTo(1, seconds).With(Ease.OutBack);

    static void FinalizeClaim(CollectionClaim claim)
    {
        try
        {
            CollectionAnalyticsController.SendRewardCollected(claim);
            CollectionEventTypes.SET_COMPLETED.Raise();
        }
        finally
        {
            // Released even if reporting or a listener throws.
            CollectionUIManager.Instance?.Release(CollectionUIManager.SET_COMPLETION_ACTION_ID);
        }
    }

    void ShowProgress(float share)
    {
        // The cast drops the fraction, so half of 9 cards shows 4, and the full count appears only
        // when share reaches 1. Without a set the total is 0.
        var total = currentSetData?.Cards.Count ?? 0;
        progress.ShowCount((int)(share * total), total);
        progress.Share = share;
    }

    void OnBarFilled()
    {
        Burst(progress);
        confetti.Restart();
        AudioEnum.CollectionRewardReached.Raise();
    }

    /// <summary>Everything shrinks but the set's coin, which flies into the cards tab.</summary>
    TweenRow PlayCloseAnimation()
    {
        AudioEnum.BoosterPopInCreated.Raise();
        flyingCoin.Object.SetActive(true);
        // The coins have different parents, so the screen position is copied, not the local one.
        // This happens before the rewards block starts to shrink.
        flyingCoin.Object.Transform.Position = coin.Object.Transform.Position;
        coin.Object.SetActive(false);
        var row = new TweenRow(this);
        // All blocks start at 0 and shrink together; the backdrop fades after them.
        foreach (var block in Blocks)
            row.Insert(0, block.ScaleTo(0, CloseAnimationDuration).With(Ease.Linear));

        // Without a footer, the coin flies to Vector2.Zero instead of the tab.
        var tab = MainPageFooterUIController.Instance?.ItemOf(MainPageStates.Trophies).MiddleOnScreen() ?? Vector2.Zero;
        // The row is returned unfinished, so the caller can attach what follows with OnComplete.
        return row.Append(backdrop.FadeTo(0, FadeSeconds))
            .Append(flyingCoin.MoveTo(new Vector3(tab, 0), FlightSeconds).With(Ease.InBack))
            .Join(flyingCoin.ScaleTo(0, FlightSeconds).With(Ease.InQuad))
            .Call(() => AudioEnum.BoosterPopInAdded.Raise())
            .Call(() => Burst(flyingCoin))
            .Interval(PauseSeconds);
    }
}
