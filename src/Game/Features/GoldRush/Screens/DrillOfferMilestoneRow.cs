using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>One milestone: a cart that fills with every win, and the gold that it holds.</summary>
public sealed partial class DrillOfferMilestoneRow : Component
{
    const float SwitchSeconds = 0.08f;
    const float GrowSeconds = 0.1f;
    const float ShrinkSeconds = 0.14f;
    const float SettleSeconds = 0.18f;
    const float PeakScale = 1.1f;
    const float DipScale = 0.97f;

    int claimAnimations;

    /// <summary>A tap on a full cart.</summary>
    public Action<DrillOfferMilestoneRow>? Tapped { get; set; }

    public MilestoneRowState State { get; private set; }

    public IPlaced Padlock => padlock;

    /// <summary>The popup leaves the row alone meanwhile.</summary>
    public bool IsClaimCollectAnimationRunning => claimAnimations > 0;

    public void Configure(MilestoneRowState state)
    {
        State = state;
        title.Text = Texts.Get("DrillOffer_WinLevelsGoal", state.Target);
        ShowProgress(state.Progress);
        ShowSide(state);
        button.Interactable = state.IsClaimable || state.IsWaitingForPurchase;
    }

    /// <summary>Fills the bar and the cart. A cart that gets full jumps, and its row turns gold.</summary>
    public Tween PlayFillAnimation(int from, int to, float seconds)
    {
        var (start, end) = (Math.Min(from, State.Target), Math.Min(to, State.Target));
        ShowProgress(start);
        var row = new TweenRow(this).Append(Tweens.Value(this, start, end, seconds, ShowProgress).With(Ease.Linear));
        if (start < State.Target && end == State.Target)
        {
            row.Call(static () => AudioEnum.RewardClaimableTransition.Raise()).Interval(SwitchSeconds);
            AppendPop(row, cart);
        }

        return row.Unscaled();
    }

    /// <summary>Empties the cart, while the amount rises from the row.</summary>
    public Tween PlayClaimCollectAnimation(int reward)
    {
        AudioEnum.DrillOfferRewardClaim.Raise();
        claimAnimations++;
        Configure(State with { IsClaimed = true, IsClaimable = false });
        ShowClaimedAmount(reward);
        var row = new TweenRow(this);
        AppendPop(row, claimedMark);
        return row.Unscaled().OnKill(() => claimAnimations--);
    }

    /// <summary>The padlock jumps and falls off.</summary>
    /// <param name="layer">Lies above all rows, so that the padlock falls in front of them.</param>
    public Tween PlayPremiumUnlockAnimation(SceneObject layer)
    {
        const float liftSeconds = 0.12f, fallSeconds = 1.04f, fadeSeconds = 0.22f;
        const float liftHeight = 42, fallDistance = 1000, leastSpin = 180, mostSpin = 320;

        padlock.Object.SetActive(true);
        padlock.Object.SetParent(layer);
        var rest = padlock.Object.Transform.AnchoredPosition;
        var top = rest + new Vector2(Chance.Range(-18f, 18f), liftHeight);
        var end = rest + new Vector2(Chance.Range(-72f, 72f), -fallDistance);
        var spin = Chance.Range(leastSpin, mostSpin) * (Chance.Range(0, 2) == 0 ? -1 : 1);
        return new TweenRow(this)
            .Append(padlock.SlideTo(top, liftSeconds))
            .Append(padlock.SlideTo(end, fallSeconds).With(Ease.InQuad))
            .Join(padlock.TurnBy(new Vector3(0, 0, spin), fallSeconds).With(Ease.Linear))
            .Insert(liftSeconds + fallSeconds - fadeSeconds, padlock.FadeTo(0, fadeSeconds))
            .Unscaled()
            .OnKill(() =>
            {
                padlock.Object.SetParent(price);
                PlacePadlock();
                padlock.Color = SKColors.White;
                padlock.Object.SetActive(false);
            });
    }

    protected override void WhenInactive() => claimAnimations = 0;

    static void AppendPop(TweenRow row, IPlaced part) => row
        .Append(part.ScaleTo(PeakScale, GrowSeconds).With(Ease.OutCubic))
        .Call(() => Particles.PlayOnce(part.Object, Effects.Sparkles))
        .Append(part.ScaleTo(DipScale, ShrinkSeconds).With(Ease.OutCubic))
        .Append(part.ScaleTo(1, SettleSeconds).With(Ease.OutBack));
}

/// <param name="Target">The wins that fill the cart.</param>
/// <param name="HasPadlock">The tier isn't bought.</param>
public readonly record struct MilestoneRowState(
    int Index, DrillOfferTier Tier, int Progress, int Target, int Reward, bool IsClaimed, bool IsClaimable, bool HasPadlock)
{
    /// <summary>The cart is full, but its gold is locked.</summary>
    public bool IsWaitingForPurchase => HasPadlock && Progress >= Target && !IsClaimed;
}
