namespace Quenmarsh.Vellacor.Endless;

/// <summary>The coin's own short motions. How it travels between slots is <see cref="Endless.VudoMovement"/>'s matter.</summary>
partial class VudoBase
{
    const float LiftSeconds = 0.1f;

    /// <summary>A lifted coin is so high at once: a press must show in the very next picture.</summary>
    const float FirstStep = 0.3f;

    /// <summary>A coin that had to arrive early is seen to slide there in this time. The picture after the tap shows it on its way.</summary>
    const float CatchUpSeconds = 0.09f;

    const float FirstShareOfWay = 0.7f;

    bool isRaised;
    Tween? lift;
    Tween? popTween;
    Tween? moveToZeroPointTween;
    Tween? wrongMoveTween;
    Tween? catchingUp;

    bool HasArrived => IsOnPlace && Object.Transform.Scale.X > 0;

    /// <summary>It flies or pops into its place after it was made.</summary>
    public bool IsSpawnAnimationActive => VudoMovement.IsSpawnMovementActive || popTween is { IsAlive: true };

    /// <summary>Rises above its place, one unit.</summary>
    public void Lift(float delay)
    {
        isRaised = true;
        SetHeight(Math.Max(FirstStep, Object.Transform.LocalPosition.Y));
        MoveHeight(1, delay).With(Ease.OutCubic);
    }

    public void PutDown(float delay) => MoveHeight(0, delay);

    /// <summary>A coin that was just put on its place pops up there.</summary>
    /// <param name="delay">Seconds until it does. Coins that come one by one are heard.</param>
    public void SetVudoLocation(float? delay = null)
    {
        Object.Transform.LocalPosition = Vector3.Zero;
        Object.Transform.Scale = Vector3.Zero;
        popTween?.Kill();
        var pop = new TweenRow(this);
        if (delay is not null)
            pop.Call(Sound);

        popTween = pop
            .Append(this.ScaleTo(1.18f, 0.19f))
            .Append(this.ScaleTo(1, 0.11f).With(Ease.InOutSine))
            .After(delay ?? 0);
    }

    /// <summary>Stands there in full at once.</summary>
    public void EndPop() => popTween?.Kill(complete: true);

    /// <summary>A coin that arrives from a flight is squashed for a moment, and those behind it give way a little. The front one sparkles.</summary>
    public void Land()
    {
        lift?.Kill();
        isRaised = false;
        ResetLocalScale();
        if (MemberOfSlotPlacePoint is not { } place)
            return;

        for (var below = place.Below; below?.attachedVudo is { IsOnPlace: true } behind; below = below.Below)
            behind.GiveWay();

        Sound();
        if (place.Above?.attachedVudo is null)
            Particles.PlayOnce(place, Effects.Landing).Order = BoardOrder.OverCoins;

        popTween?.Kill();
        popTween = new TweenRow(this)
            .Append(this.ScaleYTo(0.88f, 0.05f))
            .Append(this.ScaleYTo(1.035f, 0.07f).With(Ease.InOutSine))
            .Append(this.ScaleYTo(1, 0.06f).With(Ease.InOutSine));
    }

    /// <summary>Arrives at once from wherever it flies. Only the eye still sees it come.</summary>
    public void ArriveNow()
    {
        var before = this.OnScreen();
        VudoMovement.Land();
        var way = before - this.OnScreen();
        catchingUp?.Kill();
        catchingUp = Tweens.Value(this, FirstShareOfWay, 0, CatchUpSeconds, share => visual.Offset = share * way).With(Ease.OutQuad);
        visual.Offset = FirstShareOfWay * way;
    }

    /// <summary>Shakes its head three times.</summary>
    public virtual void WrongMoveAnimation()
    {
        wrongMoveTween?.Kill(complete: true);
        wrongMoveTween = Tweens.Value(this, 0, 1, 0.24f, ShakeHead).With(Ease.Linear);
    }

    /// <summary>At the end of a table a coin pops and leaves; the player may get a coin of money for it.</summary>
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

    /// <summary>Ends its motions where they stand; only a shaken coin returns to its middle.</summary>
    public void KillVudoTweens()
    {
        isRaised = false;
        lift?.Kill();
        popTween?.Kill();
        moveToZeroPointTween?.Kill();
        wrongMoveTween?.Kill(complete: true);
        catchingUp?.Kill(complete: true);
    }

    /// <summary>A checkpoint takes the coins over.</summary>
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

    /// <summary>A coin that has begun to fly meanwhile is left alone.</summary>
    void SetHeight(float height)
    {
        if (!isMoving)
            Object.Transform.LocalPosition = Object.Transform.LocalPosition with { Y = height };
    }

    void Leave(bool addMoney)
    {
        if (addMoney)
            MoneyManager.Instance?.ChangeMoneyAmount(1);

        DestroySequence();
    }

    /// <summary>The more coins of its value lie here, the higher. Those still to come don't count.</summary>
    void Sound()
    {
        var coins = 0;
        for (var below = MemberOfSlotPlacePoint?.Below; below?.attachedVudo is { } coin && coin.vudoIndex == vudoIndex; below = below.Below)
            coins += coin.HasArrived ? 1 : 0;

        for (var above = MemberOfSlotPlacePoint?.Above; above?.attachedVudo is { } coin && coin.vudoIndex == vudoIndex; above = above.Above)
            coins += coin.HasArrived ? 1 : 0;

        AudioController.Instance?.PlayLanding(coins);
    }

    void GiveWay()
    {
        if (catchingUp is not { IsAlive: true })
            Tweens.Value(this, 0, 1, 0.14f, progress => visual.Offset = visual.Offset with { Y = 4 * MathF.Sin(MathF.PI * progress) });
    }

    void ShakeHead(float progress) =>
        visual.Offset = visual.Offset with { X = 10 * MathF.Sin(progress * 3 * MathF.Tau) * (1 - 0.4f * progress) };
}
