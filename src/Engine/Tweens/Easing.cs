/*
 * Maps the linear progress of a tween to an eased one. At picks the formula; most families have
 * one base curve that starts slowly, and the other forms are made by mirroring it. The curves end
 * at 1, but the back and elastic ones leave the range from 0 to 1 on their way.
 */
namespace Engine;

/// <summary>Evaluates the easing curves.</summary>
public static class Easing
{
    /// <summary>
    /// Makes the back curves go about 10% beyond the range.
    /// </summary>
    public const float UsualOvershoot = 1.70158f;

    /// <summary>
    /// Must be odd: passes alternate between rising and falling, and the last has to rise to 1.
    /// </summary>
    const int Flashes = 5;

    /// <param name="progress">From 0 to 1.</param>
    /// <param name="overshoot">How far the back curves overshoot.</param>
    public static float At(Ease ease, float progress, float overshoot = UsualOvershoot) => ease switch
    {
        Ease.Linear => progress,
        Ease.InQuad => In(progress, 2),
        Ease.OutQuad => Out(progress, 2),
        Ease.InOutQuad => Both(progress, static t => In(t, 2)),
        Ease.InCubic => In(progress, 3),
        Ease.OutCubic => Out(progress, 3),
        Ease.InOutCubic => Both(progress, static t => In(t, 3)),
        Ease.InQuart => In(progress, 4),
        Ease.OutQuart => Out(progress, 4),
        Ease.InOutQuart => Both(progress, static t => In(t, 4)),
        Ease.InQuint => In(progress, 5),
        Ease.OutQuint => Out(progress, 5),
        Ease.InOutQuint => Both(progress, static t => In(t, 5)),
        Ease.InSine => 1 - MathF.Cos(progress * MathF.PI / 2),
        Ease.OutSine => MathF.Sin(progress * MathF.PI / 2),
        Ease.InOutSine => (1 - MathF.Cos(progress * MathF.PI)) / 2,
        Ease.InExpo => Expo(progress),
        Ease.OutExpo => 1 - Expo(1 - progress),
        Ease.InOutExpo => Both(progress, Expo),
        Ease.InCirc => Circ(progress),
        Ease.OutCirc => 1 - Circ(1 - progress),
        Ease.InOutCirc => Both(progress, Circ),
        Ease.InBack => Back(progress, overshoot),
        Ease.OutBack => 1 - Back(1 - progress, overshoot),
        Ease.InOutBack => progress < 0.5f
            ? Back(progress * 2, overshoot * 1.525f) / 2
            : 1 - Back(2 - progress * 2, overshoot * 1.525f) / 2,
        Ease.InElastic => Elastic(progress),
        Ease.OutElastic => 1 - Elastic(1 - progress),
        Ease.InOutElastic => Both(progress, Elastic),
        Ease.InBounce => 1 - Bounce(1 - progress),
        Ease.OutBounce => Bounce(progress),
        Ease.InOutBounce => Both(progress, static t => 1 - Bounce(1 - t)),
        Ease.Flash => Flash(progress),
        Ease.InFlash => Flash(progress) * progress,
        Ease.OutFlash => progress >= 1 ? 1 : Flash(progress) * (1 - progress) + progress,
        Ease.InOutFlash => progress >= 1 ? 1 : Flash(progress) * MathF.Sin(progress * MathF.PI),
        _ => progress,
    };

    /// <summary>
    /// Multiplies t by itself, so power must be at least 1.
    /// </summary>
    static float In(float t, int power)
    {
        var result = t;
        for (var i = 1; i < power; i++)
            result *= t;

        return result;
    }

    static float Out(float t, int power) => 1 - In(1 - t, power);

    /// <summary>
    /// Squeezes the curve into the first half and mirrors it for the second. With a square, 0.25
    /// gives 0.125 and 0.75 gives 0.875.
    /// </summary>
    static float Both(float t, Func<float, float> curve) => t < 0.5f ? curve(t * 2) / 2 : 1 - curve(2 - t * 2) / 2;

    /// <summary>
    /// The power alone would give about 0.001 at 0, so the start is pinned.
    /// </summary>
    static float Expo(float t) => t <= 0 ? 0 : MathF.Pow(2, 10 * (t - 1));

    /// <summary>
    /// The lower limit of 0 keeps the root from turning into NaN if t exceeds 1.
    /// </summary>
    static float Circ(float t) => 1 - MathF.Sqrt(Math.Max(0, 1 - t * t));

    /// <summary>
    /// Negative until t passes overshoot / (overshoot + 1), about 0.63 for the usual value.
    /// InOutBack halves the height, so it passes a larger overshoot to dip about as far.
    /// </summary>
    static float Back(float t, float overshoot) => t * t * ((overshoot + 1) * t - overshoot);

    /// <summary>
    /// The shift of 1.075 puts the sine at -1 when t is 1, so the swing meets the pinned end
    /// without a jump.
    /// </summary>
    static float Elastic(float t) =>
        t <= 0 ? 0 : t >= 1 ? 1 : -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1.075f) * 2 * MathF.PI / 0.3f);

    /// <summary>
    /// Already the form that settles at the end, so InBounce mirrors it rather than OutBounce. Each
    /// arm moves t to its parabola's lowest point before squaring: 0.5 becomes about -0.045 and
    /// gives 0.766.
    /// </summary>
    static float Bounce(float t) => t switch
    {
        < 1 / 2.75f => 7.5625f * t * t,
        < 2 / 2.75f => 7.5625f * (t -= 1.5f / 2.75f) * t + 0.75f,
        < 2.5f / 2.75f => 7.5625f * (t -= 2.25f / 2.75f) * t + 0.9375f,
        _ => 7.5625f * (t -= 2.625f / 2.75f) * t + 0.984375f,
    };

    static float Flash(float t)
    {
        if (t >= 1)
            return 1;

        var turn = t * Flashes;
        var within = turn - MathF.Floor(turn);
        // At 0.25 the turn is 1.25, an odd and thus falling pass, which gives 0.75.
        return (int)turn % 2 == 0 ? within : 1 - within;
    }
}
