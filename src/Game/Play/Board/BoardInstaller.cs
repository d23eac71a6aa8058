/*
 * Builds the board part of the level scene: Install adds the controllers one by one, then
 * AddCameras creates two camera rigs and hands both to CameraManager through its TargetCamera and
 * FreeCamera properties.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the table, its cameras and the controllers that move coins to the level scene.</summary>
public static class BoardInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<OpenSlotController>();
        scene.Add<TableManager>();
        scene.Add<SpawnManager>();
        scene.Add<TransferController>();
        scene.Add<DealController>();
        scene.Add<MergeController>();
        scene.Add<BonusMergeController>();
        scene.Add<ControlAndCheckManager>();
        scene.Add<InputManager>();
        scene.Add<BoardVudoCounterEventListener>();
        AddCameras(scene);
    }

    static void AddCameras(Scene scene)
    {
        var cameras = scene.Add<CameraManager>();
        cameras.TargetCamera = scene.Add<Camera>().Object;
        cameras.TargetCamera.Add<CameraController>();

        cameras.FreeCamera = new SceneObject("Free camera");
        // Starts switched off, which leaves the target camera as the active rig of the two.
        cameras.FreeCamera.SetActive(false);
        cameras.FreeCamera.Add<CameraParentController>();
        var free = cameras.FreeCamera.AddChild("Camera");
        free.Add<Camera>();
        // The camera sits on a child object and follows its own parent, which carries the
        // CameraParentController.
        free.Add<CameraFollow>(follow => follow.Target = cameras.FreeCamera);
    }
}
