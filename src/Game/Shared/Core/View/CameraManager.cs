using Quenmarsh.GameStatesFactory;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Tracks the camera state and switches between the target camera and the free camera.</summary>
public sealed class CameraManager : GameStateDependency
{
    int previousTouchCount;
    CameraState cameraState;

    public enum CameraTypes : byte { FREE_CAMERA, TARGET_CAMERA }

    public static CameraManager? Instance => The<CameraManager>();

    public event Action<CameraState>? OnCameraStateChange;

    public CameraTypes CameraType { get; set; } = CameraTypes.TARGET_CAMERA;

    public SceneObject? FreeCamera { get; set; }

    public SceneObject? TargetCamera { get; set; }

    /// <summary>The offsets of the target camera, once a developer has opened the camera page.</summary>
    public BaseCameraState? DefaultCameraState { get; set; }

    public CameraState CameraState
    {
        get => cameraState;
        set
        {
            cameraState = value;
            OnCameraStateChange?.Invoke(value);
        }
    }

    CameraParentController? FreeRig => FreeCamera?.Get<CameraParentController>();

    public Camera? GetMainCamera() => Camera.Main;

    /// <summary>The centre of the screen at the camera's depth.</summary>
    public Vector3 GetCenterOfScreen() => new(Screen.Width / 2, Screen.Height / 2, Camera.Main?.Object.Transform.Position.Z ?? 0);

    public void ActivateDeactivateCamera(CameraTypes type)
    {
        var isFree = type == CameraTypes.FREE_CAMERA;
        if (!isFree && CameraType != CameraTypes.TARGET_CAMERA)
            return;

        FreeCamera?.SetActive(isFree);
        TargetCamera?.SetActive(!isFree);
    }

    /// <summary>Steers the free camera.</summary>
    /// <param name="touches">The touch positions; the mouse counts as one touch.</param>
    /// <param name="zoomInput">Toggle the zoom instead of moving.</param>
    public void CameraInput(TouchPhase phase, IReadOnlyList<Vector2> touches, bool zoomInput)
    {
        if (CameraType != CameraTypes.FREE_CAMERA || FreeRig is not { } rig || touches.Count == 0)
            return;

        // A change in the number of touches starts a new gesture.
        var ownPhase = touches.Count == previousTouchCount ? phase : TouchPhase.Began;
        if (touches.Count > 1)
            rig.InputInterpretor(touches[0], touches[1], previousTouchCount == 2 ? phase : TouchPhase.Began);
        else if (zoomInput)
            rig.ZoomFull(touches[0]);
        else
            rig.MoveWithTouch(ownPhase, touches[0]);

        previousTouchCount = touches.Count;
    }

    protected override void OnStateChangeMainMenuCallback() => CameraState = CameraState.MainMenu;

    protected override void OnStateChangePlayingCallback() => CameraState = CameraState.Running;

    protected override void OnStateChangeLevelCompleteCallback() => CameraState = CameraState.Complete;

    protected override void OnStateChangeLevelFailCallback() => CameraState = CameraState.Fail;
}

public enum CameraState : byte { MainMenu, Running, FinalMomentum, Complete, Fail, PlayerZoomed, PlayerUnZoomed }
