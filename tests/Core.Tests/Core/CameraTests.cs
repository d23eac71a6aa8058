/*
 * Checks the free camera's response to touches and the return of the main camera to its starting
 * position. Both tests play a level for a frame first, then feed input or run a move sequence and
 * compare positions.
 */
using System.Numerics;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Core;

public sealed class CameraTests
{
    [Fact]
    public void Touches_pan_and_zoom_the_free_camera()
    {
        using var game = Stage.PlayLevel();
        game.Frame();
        var cameras = CameraManager.Instance!;
        cameras.CameraType = CameraManager.CameraTypes.FREE_CAMERA;
        cameras.ActivateDeactivateCamera(CameraManager.CameraTypes.FREE_CAMERA);
        game.Frame();
        var rig = cameras.FreeCamera!;
        var follow = rig.GetInChildren<CameraFollow>()!;

        cameras.CameraInput(TouchPhase.Began, [new(500, 500)], zoomInput: false);
        // Dragging 100 pixels to the right moves the rig to the left, so the scene follows the
        // finger.
        cameras.CameraInput(TouchPhase.Moved, [new(600, 500)], zoomInput: false);
        Assert.Equal(-0.926f, rig.Transform.Position.X, 3);

        follow.Zoom(1);
        // The first frame with two fingers gives the starting distance of 200. The next one
        // doubles it to 400, which lowers the zoom-out value from 1 to 0.583.
        cameras.CameraInput(TouchPhase.Moved, [new(400, 500), new(600, 500)], zoomInput: false);
        cameras.CameraInput(TouchPhase.Moved, [new(300, 500), new(700, 500)], zoomInput: false);
        Assert.Equal(0.583f, follow.ZoomOutCurrentValue, 3);

        // The follower trails the rig and needs time to catch up.
        game.Advance(1);
        Assert.Equal(rig.Transform.Position.X, follow.Object.Transform.Position.X, 2);
    }

    [Fact]
    public void Going_home_resets_the_camera_position()
    {
        using var game = Stage.PlayLevel();
        game.Frame();
        var camera = CameraController.Instance!;
        var home = camera.GetCameraCurrentPosition();
        camera.Run(camera.MoveCameraSequence(home + Vector3.UnitX * 5, 0.5f));
        game.Advance(1);
        Assert.Equal(home.X + 5, camera.GetCameraCurrentPosition().X);

        GameStateManager.Instance!.ChangeState(GameStates.MAIN_MENU);
        Assert.Equal(home, camera.GetCameraCurrentPosition());
    }
}
