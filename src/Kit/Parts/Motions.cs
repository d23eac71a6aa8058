namespace UiKit;

/// <summary>
/// The motions that all parts share, so that the whole game moves alike. Things rest at scale 1. None of them keeps the player
/// waiting: the next tap finishes those that lead somewhere.
/// </summary>
public static class Motions
{
    /// <summary>How far things spring beyond their aim.</summary>
    public const float Overshoot = 1.4f;

    const float PressedScale = 0.97f;

    /// <summary>Sinks under the finger, or comes up again.</summary>
    public static Tween Press(this IPlaced thing, bool isDown) => thing.Only(isDown
        ? thing.ScaleTo(PressedScale, 0.06f)
        : thing.ScaleTo(1, 0.14f).With(Ease.OutBack, Overshoot));

    /// <summary>Something new appears.</summary>
    /// <param name="from">The scale it begins with.</param>
    public static Tween Pop(this IPlaced thing, float from = 0)
    {
        thing.Object.Transform.Scale = new Vector3(from);
        return thing.Only(new TweenRow(thing)
            .Append(thing.ScaleTo(float.Lerp(1.18f, 1, from), 0.18f))
            .Append(thing.ScaleTo(1, 0.12f).With(Ease.InOutSine))
            .UntilTap());
    }

    /// <summary>Comes into its place from a little below.</summary>
    public static Tween Rise(this IPlaced thing)
    {
        var rising = Rising.On(thing.Object);
        rising.Share = 0;
        return Tweens.Value(thing, 0, 1, 0.2f, share => rising.Share = share).UntilTap();
    }

    /// <summary>Swells for a moment, because something reached it.</summary>
    public static Tween Beat(this IPlaced thing, float scale = 1.12f) => thing.Only(new TweenRow(thing)
        .Append(thing.ScaleTo(scale, 0.07f))
        .Append(thing.ScaleTo(1, 0.16f).With(Ease.OutBack, Overshoot)));

    /// <summary>Calls for a tap, until it is hidden.</summary>
    public static Tween Breathe(this IPlaced thing, float scale = 1.03f) =>
        thing.Only(thing.ScaleTo(scale, 1.2f).With(Ease.InOutSine).Forever(toAndFro: true).UntilHidden());

    /// <summary>Jumps up and lands softly, to be noticed.</summary>
    public static Tween Hop(this IPlaced thing, float height = 22)
    {
        var at = thing.Object.Transform;
        var rest = at.AnchoredPosition;
        return thing.Only(Tweens.Value(thing, 0, 1, 0.55f, share =>
        {
            var (up, squash) = HopAt(share);
            at.Scale = new Vector3(1 + squash, 1 - squash, 1);
            at.AnchoredPosition = rest + new Vector2(0, height * up - squash * at.Height / 2);
        }).With(Ease.Linear).OnKill(() => (at.Scale, at.AnchoredPosition) = (Vector3.One, rest)));
    }

    /// <summary>Glides to an anchored position, as a knob or a mark does. What isn't seen stands there at once.</summary>
    public static void GlideTo(this IPlaced thing, Vector2 place, float seconds = 0.16f)
    {
        thing.Only(thing.SlideTo(place, seconds).With(Ease.OutBack, 0.6f).UntilTap());
        if (!thing.Object.IsActive)
            Tweens.KillOf(thing, complete: true);
    }

    /// <summary>Says no.</summary>
    public static Tween Refuse(this IPlaced thing)
    {
        var at = thing.Object.Transform;
        var rest = at.AnchoredPosition;
        return Tweens.Value(thing, 0, 1, 0.24f, way => at.AnchoredPosition = rest + new Vector2(10 * MathF.Sin(way * 6 * MathF.PI) * (1 - way), 0))
            .With(Ease.Linear)
            .UntilTap();
    }

    /// <summary>Crouches, flies, and gives way once more on landing.</summary>
    static (float Up, float Squash) HopAt(float share) => share switch
    {
        < 0.18f => (0, 0.08f * MathF.Sin(share / 0.18f * MathF.PI)),
        < 0.68f => (4 * (share - 0.18f) * (0.68f - share) / 0.25f, -0.03f * MathF.Sin((share - 0.18f) / 0.5f * MathF.PI)),
        _ => (0, 0.06f * MathF.Sin((share - 0.68f) / 0.32f * MathF.PI)),
    };

    /// <summary>Of these motions a thing has one at a time, and a new one goes on from where the last one left it.</summary>
    static Tween Only(this IPlaced thing, Tween motion)
    {
        var tag = (thing.Object, nameof(Motions));
        Tweens.KillTagged(tag);
        return motion.Tagged(tag);
    }
}
