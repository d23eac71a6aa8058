/*
 * Adds the season's badge and a separate claim step to the chest reveal. The badge flies out after
 * the last reward; continuing then shrinks chest and rewards, moves the badge to the middle and
 * brings in the claim button. Claiming is done first and animated afterwards, and the reward popup
 * that follows calls CompleteGrandPrizeClaim when it is done with the claim. That method reports
 * the claim and releases the season completion action.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>The grand prize: its chest opens, the rewards and the season's badge fly out, and a last button claims them.</summary>
public sealed class CollectionSeasonCompletionCanvas : ChestRevealCanvas
{
    const float ShowDelaySeconds = 0.5f;
    const float RewardStaggerSeconds = 0.08f;
    const float BadgeSeconds = 0.5f;
    const float BadgeYOffset = 270;
    const float BadgeCloseUpScale = 2;

    SceneObject badge = null!;
    /// <summary>
    /// Noted when the screen is shown, so the claim is for that cycle even if the current one
    /// changes meanwhile.
    /// </summary>
    string? claimCycleId;
    /// <summary>
    /// Null until a claim succeeds; from then on it keeps further clicks from claiming again.
    /// </summary>
    CollectionClaim? claim;

    public CandyButton ClaimButton { get; private set; } = null!;

    protected override IReadOnlyList<CollectionReward> Rewards => AlbumState.Season?.ActiveGrandPrizeRewards ?? [];

    /// <summary>The avatar in the home page's corner, from the middle of the screen.</summary>
    static Vector2 UserTarget => new(72 - Screen.Width / 2, Screen.Height / 2 - 70);

    public override void OnClickContinueButton()
    {
        ContinueButton.Interactable = false;
        StopHovering();
        var row = Animate()
            .Append(ContinueButton.ScaleTo(0, StepSeconds).With(Ease.Linear))
            .Append(chest.ScaleTo(0, StepSeconds).With(Ease.InQuad));
        // The button and the chest take 0.25 s each, so the first reward shrinks at 0.5 s, when
        // the chest is gone, and the next ones at 0.58 and 0.66.
        foreach (var (index, reward) in SpawnedRewards.Index())
            row.Insert(2 * StepSeconds + RewardStaggerSeconds * index, reward.ScaleTo(0, StepSeconds).With(Ease.InBack));

        // The close-up runs in a row of its own, so the claim button scales in alongside it rather
        // than after it.
        row.Call(ShowBadgeCloseUp);
        AppendButton(row, ClaimButton, BadgeSeconds);
    }

    /// <summary>The claim comes before the animation, so that a refused one leaves the button in place.</summary>
    public void OnClickClaimButton()
    {
        if (claim is not null)
            return;

        if (!CollectionClaimPersistence.TryClaim(claimCycleId ?? CollectionClaimPersistence.CurrentCycleId, null, out var made))
        {
            ShowRefusal(ClaimButton, CollectionUIManager.SEASON_COMPLETION_ACTION_ID);
            return;
        }

        claim = made;
        ClaimButton.Interactable = false;
        AudioEnum.RewardClaim.Raise();
        Animate()
            .Append(title.ScaleTo(0, StepSeconds).With(Ease.Linear))
            .Join(ClaimButton.ScaleTo(0, StepSeconds).With(Ease.Linear))
            .Append(backdrop.FadeTo(0, BadgeSeconds))
            .Append(badge.SlideTo(UserTarget, BadgeSeconds).With(Ease.InQuad))
            .Join(badge.ScaleTo(0, BadgeSeconds).With(Ease.InQuad))
            .OnComplete(() =>
            {
                // The claim is passed on as a local value, so the callback does not depend on the
                // field, which the next OnShown clears.
                CollectionClaimPersistence.ShowPopup(made, () => CompleteGrandPrizeClaim(made));
                OnClickCloseButton();
            });
    }

    protected override void BuildLook()
    {
        base.BuildLook();
        badge = popUpBackground.AddChild("Badge");
        Kit.Rays(badge, Palette.Gold, 300, 0.7f);
        CollectionPremiumBadgeUI.Add(badge, PremiumBadgeTier.Medium);
        ClaimButton = AlbumKit.MainButton(popUpBackground, Texts.Get("Collection_Claim"), OnClickClaimButton).CentredAt(540, ButtonY);
    }

    protected override void OnShown()
    {
        (claimCycleId, claim) = (CollectionClaimPersistence.CurrentCycleId, null);
        var season = AlbumState.Season;
        // The base class resets only its own parts, so the badge and the claim button are put back
        // here. The badge keeps scale 0 until SpawnExtra flies it out.
        badge.SetScale(0);
        ClaimButton.Object.SetActive(false);
        var titleText = Texts.Get("Collection_SeasonCompletedFormat", season.GetLocalizedSeasonName());
        PlayShowAnimation(CollectionChestData.GrandPrize, titleText, ShowDelaySeconds);
        CollectionAnalyticsController.Send(CollectionAnalyticsController.CollectionEventStatus.Complete);
    }

    /// <summary>
    /// The badge takes the turn after the last reward, so with three rewards it starts at 0.45 s.
    /// It rests 270 above the highest one: a single reward at 240 puts it at 510.
    /// </summary>
    protected override void SpawnExtra(TweenRow row, float top) =>
        row.Insert(DelayBetweenRewards * Rewards.Count, FlyOut(badge, new Vector2(0, top + BadgeYOffset)));

    static void CompleteGrandPrizeClaim(CollectionClaim claim)
    {
        try
        {
            CollectionAnalyticsController.SendRewardCollected(claim);
            // If the current cycle is no longer the claimed one, a new loop has begun, and its
            // offer is shown.
            var hasLoopStarted = CollectionClaimPersistence.CurrentCycleId != claim.CycleId;
            if (hasLoopStarted)
                CollectionUIManager.Instance?.ShowOfferCanvas();

            CollectionEventTypes.GRAND_PRIZE_CLAIMED.Raise();
        }
        finally
        {
            // In a finally block, so the action is released even if the analytics or a listener
            // throws.
            CollectionUIManager.Instance?.Release(CollectionUIManager.SEASON_COMPLETION_ACTION_ID);
        }
    }

    void ShowBadgeCloseUp() => Animate()
        .Join(badge.ScaleTo(BadgeCloseUpScale, BadgeSeconds).With(Ease.OutBack))
        .Join(badge.SlideTo(Vector2.Zero, BadgeSeconds).With(Ease.OutQuad));
}
