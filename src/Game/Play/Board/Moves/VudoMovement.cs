namespace Quenmarsh.Vellacor.Endless;

/// <summary>Animates one coin's flights.</summary>
public sealed class VudoMovement : Component
{
    const int VirtualMoneyCount = 10;
    /// <summary>Seconds of a dealt coin's flight.</summary>
    public const float SpawnDuration = 0.32f;

    /// <summary>How high coins fly at least, in units of the board, and how much higher for each unit of the way.</summary>
    const float Height = 3;

    const float HeightPerDistance = 0.6f;

    /// <summary>Coins that fly to a target rise a little on their way.</summary>
    const float HeightOverBoard = 2;

    const float ExtraScale = 0.08f;

    const float LeanDegrees = 6;

    /// <summary>How far round a shuffled coin whirls, in parts of a full turn.</summary>
    const float WhirlTurns = 0.4f;

    Tween? movementTween;
    Tween? flipRotation;
    Quaternion flipStartRotation = Quaternion.Identity;
    Tween? parabolicMovement;
    Tween? parabolicMovement2;

    /// <summary>The flight to a target, if one runs.</summary>
    public Sequence? cor_MoveToTarget;

    /// <summary>Called when a flight lands; set by the coin.</summary>
    public Action? ResetLocalScaleAction;

    /// <summary>True during the flight from the deal button.</summary>
    public bool IsSpawnMovementActive => parabolicMovement2 is { IsAlive: true };

    /// <summary>True during any flight to the coin's place.</summary>
    public bool IsFlying => IsSpawnMovementActive || parabolicMovement is { IsAlive: true };

    /// <summary>Flies from another slot to the place that it belongs to now, wherever that moves meanwhile.</summary>
    public Tween ParabolicMovement(SlotPlacePoint target, Ease ease, float duration)
    {
        parabolicMovement?.Kill();
        return parabolicMovement = Fly(target, ease, duration);
    }

    /// <summary>Flies a spawned coin to its place. It is invisible until the flight starts.</summary>
    public void ParabolicMovement(Ease ease, FlipType flipType, float delay)
    {
        parabolicMovement2?.Kill();
        Object.Transform.Scale = Vector3.Zero;
        parabolicMovement2 = Tweens.Later(this, delay, () =>
        {
            FlipRotate(Object.Transform.Angles, flipType, SpawnDuration);
            parabolicMovement2 = Fly(Object.Parent, ease, SpawnDuration);
        });
    }

    /// <summary>Turns the coin over while it flies. A coin with a shutter shows its front again at the end.</summary>
    /// <param name="angles">The turn from which it starts, in degrees.</param>
    public void FlipRotate(Vector3 angles, FlipType flipType, float duration)
    {
        if (flipType == FlipType.None)
            return;

        flipRotation?.Kill();
        flipStartRotation = Transform.FromAngles(angles);
        var turn = Object.Get<VudoBase>() is { vudoUsageType: VudoUsageType.ShutteredVudo } ? 360 : 180;
        var direction = flipType == FlipType.Right ? -1 : 1;
        flipRotation = Tweens.Value(this, 0, 1, duration, progress => Object.Transform.LocalRotation = flipStartRotation
            * Transform.FromAngles(new Vector3(0, turn * progress, LeanDegrees * MathF.Sin(MathF.PI * progress)) * direction))
            .With(Ease.InOutCubic);
    }

    /// <summary>What the running turn has added to the coin's rotation in the world.</summary>
    public Quaternion GetWorldFlipRotationOffset()
    {
        if (flipRotation is not { IsAlive: true })
            return Quaternion.Identity;

        var above = Object.Parent?.Transform.Rotation ?? Quaternion.Identity;
        return above * Object.Transform.LocalRotation * Quaternion.Inverse(flipStartRotation) * Quaternion.Inverse(above);
    }

    /// <summary>Whirls round a point of the board and into it.</summary>
    public Tween WhirlTo(Vector3 middle, float duration)
    {
        CancelCheckpointMotion();
        var start = Object.Transform.Position - middle;
        return movementTween = Tweens.Value(this, 0, 1, duration, progress => Object.Transform.Position = middle
            + Vector3.Transform(start * (1 - progress), Quaternion.CreateFromAxisAngle(Vector3.UnitY, -WhirlTurns * MathF.Tau * progress)))
            .With(Ease.InQuad);
    }

    /// <summary>Flies to the middle of the screen, as a coin of a new value does, and stays there.</summary>
    /// <param name="targetChange">The coin reached the current target; it is shown slightly longer.</param>
    public Sequence MoveToCenterOfTheScreen(float duration, float delay, float scaleMultiplier, bool targetChange, bool spawnVirtualMoney = false)
    {
        IEnumerator<Wait> Steps()
        {
            yield return delay;
            yield return movementTween = FlyTo(Screen.Size / 2, duration, Object.Transform.Scale.X * scaleMultiplier).Insert(0, this.TurnTo(Vector3.Zero, duration / 4))
                .CallAt(duration / 4, static () => AudioEnum.TargetVudoReached.Raise());
            if (targetChange)
                yield return 0.125f;

            if (spawnVirtualMoney)
                MoneyVirtualController.Instance?.SpawnMoneyVirtualAndSet(this, VirtualMoneyCount);
        }

        return cor_MoveToTarget = StartSequence(Steps());
    }

    /// <summary>Flies to the level's target and disappears there.</summary>
    /// <param name="rotateAround">Spins the coin during the flight.</param>
    public Sequence MoveToTargetPoint(
        IPlaced target, float duration, float delay, float destroyDelay, float scaleMultiplier, bool rotateAround, bool spawnVirtualMoney = false)
    {
        IEnumerator<Wait> Steps()
        {
            yield return delay;
            yield return movementTween = FlyTo(target.OnScreen(), duration, scaleMultiplier)
                .Insert(0, rotateAround ? this.TurnBy(new Vector3(0, -720, 0), duration) : this.TurnTo(Vector3.Zero, duration / 4));
            if (spawnVirtualMoney)
                MoneyVirtualController.Instance?.SpawnMoneyVirtualAndSet(this, VirtualMoneyCount);

            yield return destroyDelay;
            Object.Destroy();
        }

        return cor_MoveToTarget = StartSequence(Steps());
    }

    /// <summary>Spins to the challenge level's target, disappears there and completes the level.</summary>
    public Sequence MoveToChallengeTargetPoint(TargetItemUI target, float duration, float delay, float scaleMultiplier)
    {
        IEnumerator<Wait> Steps()
        {
            target.TargetReachSequence();
            target.TargetToNormalSequence(delay + duration);
            yield return delay;
            yield return movementTween = FlyTo(target.OnScreen(), duration, scaleMultiplier).Insert(0, this.TurnBy(new Vector3(0, -720, 0), duration));
            AudioEnum.TargetVudoReachedUI.Raise();
            ChallengeModeGamePlayManager.Instance?.OnTargetCoinArrived();
            Object.Destroy();
        }

        return cor_MoveToTarget = StartSequence(Steps());
    }

    /// <summary>Ends a flight at its end, also one that hasn't begun yet.</summary>
    public void Land()
    {
        parabolicMovement?.Kill();
        parabolicMovement2?.Kill();
        flipRotation?.Kill(complete: true);
        Object.Transform.LocalPosition = Vector3.Zero;
        ResetLocalScaleAction?.Invoke();
    }

    /// <summary>Ends every motion where it stands.</summary>
    public void CancelCheckpointMotion()
    {
        movementTween?.Kill();
        flipRotation?.Kill();
        parabolicMovement?.Kill();
        parabolicMovement2?.Kill();
        cor_MoveToTarget?.Stop();
    }

    /// <summary>A coin that goes back to its pool must not fly on from there.</summary>
    protected override void WhenInactive() => CancelCheckpointMotion();

    protected override void WhenDestroyed() => CancelCheckpointMotion();

    /// <summary>
    /// Flies to the centre of the coin's place. Each step continues from the current position, so a change of
    /// place causes no jump. The first step is applied immediately so that a tap shows in the next frame.
    /// </summary>
    Tween Fly(SceneObject? owner, Ease ease, float duration)
    {
        var at = Object.Transform;
        var top = GlobalVariables.VudoTransitionHeight * (Height + HeightPerDistance * at.LocalPosition.Length());
        var (covered, lift) = (0f, Vector3.Zero);
        var first = Math.Min(1, Time.Delta / duration);
        Step(first);
        return Tweens.Value(owner, first, 1, duration * (1 - first), Step).With(Ease.Linear).OnComplete(() => ResetLocalScaleAction?.Invoke());

        void Step(float progress)
        {
            var covering = Easing.At(ease, progress);
            var ground = at.LocalPosition - lift;
            var arc = 4 * progress * (1 - progress);
            lift = new Vector3(0, top * arc, 0);
            at.LocalPosition = Vector3.Lerp(ground, Vector3.Zero, covered < 1 ? (covering - covered) / (1 - covered) : 1) + lift;
            at.Scale = new Vector3(1 + ExtraScale * arc);
            covered = covering;
        }
    }

    TweenRow FlyTo(Vector2 screenPoint, float duration, float scale)
    {
        var place = Camera.Main!.ToWorld(screenPoint, HeightOverBoard);
        return new TweenRow(this)
            .Insert(0, this.MoveXTo(place.X, duration).With(Ease.InOutQuart))
            .Insert(0, this.MoveZTo(place.Z, duration).With(Ease.InOutQuart))
            .Insert(0, this.MoveYTo(place.Y, duration / 2).With(Ease.InOutQuart))
            .Insert(duration / 4, this.ScaleTo(scale, duration / 2).With(Ease.InOutQuart));
    }
}
