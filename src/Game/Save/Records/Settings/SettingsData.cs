/*
 * Keeps the player's switches and the camera tuning, most of it in pairs of a current value and
 * its default. The constructor with parameters fills both halves of a pair from one argument, so
 * they start equal. ResetToDefaults passes the default halves through that constructor again and
 * returns a new object, leaving this one unchanged. The switches and RemoteLevelOrder aren't
 * passed along, so in the new object they begin at their initial values.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The player's switches and the tuning of the cameras, each camera value beside the one it started with.</summary>
public sealed class SettingsData : BaseData
{
    public bool Sounds = true;
    public bool Musics = true;
    public bool Vibration = true;
    public bool IsRemoteActive = true;

    public float CameraMoveMin;
    public float CameraMoveMax;

    public float FreeCameraCameraMoveFactor;
    public float FreeCameraCameraMoveFactorDefault;
    public float FreeCameraMoveFactor;
    public float FreeCameraMoveFactorDefault;
    public float FreeCameraSpeed;
    public float FreeCameraSpeedDefault;
    public Vector3DataType? FreeCameraPositionOffset;
    public Vector3DataType? FreeCameraPositionOffsetDefault;
    public Vector3DataType? FreeCameraAngles;
    public Vector3DataType? FreeCameraAnglesDefault;

    public Vector3DataType? TargetCameraPosOffset;
    public Vector3DataType? TargetCameraPosOffsetDefault;
    public Vector3DataType? TargetCameraLookOffset;
    public Vector3DataType? TargetCameraLookOffsetDefault;
    public float TargetCameraFollowSpeed;
    public float TargetCameraFollowSpeedDefault;
    public float TargetCameraLookSpeed;
    public float TargetCameraLookSpeedDefault;

    public string? RemoteLevelOrder;

    /// <summary>
    /// Leaves the camera numbers at 0 and the vectors null. ResetToDefaults on such an object turns
    /// the null vectors into zero vectors.
    /// </summary>
    public SettingsData() => CheckNewFields();

    public SettingsData(
        float freeCameraCameraMoveFactor,
        float freeCameraMoveFactor,
        Vector3 freeCameraPositionOffset,
        Vector3 freeCameraAngles,
        float freeCameraSpeed,
        Vector3 targetCameraPosOffset,
        Vector3 targetCameraLookOffset,
        float targetCameraFollowSpeed,
        float targetCameraLookSpeed)
    {
        // The limits are fixed here and have no default beside them, so ResetToDefaults brings
        // them back to 10 and 50 whatever they were changed to.
        CameraMoveMin = 10;
        CameraMoveMax = 50;

        FreeCameraCameraMoveFactor = FreeCameraCameraMoveFactorDefault = freeCameraCameraMoveFactor;
        FreeCameraMoveFactor = FreeCameraMoveFactorDefault = freeCameraMoveFactor;
        FreeCameraSpeed = FreeCameraSpeedDefault = freeCameraSpeed;
        // From is called once for each half because Vector3DataType is a mutable class. With one
        // shared object, moving the camera offset's X would change the default too, and a reset
        // would restore nothing. The floats above are copied by assignment and need no such care.
        FreeCameraPositionOffset = Vector3DataType.From(freeCameraPositionOffset);
        FreeCameraPositionOffsetDefault = Vector3DataType.From(freeCameraPositionOffset);
        FreeCameraAngles = Vector3DataType.From(freeCameraAngles);
        FreeCameraAnglesDefault = Vector3DataType.From(freeCameraAngles);

        TargetCameraPosOffset = Vector3DataType.From(targetCameraPosOffset);
        TargetCameraPosOffsetDefault = Vector3DataType.From(targetCameraPosOffset);
        TargetCameraLookOffset = Vector3DataType.From(targetCameraLookOffset);
        TargetCameraLookOffsetDefault = Vector3DataType.From(targetCameraLookOffset);
        TargetCameraFollowSpeed = TargetCameraFollowSpeedDefault = targetCameraFollowSpeed;
        TargetCameraLookSpeed = TargetCameraLookSpeedDefault = targetCameraLookSpeed;

        // Comes last so that CheckNewFields finds the camera values filled in.
        CheckNewFields();
    }
    /// <summary>New settings with the camera as it was when the player began.</summary>
    public SettingsData ResetToDefaults() => new(
        FreeCameraCameraMoveFactorDefault,
        FreeCameraMoveFactorDefault,
        FreeCameraPositionOffsetDefault?.ToVector3() ?? default,
        FreeCameraAnglesDefault?.ToVector3() ?? default,
        FreeCameraSpeedDefault,
        TargetCameraPosOffsetDefault?.ToVector3() ?? default,
        TargetCameraLookOffsetDefault?.ToVector3() ?? default,
        TargetCameraFollowSpeedDefault,
        TargetCameraLookSpeedDefault);
}
