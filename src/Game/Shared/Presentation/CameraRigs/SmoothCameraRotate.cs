/*
 * Eases the rig's heading and height towards the target's, places it on a circle around the target
 * at that heading, and then aims it from the new position.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Trails behind and above the target, and looks at it.</summary>
public sealed class SmoothCameraRotate : BaseCameraState
{
    public float distance = 10;
    public float height = 5;
    public float heightDamping = 2;
    public float rotationDamping = 3;

    public override void UpdateCamera(Transform? target, SceneObject camera, Transform pivot, float deltaTime)
    {
        if (target is null)
            return;

        var rig = camera.Transform;
        var heading = Transform.ToAngles(rig.Rotation).Y;
        // The remainder picks the shorter way round: from 350 to 10 degrees the difference of -340
        // becomes 20, not almost a full turn back.
        heading += MathF.IEEERemainder(Transform.ToAngles(target.Rotation).Y - heading, 360) * Fraction(rotationDamping, Time.Delta);
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(heading));
        var y = float.Lerp(rig.Position.Y, target.Position.Y + height, Fraction(heightDamping, Time.Delta));
        // Only the height lags behind; the horizontal distance is exact in each frame.
        rig.Position = (target.Position - distance * new Vector3(sin, 0, cos)) with { Y = y };
        rig.Rotation = Facing(target.Position - rig.Position);
    }
}
