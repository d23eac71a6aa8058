/*
 * Lets a developer move and turn the active camera, with one slider per axis. The sliders work
 * through Offset and Angles, which choose between the free and the target camera on each access.
 * Free camera values go to the saved settings and to the live CameraFollow, while target camera
 * values go only to DefaultCameraState. Switching or resetting rebuilds the rows so that they show
 * the right camera's numbers.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Sliders for the offset and the angles of the active camera.</summary>
public sealed class CameraSettings : Component
{
    const float MaxOffset = 20;
    const float MaxAngle = 180;
    const string Axes = "XYZ";

    static SettingsData Saved => GlobalVariables.GameData.Settings;

    static CameraManager Cameras => CameraManager.Instance!;

    static BaseCameraState DefaultCameraState => Cameras.DefaultCameraState!;

    static bool IsFree => Cameras.CameraType == CameraManager.CameraTypes.FREE_CAMERA;

    static CameraFollow? Follow => Cameras.FreeCamera?.AllInChildren<CameraFollow>(hidden: true).FirstOrDefault();

    static Vector3 Offset
    {
        get => IsFree ? Read(Saved.FreeCameraPositionOffset) : DefaultCameraState.PosOffset;
        set
        {
            if (IsFree)
            {
                Saved.FreeCameraPositionOffset = Vector3DataType.From(value);
                Follow?.PositionOffset = value;
                return;
            }

            // Nothing drives the target camera each frame, so it is moved by the change.
            Cameras.TargetCamera?.Transform.Position += value - DefaultCameraState.PosOffset;
            DefaultCameraState.PosOffset = value;
        }
    }

    static Vector3 Angles
    {
        get => IsFree ? Read(Saved.FreeCameraAngles) : DefaultCameraState.LookOffset;
        set
        {
            if (IsFree)
            {
                Saved.FreeCameraAngles = Vector3DataType.From(value);
                Follow?.Angles = value;
            }
            else
            {
                DefaultCameraState.LookOffset = value;
            }
        }
    }

    public void ResetCameraSettings()
    {
        Offset = Read(IsFree ? Saved.FreeCameraPositionOffsetDefault : Saved.TargetCameraPosOffsetDefault);
        // The free camera keeps its current Z angle on a reset; only X and Y return to their
        // defaults.
        Angles = IsFree ? Read(Saved.FreeCameraAnglesDefault) with { Z = Angles.Z } : Read(Saved.TargetCameraLookOffsetDefault);
        SetCameraValues();
    }

    /// <summary>Builds the sliders for the active camera's values.</summary>
    public void SetCameraValues()
    {
        // Walks a copy of the list, because destroying a row can change the children during the
        // loop.
        foreach (var row in Object.Children.ToList())
            row.Destroy();

        var buttons = DeveloperKit.ButtonGrid(Object);
        DeveloperKit.Button(buttons, IsFree ? "Camera: free" : "Camera: target", SwitchCamera);
        DeveloperKit.Button(buttons, "Reset", ResetCameraSettings);
        // Each change reads the whole offset again and replaces one axis, so values set by the
        // other sliders are kept.
        foreach (var (axis, name) in Axes.Index())
            SliderBinder.Add(Object, $"Position {name}", Offset[axis], new(-MaxOffset, MaxOffset), value => Offset = Offset.WithElement(axis, value));

        foreach (var (axis, name) in Axes.Index())
            SliderBinder.Add(Object, $"Rotation {name}", Angles[axis], new(-MaxAngle, MaxAngle), value => Angles = Angles.WithElement(axis, value));
    }

    protected override void WhenCreated()
    {
        // Only fills in a missing state, so offsets set earlier survive. It must come before
        // SetCameraValues, which reads the state for the target camera.
        Cameras.DefaultCameraState ??= new SimpleFollow
        {
            PosOffset = Read(Saved.TargetCameraPosOffsetDefault),
            LookOffset = Read(Saved.TargetCameraLookOffsetDefault),
        };
        SetCameraValues();
    }

    /// <summary>
    /// A value that was never saved counts as zero on all axes.
    /// </summary>
    static Vector3 Read(Vector3DataType? saved) => saved?.ToVector3() ?? default;

    void SwitchCamera()
    {
        // IsFree reads this type, so from here on Offset and Angles refer to the other camera. The
        // sliders are therefore rebuilt last.
        Cameras.CameraType = IsFree ? CameraManager.CameraTypes.TARGET_CAMERA : CameraManager.CameraTypes.FREE_CAMERA;
        Cameras.ActivateDeactivateCamera(Cameras.CameraType);
        SetCameraValues();
    }
}
