namespace Quenmarsh.Vellacor.Endless;

/// <summary>A way to move a camera rig towards a target. A driver calls <see cref="UpdateCamera"/> once per frame.</summary>
public abstract class BaseCameraState
{
    protected const float MinDistance = 0.00001f;

    public float deafultFOV = 60;
    public bool changeFOV;
    public float targetFOV = 90;
    public float fOVChangeSpeed = 0.25f;
    public float defaultFOVChangeSpeed = 1;

    Camera? cam;
    float? currentFOV;

    /// <summary>The pivot's local position under the rig.</summary>
    public Vector3 PosOffset { get; set; }

    /// <summary>In degrees.</summary>
    public Vector3 LookOffset { get; set; }

    /// <param name="camera">The rig, which carries the camera somewhere below it.</param>
    public abstract void UpdateCamera(Transform? target, SceneObject camera, Transform pivot, float deltaTime);

    /// <summary>The camera is orthographic, so a wider field of view zooms it out.</summary>
    public virtual void UpdateFOV(SceneObject camera)
    {
        var (goal, speed) = changeFOV ? (targetFOV, fOVChangeSpeed) : (deafultFOV, defaultFOVChangeSpeed);
        currentFOV = float.Lerp(currentFOV ?? deafultFOV, goal, Fraction(speed, Time.Delta));
        cam ??= camera.AllInChildren<Camera>(hidden: true).FirstOrDefault();
        cam?.Zoom = HalfWidth(deafultFOV) / HalfWidth(currentFOV.Value);
    }

    protected static float Fraction(float speed, float seconds) => Math.Clamp(speed * seconds, 0, 1);

    protected static Quaternion Facing(Vector3 direction) => Transform.FromAngles(new Vector3(
        float.RadiansToDegrees(MathF.Atan2(-direction.Y, new Vector2(direction.X, direction.Z).Length())),
        float.RadiansToDegrees(MathF.Atan2(direction.X, direction.Z)),
        0));

    static float HalfWidth(float degrees) => MathF.Tan(float.DegreesToRadians(degrees / 2));
}
