/*
 * Builds tweens that each animate one property of the target's Transform. A method looks the
 * Transform up once, when called, and wraps its getter and setter in closures. ValueTween mixes
 * from the current value to a fixed end, while ShapeTween computes the value from the start and
 * the progress. Most methods go through the private helpers Straight, Number, Shaped and Turning.
 * The Tween constructor registers the result with the runtime, so a tween plays even if the caller
 * drops the returned reference.
 */
namespace Engine;

/// <summary>Transform tweens for objects and components: <c>frame.ScaleTo(1.2f, 0.3f).With(Ease.OutBack)</c></summary>
public static class TweenExtensions
{
    // ---- position

    /// <summary>Moves to a world position.</summary>
    public static Tween MoveTo(this IPlaced target, Vector3 place, float seconds) =>
        Straight(target, seconds, place, static at => at.Position, static (at, value) => at.Position = value);

    /// <summary>
    /// Each step reads the whole position again and replaces only X, so separate tweens for Y and Z
    /// can run at the same time without undoing each other.
    /// </summary>
    public static Tween MoveXTo(this IPlaced target, float x, float seconds) =>
        Number(target, seconds, x, static at => at.Position.X, static (at, value) => at.Position = at.Position with { X = value });

    public static Tween MoveYTo(this IPlaced target, float y, float seconds) =>
        Number(target, seconds, y, static at => at.Position.Y, static (at, value) => at.Position = at.Position with { Y = value });

    public static Tween MoveZTo(this IPlaced target, float z, float seconds) =>
        Number(target, seconds, z, static at => at.Position.Z, static (at, value) => at.Position = at.Position with { Z = value });

    /// <summary>Moves to a local position.</summary>
    public static Tween MoveLocalTo(this IPlaced target, Vector3 place, float seconds) =>
        Straight(target, seconds, place, static at => at.LocalPosition, static (at, value) => at.LocalPosition = value);

    /// <summary>
    /// Shares LocalPosition with ShakePosition, which sets the whole vector from its own start. If
    /// both run on one object, the one stepped later in a frame overwrites the other's X.
    /// </summary>
    public static Tween MoveLocalXTo(this IPlaced target, float x, float seconds) =>
        Number(target, seconds, x, static at => at.LocalPosition.X, static (at, value) => at.LocalPosition = at.LocalPosition with { X = value });

    public static Tween MoveLocalYTo(this IPlaced target, float y, float seconds) =>
        Number(target, seconds, y, static at => at.LocalPosition.Y, static (at, value) => at.LocalPosition = at.LocalPosition with { Y = value });

    /// <summary>Moves to an anchored position.</summary>
    public static Tween SlideTo(this IPlaced target, Vector2 place, float seconds)
    {
        // Looked up once, so that the closures don't go through the target again at every step.
        var at = target.Object.Transform;
        return new ValueTween<Vector2>(target, seconds, () => at.AnchoredPosition, value => at.AnchoredPosition = value, place, Vector2.Lerp);
    }

    public static Tween SlideXTo(this IPlaced target, float x, float seconds) =>
        Number(target, seconds, x, static at => at.AnchoredPosition.X, static (at, value) => at.AnchoredPosition = at.AnchoredPosition with { X = value });

    public static Tween SlideYTo(this IPlaced target, float y, float seconds) =>
        Number(target, seconds, y, static at => at.AnchoredPosition.Y, static (at, value) => at.AnchoredPosition = at.AnchoredPosition with { Y = value });

    /// <summary>Moves along a smooth curve through world positions.</summary>
    public static Tween MoveAlong(this IPlaced target, IReadOnlyList<Vector3> points, float seconds)
    {
        var at = target.Object.Transform;
        // The curve gets the position at which the tween started as a separate argument, so the
        // points needn't contain it. The list itself is captured, not a copy: it must stay
        // unchanged while the tween can still run.
        return new ShapeTween<Vector3>(target, seconds, () => at.Position, value => at.Position = value,
            (start, progress) => Paths.Through(start, points, progress));
    }

    // ---- rotation, scale, size

    /// <summary>Rotates to the angles, in degrees, by the shortest path.</summary>
    public static Tween TurnTo(this IPlaced target, Vector3 angles, float seconds)
    {
        var at = target.Object.Transform;
        // Converted once, because the end stays the same for the whole tween.
        var end = Transform.FromAngles(angles);
        // Slerp takes the shorter arc, so a turn from 0 to 270 degrees around one axis runs 90
        // degrees the other way. TurnBy keeps the direction and full turns.
        return new ValueTween<Quaternion>(target, seconds, () => at.LocalRotation, value => at.LocalRotation = value, end, Quaternion.Slerp);
    }

    /// <summary>Rotates by the angles, in degrees; they may exceed a full turn.</summary>
    public static Tween TurnBy(this IPlaced target, Vector3 angles, float seconds) =>
        Turning(target, seconds, progress => angles * progress);

    /// <summary>
    /// Applies one factor to all three axes, Z included.
    /// </summary>
    public static Tween ScaleTo(this IPlaced target, float scale, float seconds) => target.ScaleTo(new Vector3(scale), seconds);

    public static Tween ScaleTo(this IPlaced target, Vector3 scale, float seconds) =>
        Straight(target, seconds, scale, static at => at.Scale, static (at, value) => at.Scale = value);

    /// <summary>
    /// Leaves Y and Z as they are at each step, so it can be combined with ScaleYTo for squash and
    /// stretch.
    /// </summary>
    public static Tween ScaleXTo(this IPlaced target, float scale, float seconds) =>
        Number(target, seconds, scale, static at => at.Scale.X, static (at, value) => at.Scale = at.Scale with { X = value });

    public static Tween ScaleYTo(this IPlaced target, float scale, float seconds) =>
        Number(target, seconds, scale, static at => at.Scale.Y, static (at, value) => at.Scale = at.Scale with { Y = value });

    /// <summary>
    /// Changes Size and not Scale, so it can run beside a scale tween on the same object.
    /// </summary>
    public static Tween ResizeTo(this IPlaced target, Vector2 size, float seconds)
    {
        var at = target.Object.Transform;
        return new ValueTween<Vector2>(target, seconds, () => at.Size, value => at.Size = value, size, Vector2.Lerp);
    }

    // ---- punches and shakes

    /// <summary>Oscillates the scale and returns it to its start.</summary>
    /// <param name="elasticity">How far it swings to the other side, from 0 to 1.</param>
    public static Tween Punch(this IPlaced target, float strength, float seconds, int vibrations = 10, float elasticity = 1) =>
        target.PunchScale(new Vector3(strength), seconds, vibrations, elasticity);

    /// <summary>
    /// The swing is added to the starting scale, not multiplied with it: strength 0.2 on a scale of
    /// 1 gives 1.2 where the swing is 1. Vibrations count per second, so 10 over 0.3 seconds passes
    /// 3 to the swing.
    /// </summary>
    public static Tween PunchScale(this IPlaced target, Vector3 strength, float seconds, int vibrations = 10, float elasticity = 1) =>
        Shaped(target, seconds, static at => at.Scale, static (at, value) => at.Scale = value,
            (start, progress) => start + strength * Paths.Swing(progress, vibrations * seconds, elasticity));

    /// <summary>
    /// Turning leaves the default ease in place, which would crowd the swings towards the
    /// beginning; linear progress keeps their timing even.
    /// </summary>
    public static Tween PunchAngles(this IPlaced target, Vector3 strength, float seconds, int vibrations = 10, float elasticity = 1) =>
        Turning(target, seconds, progress => strength * Paths.Swing(progress, vibrations * seconds, elasticity)).With(Ease.Linear);

    /// <param name="randomness">How far the directions stray, from 0 to 180 degrees.</param>
    public static Tween ShakePosition(this IPlaced target, Vector3 strength, float seconds, int vibrations = 10, float randomness = 90, bool fadesOut = true)
    {
        // Vibrations count per second and the product is cut to a whole number: 10 over 0.25
        // seconds gives 2. Very short shakes would get 0, as 10 over 0.05 seconds does, so at
        // least 1 is passed. The path is made once and serves all runs of a looped tween.
        var path = new ShakePath(strength, Math.Max(1, (int)(vibrations * seconds)), randomness, fadesOut);
        // Adds the offset to the position taken at the start, not to the current one, so the
        // offsets don't pile up from step to step.
        return Shaped(target, seconds, static at => at.LocalPosition, static (at, value) => at.LocalPosition = value,
            (start, progress) => start + path.At(progress));
    }

    public static Tween ShakeScale(this IPlaced target, Vector3 strength, float seconds, int vibrations = 10, float randomness = 90, bool fadesOut = true)
    {
        // Uses the same count as ShakePosition: per second, cut to a whole number, at least 1.
        var path = new ShakePath(strength, Math.Max(1, (int)(vibrations * seconds)), randomness, fadesOut);
        return Shaped(target, seconds, static at => at.Scale, static (at, value) => at.Scale = value,
            (start, progress) => start + path.At(progress));
    }

    public static Tween ShakeAngles(this IPlaced target, Vector3 strength, float seconds, int vibrations = 10, float randomness = 90, bool fadesOut = true)
    {
        var path = new ShakePath(strength, Math.Max(1, (int)(vibrations * seconds)), randomness, fadesOut);
        // The path's offsets serve as angles in degrees relative to the starting rotation. The
        // ease is set here because Turning doesn't set one.
        return Turning(target, seconds, path.At).With(Ease.Linear);
    }

    // ---- helpers

    static Tween Straight(IPlaced target, float seconds, Vector3 end, Func<Transform, Vector3> read, Action<Transform, Vector3> write)
    {
        // Callers pass static lambdas, which can't capture anything, so the Transform is bound to
        // them here.
        var at = target.Object.Transform;
        // The read is only wrapped here; ValueTween calls it when it takes its start, so changes
        // made before that still count.
        return new ValueTween<Vector3>(target, seconds, () => read(at), value => write(at, value), end, Vector3.Lerp);
    }

    /// <summary>
    /// The write gets the whole Transform rather than a float reference, so that a caller can
    /// replace one component and keep the rest.
    /// </summary>
    static Tween Number(IPlaced target, float seconds, float end, Func<Transform, float> read, Action<Transform, float> write)
    {
        var at = target.Object.Transform;
        // float.Lerp doesn't clamp, so an ease that overshoots carries through: from 0 to 10, an
        // eased progress of 1.1 writes 11.
        return new ValueTween<float>(target, seconds, () => read(at), value => write(at, value), end, float.Lerp);
    }

    static Tween Shaped(IPlaced target, float seconds, Func<Transform, Vector3> read, Action<Transform, Vector3> write, Func<Vector3, float, Vector3> shape)
    {
        var at = target.Object.Transform;
        // Replaces the default OutQuad, since the shape already describes the course over time. A
        // caller can still chain another With.
        return new ShapeTween<Vector3>(target, seconds, () => read(at), value => write(at, value), shape).With(Ease.Linear);
    }

    /// <param name="angles">The rotation relative to the start, by progress.</param>
    static Tween Turning(IPlaced target, float seconds, Func<float, Vector3> angles)
    {
        var at = target.Object.Transform;
        // Builds the rotation from the angles at each progress instead of blending two rotations,
        // so turns beyond 180 degrees survive: 720 degrees at progress 0.25 gives 180. The order
        // of the product matters, as the start comes first.
        return new ShapeTween<Quaternion>(target, seconds, () => at.LocalRotation, value => at.LocalRotation = value,
            (start, progress) => start * Transform.FromAngles(angles(progress)));
    }
}
