namespace Quenmarsh.Vellacor.Endless;

/// <summary>The coin's in-place animations. Flights are in <see cref="Endless.VudoMovement"/>.</summary>
partial class VudoBase
{
    const float LiftSeconds = 0.1f;
    const float ConversionStaggerSeconds = 0.04f;

    /// <summary>Height applied immediately on a lift, so that the press shows in the next frame.</summary>
    const float InitialLiftHeight = 0.3f;

    /// <summary>Duration of the visual slide after a flight is ended early.</summary>
    const float CatchUpSeconds = 0.09f;

    const float CatchUpStartFraction = 0.7f;

    /// <summary>Short enough for the last coin of a cleared slot to be gone when the lid closes.</summary>
    const float ClearedGrowSeconds = 0.07f;
    const float ClearedShrinkSeconds = 0.11f;

    bool isRaised;
    Tween? lift;
    Tween? popTween;
    Tween? moveToZeroPointTween;
    Tween? wrongMoveTween;
    Tween? catchUpTween;

    /// <summary>Part of the lifted bundle, even before it has left its place.</summary>
    public bool IsRaised => isRaised;

    bool HasArrived => IsOnPlace && Object.Transform.Scale.X > 0;

    /// <summary>True during the spawn flight or pop.</summary>
    public bool IsSpawnAnimationActive => VudoMovement.IsSpawnMovementActive || popTween is { IsAlive: true };

    /// <summary>Raises the coin one unit above its place.</summary>
    public void Lift(float delay)
    {
        isRaised = true;
        SetHeight(Math.Max(InitialLiftHeight, Object.Transform.LocalPosition.Y));
        MoveHeight(1, delay).With(Ease.OutCubic);
    }

    public void PutDown(float delay) => MoveHeight(0, delay).OnComplete(() => isRaised = false);

    /// <summary>Plays the pop-in animation on the coin's place.</summary>
    /// <param name="delay">Seconds before the pop. With a delay, the landing sound plays too.</param>
    public void SetVudoLocation(float? delay = null)
    {
        Object.Transform.LocalPosition = Vector3.Zero;
        Object.Transform.Scale = Vector3.Zero;
        popTween?.Kill();
        var pop = new TweenRow(this);
        if (delay is not null)
            pop.Call(PlayLandingSound);

        popTween = pop
            .Append(this.ScaleTo(1.18f, 0.19f))
            .Append(this.ScaleTo(1, 0.11f).With(Ease.InOutSine))
            .After(delay ?? 0);
    }

    /// <summary>Shows that the coin has just replaced a special one: the coins of a group swell one after another.</summary>
    public void PlayConverted(int order, bool withSparkles)
    {
        Object.Transform.LocalPosition = Vector3.Zero;
        popTween?.Kill();
        popTween = new TweenRow(this)
            .Append(this.ScaleTo(1.18f, 0.12f))
            .Append(this.ScaleTo(1, 0.16f).With(Ease.InOutSine))
            .After(order * ConversionStaggerSeconds);
        if (withSparkles)
            Particles.PlayOnce(Object.Parent, Effects.Sparkles).Order = BoardOrder.OverCoins;
    }

    /// <summary>Completes the pop-in animation.</summary>
    public void EndPop() => popTween?.Kill(complete: true);

    /// <summary>Plays the landing: squash, a nudge of the coins behind, and a sparkle on the front coin.</summary>
    public void Land()
    {
        lift?.Kill();
        isRaised = false;
        ResetLocalScale();
        if (MemberOfSlotPlacePoint is not { } place)
            return;

        for (var below = place.Below; below?.attachedVudo is { IsOnPlace: true } behind; below = below.Below)
            behind.PlayNudge();

        PlayLandingSound();
        if (place.Above?.attachedVudo is null)
            Particles.PlayOnce(place, Effects.Landing).Order = BoardOrder.OverCoins;

        popTween?.Kill();
        popTween = new TweenRow(this)
            .Append(this.ScaleYTo(0.88f, 0.05f))
            .Append(this.ScaleYTo(1.035f, 0.07f).With(Ease.InOutSine))
            .Append(this.ScaleYTo(1, 0.06f).With(Ease.InOutSine));
    }

    /// <summary>Ends the flight immediately; only the visual slides the rest of the way.</summary>
    public void ArriveNow()
    {
        var before = this.OnScreen();
        VudoMovement.Land();
        var way = before - this.OnScreen();
        catchUpTween?.Kill();
        catchUpTween = Tweens.Value(this, CatchUpStartFraction, 0, CatchUpSeconds, share => visual.Offset = share * way).With(Ease.OutQuad);
        visual.Offset = CatchUpStartFraction * way;
    }

    /// <summary>Shakes the coin sideways three times.</summary>
    public virtual void WrongMoveAnimation()
    {
        wrongMoveTween?.Kill(complete: true);
        wrongMoveTween = Tweens.Value(this, 0, 1, 0.24f, ApplyShake).With(Ease.Linear);
        Attachment?.WrongMoveAnimation();
    }

    /// <summary>Pops and removes the coin at the end of a table, optionally paying 1 gold.</summary>
    public void VudoSequenceInLevelEnd(float delayTime, bool addMoney)
    {
        var size = Object.Transform.Scale.X;
        popTween?.Kill();
        popTween = new TweenRow(this)
            .Append(this.ScaleTo(1.15f * size, 0.25f))
            .Append(this.ScaleTo(0.5f * size, 0.125f))
            .Append(this.ScaleTo(size, 0.125f))
            .After(delayTime)
            .OnComplete(() => Leave(addMoney));
    }

    /// <summary>Takes the coin out of a cleared challenge slot, then pops and removes it.</summary>
    /// <param name="parent">Keeps the coin visible if the slot closes earlier.</param>
    public void VudoSequenceForSlotComplete(float delayTime, SceneObject parent)
    {
        RemoveFromSlot(setParentNull: false);
        Object.SetParent(parent);
        DrawOrder = BoardOrder.FlyingCoins;
        popTween?.Kill();
        popTween = new TweenRow(this)
            .Append(this.ScaleTo(1.15f * Object.Transform.Scale.X, ClearedGrowSeconds))
            .Append(this.ScaleTo(0, ClearedShrinkSeconds).With(Ease.InQuad))
            .After(delayTime)
            .OnComplete(() => Leave(addMoney: false));
    }

    /// <summary>Flies to the challenge level's target, which completes the level.</summary>
    public void MoveVudoToChallengeTargetImage()
    {
        if (TargetController.Instance?.GetAttachedChallengeTargetUISystem()?.GetCorrectTargetUI(vudoIndex + 1) is { } target)
            VudoMovement.MoveToChallengeTargetPoint(target, duration: 1.35f, delay: 0.5f, scaleMultiplier: 0.85f);
        else
            ChallengeModeGamePlayManager.Instance?.OnTargetCoinArrived();
    }

    /// <summary>Slides to the middle of its place. A coin in flight is on its way there already.</summary>
    public void MoveToZeroPoint()
    {
        if (VudoMovement.IsFlying)
            return;

        moveToZeroPointTween?.Kill();
        if (CheckpointTrimPresentation is { IsHolding: true } presentation)
            presentation.DeferMove(this);
        else
            moveToZeroPointTween = this.MoveLocalTo(Vector3.Zero, 0.25f);
    }

    public void ResetLocalScale() => Object.Transform.Scale = Vector3.One;

    public void ResetRotation() => Object.Transform.LocalRotation = Quaternion.Identity;

    /// <summary>Stops all animations in place; the shake is completed so that the coin ends centred.</summary>
    public void KillVudoTweens()
    {
        isRaised = false;
        lift?.Kill();
        popTween?.Kill();
        moveToZeroPointTween?.Kill();
        wrongMoveTween?.Kill(complete: true);
        catchUpTween?.Kill(complete: true);
    }

    /// <summary>Stops all animations and flights.</summary>
    public void CancelCheckpointMotion()
    {
        KillVudoTweens();
        VudoMovement.CancelCheckpointMotion();
    }

    Tween MoveHeight(float height, float delay)
    {
        lift?.Kill();
        return lift = Tweens.Value(this, Object.Transform.LocalPosition.Y, height, LiftSeconds, SetHeight).After(delay);
    }

    /// <summary>Skips a coin that has started a flight.</summary>
    void SetHeight(float height)
    {
        if (!isMoving)
            Object.Transform.LocalPosition = Object.Transform.LocalPosition with { Y = height };
    }

    void Leave(bool addMoney)
    {
        if (addMoney)
        {
            MoneyVirtualController.Instance?.SpawnMoneyVirtualAndSet(this, 1);
            MoneyManager.Instance?.ChangeMoneyAmount(1);
        }

        DestroySequence();
    }

    /// <summary>The pitch rises with the number of landed coins of this value in the slot.</summary>
    void PlayLandingSound()
    {
        var coins = 0;
        for (var below = MemberOfSlotPlacePoint?.Below; below?.attachedVudo is { } coin && coin.vudoIndex == vudoIndex; below = below.Below)
            coins += coin.HasArrived ? 1 : 0;

        for (var above = MemberOfSlotPlacePoint?.Above; above?.attachedVudo is { } coin && coin.vudoIndex == vudoIndex; above = above.Above)
            coins += coin.HasArrived ? 1 : 0;

        AudioController.Instance?.PlayLanding(coins);
    }

    void PlayNudge()
    {
        if (catchUpTween is not { IsAlive: true })
            Tweens.Value(this, 0, 1, 0.14f, progress => visual.Offset = visual.Offset with { Y = 4 * MathF.Sin(MathF.PI * progress) });
    }

    void ApplyShake(float progress) =>
        visual.Offset = visual.Offset with { X = 10 * MathF.Sin(progress * 3 * MathF.Tau) * (1 - 0.4f * progress) };
}
