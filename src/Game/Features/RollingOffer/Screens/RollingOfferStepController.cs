using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.WinStreak;
using static Quenmarsh.RollingOffer.RollingOfferTweenSettings;

namespace Quenmarsh.RollingOffer;

/// <summary>The card of one step: its rewards, and the button that claims or buys it.</summary>
public sealed partial class RollingOfferStepController : Component
{
    public RollingOfferStep Step { get; set; } = new(IsFree: true, [], IAPProductType.none);

    public int StepIndex { get; set; }

    public StepCardState State { get; private set; }

    /// <summary>Raised by a tap on the button of the current card.</summary>
    public Action<RollingOfferStepController>? OnClaimRequested { get; set; }

    /// <summary>Raised by a tap on the button of a locked card.</summary>
    public Action<RollingOfferStepController>? OnLockedTapped { get; set; }

    bool IsClaiming { get; set; }

    /// <summary>Everything on the card, including what is in its chest.</summary>
    int RewardCount => Slots.Sum(static slot => slot.Rewards.Count);

    /// <summary>A card that was locked unlocks with an animation.</summary>
    public void MakeCurrent(bool animated)
    {
        Show(StepCardState.Current);
        if (animated)
            PlayUnlock();
    }

    public void MakeTaken() => Show(StepCardState.Taken);

    public void MoveTo(Vector2 place, float delay)
    {
        Tweens.KillTagged((this, nameof(MoveTo)));
        this.SlideTo(place, StepMove).With(Ease.OutQuint).After(delay).Unscaled().Tagged((this, nameof(MoveTo)));
    }

    public void GrowIn(float seconds, float delay)
    {
        Object.Transform.Scale = Vector3.Zero;
        this.ScaleTo(1, seconds).With(Ease.OutBack).After(delay).Unscaled();
    }

    /// <summary>The rewards fly up, and the card shrinks away unless it stays.</summary>
    public void PlayClaim(bool stays, SceneObject effects, Action onComplete)
    {
        if (IsClaiming)
            return;

        IsClaiming = true;
        Quenmarsh.Tooltip.TooltipEventTypes.ALL_TOOLTIP_CLOSED.Raise();
        var row = new TweenRow(this)
            .Append(button.ScaleTo(0, ClaimButtonShrink).With(Ease.OutExpo))
            .Interval(ClaimButtonToCheckmark)
            .Call(ShowCheckmark)
            .Append(checkmark.ScaleTo(1, ClaimCheckmarkPop).With(Ease.OutBack))
            .Call(() => Particles.PlayOnce(checkmark, Effects.Sparkles))
            .Interval(ClaimCheckmarkHold)
            .Call(() => SpawnRewardEffects(effects))
            .Interval(ClaimRewardStagger * Math.Max(0, RewardCount - 1) + ClaimRewardsToCard);
        if (!stays)
            row.Append(this.ScaleTo(0, ClaimCardShrink).With(Ease.InExpo)).Interval(ClaimToNextStep);

        row.Unscaled().OnComplete(() =>
        {
            IsClaiming = false;
            onComplete();
        });
    }

    void OnButtonTapped()
    {
        if (!IsClaiming)
            (State == StepCardState.Current ? OnClaimRequested : OnLockedTapped)?.Invoke(this);
    }

    void SpawnRewardEffects(SceneObject effects)
    {
        rewards.FadeTo(0, RewardPop);
        var corner = Object.Transform.AnchoredPosition * new Vector2(1, -1) - Object.Transform.Size / 2;
        ClaimedRewards.Play(
            effects, corner + new Vector2(Plan.Rewards.MidX, Plan.Rewards.MidY),
            [.. Slots.SelectMany(static slot => slot.Rewards).Select(static reward => reward.ToReward())]);
    }
}
