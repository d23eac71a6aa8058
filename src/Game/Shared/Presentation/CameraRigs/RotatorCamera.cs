/*
 * Turns a rig in place: UpdateCamera ignores the target and the pivot, and its Spin step also
 * serves FollowRotatorCamera, which moves the rig itself.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Spins the rig around the vertical axis without moving it.</summary>
public sealed class RotatorCamera : BaseCameraState
{
    /// <summary>Degrees per second.</summary>
    public float rotateSpeed = 1;

    public float angleLerpSpeed = 10;
    public Vector3 rotateOffset;

    public override void UpdateCamera(Transform? target, SceneObject camera, Transform pivot, float deltaTime)
    {
        Spin(camera.Transform, deltaTime);
        UpdateFOV(camera);
    }

    public void Spin(Transform rig, float deltaTime)
    {
        var angles = Transform.ToAngles(rig.LocalRotation);
        // Closes part of the gap to rotateOffset.X: at angleLerpSpeed 10, a 0.02 s frame covers a
        // fifth.
        var pitch = float.Lerp(angles.X, rotateOffset.X, Fraction(angleLerpSpeed, deltaTime));
        rig.LocalRotation = Transform.FromAngles(new Vector3(pitch, rotateOffset.Y + (angles.Y + rotateSpeed * deltaTime) % 360, rotateOffset.Z));
    }
}
