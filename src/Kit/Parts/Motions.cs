namespace UiKit;

/// <summary>
/// Shared UI animations. They assume a resting scale of 1. Transitions are completed by the next tap, so they never delay the player.
/// </summary>
public static class Motions
{
    public const float Overshoot = 1.4f;

    const float PressedScale = 0.97f;

    /// <summary>Scales down while pressed and back up on release.</summary>
    public static Tween Press(this IPlaced target, bool isDown) => target.Only(isDown
        ? target.ScaleTo(PressedScale, 0.06f)
        : target.ScaleTo(1, 0.14f).With(Ease.OutBack, Overshoot));

    /// <summary>Scales in with an overshoot.</summary>
    /// <param name="from">The starting scale.</param>
    public static Tween Pop(this IPlaced target, float from = 0)
    {
        target.Object.Transform.Scale = new Vector3(from);
        return target.Only(new TweenRow(target)
            .Append(target.ScaleTo(float.Lerp(1.18f, 1, from), 0.18f))
            .Append(target.ScaleTo(1, 0.12f).With(Ease.InOutSine))
            .UntilTap());
    }

    /// <summary>Fades in while moving up slightly.</summary>
    public static Tween Rise(this IPlaced target)
    {
        var rising = Rising.On(target.Object);
        rising.Share = 0;
        return Tweens.Value(target, 0, 1, 0.2f, share => rising.Share = share).UntilTap();
    }

    /// <summary>A short pulse.</summary>
    public static Tween Beat(this IPlaced target, float scale = 1.12f) => target.Only(new TweenRow(target)
        .Append(target.ScaleTo(scale, 0.07f))
        .Append(target.ScaleTo(1, 0.16f).With(Ease.OutBack, Overshoot)));

    /// <summary>Pulses gently until hidden.</summary>
    public static Tween Breathe(this IPlaced target, float scale = 1.03f) =>
        target.Only(target.ScaleTo(scale, 1.2f).With(Ease.InOutSine).Forever(toAndFro: true).UntilHidden());

    /// <summary>A small jump to attract attention.</summary>
    public static Tween Hop(this IPlaced target, float height = 22)
    {
        var at = target.Object.Transform;
        var rest = at.AnchoredPosition;
        return target.Only(Tweens.Value(target, 0, 1, 0.55f, share =>
        {
            var (up, squash) = HopAt(share);
            at.Scale = new Vector3(1 + squash, 1 - squash, 1);
            at.AnchoredPosition = rest + new Vector2(0, height * up - squash * at.Height / 2);
        }).With(Ease.Linear).OnKill(() => (at.Scale, at.AnchoredPosition) = (Vector3.One, rest)));
    }

    /// <summary>Slides to an anchored position. An inactive object moves there at once.</summary>
    public static void GlideTo(this IPlaced target, Vector2 place, float seconds = 0.16f)
    {
        target.Only(target.SlideTo(place, seconds).With(Ease.OutBack, 0.6f).UntilTap());
        if (!target.Object.IsActive)
            Tweens.KillOf(target, complete: true);
    }

    /// <summary>Shakes sideways to signal a rejected action.</summary>
    public static Tween Refuse(this IPlaced target)
    {
        var at = target.Object.Transform;
        var rest = at.AnchoredPosition;
        return Tweens.Value(target, 0, 1, 0.24f, way => at.AnchoredPosition = rest + new Vector2(10 * MathF.Sin(way * 6 * MathF.PI) * (1 - way), 0))
            .With(Ease.Linear)
            .UntilTap();
    }

    /// <summary>Height and squash during a hop.</summary>
    static (float Up, float Squash) HopAt(float share) => share switch
    {
        < 0.18f => (0, 0.08f * MathF.Sin(share / 0.18f * MathF.PI)),
        < 0.68f => (4 * (share - 0.18f) * (0.68f - share) / 0.25f, -0.03f * MathF.Sin((share - 0.18f) / 0.5f * MathF.PI)),
        _ => (0, 0.06f * MathF.Sin((share - 0.68f) / 0.32f * MathF.PI)),
    };

    /// <summary>Replaces the object's running animation, continuing from its current state.</summary>
    static Tween Only(this IPlaced target, Tween motion)
    {
        var tag = (target.Object, nameof(Motions));
        Tweens.KillTagged(tag);
        return motion.Tagged(tag);
    }
}
