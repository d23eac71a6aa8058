namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The motions of a strip that shows an event's multiplier: a plate marks the selected step, and a token moves along with it. The
/// feature draws the strip.
/// </summary>
public abstract class MultiplierTrack : Component
{
    /// <summary>How long a step takes.</summary>
    public const float StepSeconds = MoveDelaySeconds + MoveSeconds;

    const float SlideSeconds = 1.25f;
    const float SlideDelaySeconds = 0.5f;
    const float SquashSeconds = 0.2f;
    const float RecoverSeconds = 0.25f;
    const float MoveDelaySeconds = 0.25f;
    const float MoveSeconds = 0.75f;
    const float PulseDelaySeconds = 0.5f;
    const float PulseSeconds = 0.5f;
    const float PulseStrength = 0.15f;
    const float LossCycleSeconds = 2.5f;

    static readonly Vector3 squashed = new(1.2f, 0.8f, 1);

    /// <summary>From 0.</summary>
    public int SelectedStep { get; protected set; }

    protected abstract Picture Plate { get; }

    protected abstract Picture Token { get; }

    /// <param name="position">A step, or a place between two.</param>
    protected abstract void ShowPosition(float position);

    /// <param name="lift">From 0 to 1, the top of a hop.</param>
    protected abstract void PlaceToken(float position, float lift);

    /// <summary>Marks the steps that giving up loses.</summary>
    protected virtual void ShowLost(int step) { }

    /// <summary>Stops all animations and selects a step.</summary>
    protected void ResetTo(int step)
    {
        Tweens.KillTagged(this);
        Token.Object.Transform.Scale = Plate.Object.Transform.Scale = Vector3.One;
        ShowPosition(step);
        PlaceToken(step, lift: 0);
    }

    /// <summary>Slides from one step to another after a pause; the selection follows.</summary>
    /// <param name="hops">The token crouches and hops along.</param>
    protected void Slide(int from, int to, bool hops)
    {
        ResetTo(from);
        Own(Tweens.Value(this, 0, 1, SlideSeconds, share =>
        {
            var position = float.Lerp(from, to, Easing.At(Ease.OutQuad, share));
            ShowPosition(position);
            PlaceToken(position, hops ? MathF.Sin(share * MathF.PI) : 0);
        }).With(Ease.Linear).After(SlideDelaySeconds));
        if (hops)
            Own(new TweenRow(this).Interval(SlideDelaySeconds - SquashSeconds).Append(Token.ScaleTo(squashed, SquashSeconds)).Append(Token.ScaleTo(1, RecoverSeconds)));
    }

    /// <summary>The token moves to the new step, and the selection follows when it lands. An unchanged step only pulses.</summary>
    /// <param name="jumps">In an arc.</param>
    /// <param name="isInstant">Without a pause and a flight.</param>
    protected void Step(int from, int to, bool jumps, bool isInstant = false, Action? landed = null)
    {
        ResetTo(from);
        if (from == to)
            Pulse();

        var move = Tweens.Value(this, 0, 1, isInstant ? 0 : MoveSeconds, share =>
            PlaceToken(float.Lerp(from, to, share), jumps ? MathF.Sin(share * MathF.PI) : 0));
        Own(move.With(Ease.InOutQuint).After(isInstant ? 0 : MoveDelaySeconds).OnComplete(() =>
        {
            ShowPosition(to);
            if (from == to)
                return;

            Pulse();
            landed?.Invoke();
        }));
    }

    /// <summary>Drains the strip from the current step to the first, again and again.</summary>
    protected IEnumerator<Wait> RepeatLoss(Func<int> currentStep)
    {
        while (true)
        {
            var current = currentStep();
            ShowLost(current);
            Slide(current, 0, hops: true);
            yield return LossCycleSeconds;
        }
    }

    /// <summary>Makes an animation end with the next reset, or when the strip is hidden.</summary>
    protected void Own(Tween tween) => tween.Tagged(this).UntilHidden();

    void Pulse() => Own(Plate.Punch(PulseStrength, PulseSeconds, vibrations: 2).After(PulseDelaySeconds));
}
