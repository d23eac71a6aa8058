/*
 * Moves a rig towards its target a fraction of the way per frame. SimpleFollow.UpdateCamera fixes
 * the order of steps: pivot, rig position, rotation, then field of view. The variants replace only
 * the goals it asks for, through GoalPosition and GoalRotation, or the whole turning step, through
 * Turn.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Follows the target with a fixed rotation. Its variants below change where the rig goes or where it looks.</summary>
public class SimpleFollow : BaseCameraState
{
    public float followSpeed = 4;
    public float lookSpeed = 10;

    protected Quaternion LookRotation => Transform.FromAngles(LookOffset);

    public override void UpdateCamera(Transform? target, SceneObject camera, Transform pivot, float deltaTime)
    {
        // Without a target the frame is skipped altogether, so the field of view pauses too.
        if (target is null)
            return;

        // The fraction is capped at 1, so a long frame lands on the goal and can't overshoot it.
        var (rig, step) = (camera.Transform, Fraction(followSpeed, deltaTime));
        pivot.LocalPosition = Vector3.Lerp(pivot.LocalPosition, PosOffset, step);
        rig.Position = Vector3.Lerp(rig.Position, GoalPosition(target, rig), step);
        // Runs after the move, so a rotation goal that depends on the rig's position sees this
        // frame's.
        Turn(target, rig, deltaTime);
        UpdateFOV(camera);
    }

    protected virtual Vector3 GoalPosition(Transform target, Transform rig) => target.Position;

    protected virtual Quaternion GoalRotation(Transform target, Transform rig) => LookRotation;

    protected virtual void Turn(Transform target, Transform rig, float deltaTime) =>
        rig.Rotation = Quaternion.Slerp(rig.Rotation, GoalRotation(target, rig), Fraction(lookSpeed, deltaTime));
}

/// <summary>Turns towards the target, ignoring the difference in height.</summary>
public sealed class FollowCamera : SimpleFollow
{
    protected override Quaternion GoalRotation(Transform target, Transform rig)
    {
        var direction = (target.Position - rig.Position) with { Y = 0 };
        // Directly above or below the target there is no heading to face, so the rig keeps its
        // rotation.
        return direction.Length() > MinDistance ? Facing(direction) * LookRotation : rig.Rotation;
    }
}

/// <summary>Takes over the target's rotation.</summary>
public sealed class FollowCameraRotation : SimpleFollow
{
    protected override Quaternion GoalRotation(Transform target, Transform rig) => target.Rotation;
}

/// <summary>Stays one unit short of the target and turns with it.</summary>
public sealed class FollowCameraPro : SimpleFollow
{
    protected override Vector3 GoalPosition(Transform target, Transform rig)
    {
        var direction = target.Position - rig.Position;
        // With the rig at the origin and the target at (0, 0, 5), the goal is (0, 0, 4). A rig
        // closer than one unit is pushed back out, and one on the target has no direction to
        // normalize.
        return direction.Length() > MinDistance ? target.Position - Vector3.Normalize(direction) : target.Position;
    }

    protected override Quaternion GoalRotation(Transform target, Transform rig) => target.Rotation * LookRotation;
}

/// <summary>Follows along the chosen axes only.</summary>
public sealed class FollowCameraProAxis : SimpleFollow
{
    [Flags]
    public enum AxisMask { X = 1, Y = 2, Z = 4 }

    public AxisMask Axis { get; set; }

    /// <summary>
    /// An axis that isn't chosen takes the rig's own coordinate as its goal, so the rig stays put
    /// along it.
    /// </summary>
    protected override Vector3 GoalPosition(Transform target, Transform rig) => new(
        (Axis.HasFlag(AxisMask.X) ? target : rig).Position.X,
        (Axis.HasFlag(AxisMask.Y) ? target : rig).Position.Y,
        (Axis.HasFlag(AxisMask.Z) ? target : rig).Position.Z);
}

/// <summary>Spins while it follows.</summary>
public sealed class FollowRotatorCamera : SimpleFollow
{
    public RotatorCamera Rotator { get; } = new();

    protected override void Turn(Transform target, Transform rig, float deltaTime) => Rotator.Spin(rig, deltaTime);
}
