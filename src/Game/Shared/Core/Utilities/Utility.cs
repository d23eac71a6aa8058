/*
 * Holds no changing state: the methods either compute a value or move the transform they are
 * given. The curve builders pass a formula for one t to Points, which samples it. Aiming goes
 * through Direction and LookRotation and ends in the LookAt overload that takes a quaternion. That
 * overload and the ObjectRotator methods advance by one frame's time per call, so they must be
 * called every frame for steady motion.
 */
using System.Globalization;

namespace Quenmarsh.Utility;

/// <summary>Colours, curves, angles and short numbers.</summary>
public static class Utility
{
    /// <summary>
    /// Must stay in descending order, because AbbreviateNumber takes the first threshold that fits.
    /// </summary>
    static readonly (int Threshold, string Suffix)[] abbreviations = [(1_000_000_000, "B"), (1_000_000, "M"), (1_000, "K")];

    public enum Axis { X, Y, Z }

    /// <summary>The mean of the colours, transparency included.</summary>
    public static Vector4 CombineColors(params Vector4[] colors)
    {
        var sum = Vector4.Zero;
        foreach (var color in colors)
            sum += color;

        return sum / colors.Length;
    }

    /// <summary>
    /// Linear and not clamped: from 0..10 to 100..200, 5 gives 150 and 15 gives 250. The old range
    /// must not have zero width.
    /// </summary>
    public static float Remap(float value, Vector2 oldRange, Vector2 newRange) =>
        newRange.X + (value - oldRange.X) * (newRange.Y - newRange.X) / (oldRange.Y - oldRange.X);

    /// <summary>
    /// Each step of intensity doubles the brightness, so 2 multiplies red, green and blue by 4. The
    /// given alpha is ignored and becomes 1.
    /// </summary>
    public static Vector4 ConvertHDRColor(float intensity, Vector4 color) =>
        new(new Vector3(color.X, color.Y, color.Z) * MathF.Pow(2, intensity), 1);

    /// <summary>
    /// Maps 0..360 to -180..180: 270 becomes -90, while 180 stays. Only one turn is taken off.
    /// </summary>
    public static float ConvertAngle(float angle) => angle > 180 ? angle - 360 : angle;

    public static Vector3 CalculateLinearCurve(float t, Vector3 start, Vector3 end) => start + (end - start) * t;

    /// <summary>
    /// Passes through start and end but is only drawn towards mid: at t = 0.5 the weights are 0.25,
    /// 0.5 and 0.25.
    /// </summary>
    public static Vector3 CalculateBazierCurve(float t, Vector3 start, Vector3 mid, Vector3 end)
    {
        var u = 1 - t;
        return u * u * start + 2 * u * t * mid + t * t * end;
    }

    public static Vector3 CalculateCubicCurve(float t, Vector3 start, Vector3 mid1, Vector3 mid2, Vector3 end)
    {
        var u = 1 - t;
        return u * u * u * start + 3 * u * u * t * mid1 + 3 * u * t * t * mid2 + t * t * t * end;
    }

    public static List<Vector3> CalculateLinearCurve(Vector3 start, Vector3 end, int smoothPoints) =>
        Points(smoothPoints, t => CalculateLinearCurve(t, start, end));

    /// <summary>A quadratic arc whose control point is above the midpoint, at x = 0.</summary>
    public static List<Vector3> CalculateBeziarCurve(Vector3 start, Vector3 end, int smoothPoints, float bazierCurveHeight)
    {
        var mid = new Vector3(0, end.Y + bazierCurveHeight, (start.Z + end.Z) / 2);
        return Points(smoothPoints, t => CalculateBazierCurve(t, start, mid, end));
    }

    /// <summary>
    /// The control points share the depth of start and end, which makes the arc flatter on top than
    /// one with a single control point.
    /// </summary>
    public static List<Vector3> CalculateCubicBeziarCurve(Vector3 start, Vector3 end, int smoothPoints, float bazierCurveHeight)
    {
        var mid1 = new Vector3(0, end.Y + bazierCurveHeight, start.Z);
        var mid2 = new Vector3(0, end.Y + bazierCurveHeight, end.Z);
        return Points(smoothPoints, t => CalculateCubicCurve(t, start, mid1, mid2, end));
    }

    /// <summary>1500 is "1.5K", 2500000 "2.5M", 999 "999".</summary>
    public static string AbbreviateNumber(float number)
    {
        foreach (var (threshold, suffix) in abbreviations)
        {
            // The absolute value lets negative numbers shorten too: -1500 fails B and M, then
            // gives -1.5 and "K".
            if (Math.Abs(number) >= threshold)
                return (number / threshold).ToString(CultureInfo.CurrentCulture) + suffix;
        }

        return number.ToString(CultureInfo.CurrentCulture);
    }

    /// <summary>Rotates towards a point, ignoring the given axis of the direction.</summary>
    public static void LookAt(Transform transform, Vector3 point, float speed, Axis axis)
    {
        // With no usable direction the transform keeps its rotation.
        if (Direction(point - transform.Position, axis) is { } direction)
            LookAt(transform, LookRotation(direction), speed);
    }

    /// <summary>
    /// Covers a fraction of the remaining angle, so the turn slows as it nears the target: at speed
    /// 5 a frame of 0.02 s covers a tenth. The clamp stops a long frame from overshooting.
    /// </summary>
    public static void LookAt(Transform transform, Quaternion targetRotation, float speed) =>
        transform.Rotation = Quaternion.Slerp(transform.Rotation, targetRotation, Math.Clamp(Time.Delta * speed, 0, 1));

    public static void LookAt(Transform transform, Transform target, Vector3 offset, float speed, Axis axis)
    {
        // Multiplied on the right, the offset turns the object about its own axes before it is
        // aimed.
        if (Direction(target.Position - transform.Position, axis) is { } direction)
            LookAt(transform, LookRotation(direction) * Transform.FromAngles(offset), speed);
    }

    public static void FollowRotation(Transform transform, Transform target, Vector3 offset, float speed) =>
        LookAt(transform, target.Rotation * Transform.FromAngles(offset), speed);

    public static void ObjectRotator(Transform transform, float speed, Axis axis)
    {
        var angles = transform.Angles;
        var turn = Time.Delta * speed;
        // The remainder keeps its sign, so a negative speed runs from 0 down towards -360 and
        // starts again.
        transform.Angles = axis switch
        {
            Axis.X => angles with { X = (angles.X + turn) % 360 },
            Axis.Y => angles with { Y = (angles.Y + turn) % 360 },
            Axis.Z => angles with { Z = (angles.Z + turn) % 360 },
            _ => angles,
        };
    }

    /// <summary>The rotation axis's offset is added again every frame.</summary>
    public static void ObjectRotator(Transform transform, float speed, Axis axis, Vector3 offset)
    {
        var angles = transform.Angles;
        var turn = Time.Delta * speed;
        // The two other axes are set to the offset on every call, overwriting any turn they had.
        transform.Angles = axis switch
        {
            Axis.X => offset with { X = offset.X + (angles.X + turn) % 360 },
            Axis.Y => offset with { Y = offset.Y + (angles.Y + turn) % 360 },
            _ => offset with { Z = (angles.Z + turn) % 360 },
        };
    }

    /// <summary>Places a marker at the end of a bar's fill.</summary>
    public static void FollowAnchoredPosition(Transform edgeRect, float fillAmount, Transform fillAmountImage, float endMargin, Axis axis)
    {
        // A fill of 0.5 on a bar 200 wide with a margin of 10 puts the marker at 90. The cross
        // axis is kept, z becomes 0, and Axis.Z moves nothing.
        var position = edgeRect.LocalPosition;
        if (axis == Axis.Y)
            edgeRect.LocalPosition = new Vector3(position.X, fillAmountImage.Height * fillAmount - endMargin, 0);
        else if (axis == Axis.X)
            edgeRect.LocalPosition = new Vector3(fillAmountImage.Width * fillAmount - endMargin, position.Y, 0);
    }

    /// <summary>
    /// Counts segments, not points: 4 gives five points, at t = 0, 0.25, 0.5, 0.75 and 1. It must
    /// be at least 1, since 0 / 0f is NaN.
    /// </summary>
    static List<Vector3> Points(int smoothPoints, Func<float, Vector3> curve)
    {
        var points = new List<Vector3>(smoothPoints + 1);
        for (var i = 0; i <= smoothPoints; i++)
            points.Add(curve(i / (float)smoothPoints));

        return points;
    }

    static Vector3? Direction(Vector3 direction, Axis ignoredAxis)
    {
        direction = ignoredAxis switch
        {
            Axis.X => direction with { X = 0 },
            Axis.Y => direction with { Y = 0 },
            _ => direction with { Z = 0 },
        };
        // The limit is a squared length, so anything shorter than 0.00001 gives null; normalising
        // a zero vector in LookRotation would yield NaN.
        return direction.LengthSquared() < 1e-10f ? null : direction;
    }

    /// <summary>The rotation that points z along a direction, with y up.</summary>
    static Quaternion LookRotation(Vector3 direction)
    {
        var forward = Vector3.Normalize(direction);
        var yaw = MathF.Atan2(forward.X, forward.Z);
        // A positive pitch tips z downwards, hence the minus sign. Rounding can leave Y just
        // beyond 1, for which Asin returns NaN, hence the clamp.
        var pitch = -MathF.Asin(Math.Clamp(forward.Y, -1, 1));
        return Quaternion.CreateFromYawPitchRoll(yaw, pitch, 0);
    }
}
