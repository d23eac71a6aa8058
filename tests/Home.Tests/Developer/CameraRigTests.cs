/*
 * Moves camera rigs by single calls with a given frame time and checks where they end up. The rigs
 * start at the origin, so the goals can be worked out from the target's position alone.
 */
using System.Numerics;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests;

public sealed class CameraRigTests
{
    [Fact]
    public void A_long_frame_puts_each_rig_at_its_goal()
    {
        using var level = new PlayedLevel();
        var target = new SceneObject("Target").Transform;
        // The target is 5 units from the origin. FollowCameraPro stops at 4 of them, (0, 2.4,
        // 3.2), the axis mask leaves the height at 0, and RotatorCamera doesn't move the rig.
        target.Position = new Vector3(0, 3, 4);
        (BaseCameraState State, Vector3 Goal)[] cases =
        [
            (new FollowCamera(), target.Position),
            (new FollowCameraPro(), new Vector3(0, 2.4f, 3.2f)),
            (new FollowCameraProAxis { Axis = FollowCameraProAxis.AxisMask.X | FollowCameraProAxis.AxisMask.Z }, new Vector3(0, 0, 4)),
            (new RotatorCamera(), Vector3.Zero),
        ];
        foreach (var (state, goal) in cases)
        {
            var rig = new SceneObject("Rig");
            state.UpdateCamera(target, rig, rig.AddChild("Pivot").Transform, deltaTime: 0.5f);
            Assert.True(Vector3.Distance(goal, rig.Transform.Position) < 0.001f, $"{state}: {rig.Transform.Position}");
        }
    }

    [Fact]
    public void A_trailing_rig_turns_along_the_shorter_arc()
    {
        using var level = new PlayedLevel();
        var (target, rig) = (new SceneObject("Target").Transform, new SceneObject("Rig"));
        (target.Angles, rig.Transform.Angles) = (new Vector3(0, 350, 0), new Vector3(0, 10, 0));
        // From 10 to 350 degrees the shorter way is 20 degrees down through 0, so one frame leads
        // to 9. The long way round would raise the angle.
        new SmoothCameraRotate().UpdateCamera(target, rig, rig.Transform, Time.Delta);
        Assert.Equal(9, Transform.ToAngles(rig.Transform.Rotation).Y, 0.05f);
    }
}
