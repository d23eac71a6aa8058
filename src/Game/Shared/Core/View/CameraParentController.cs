/*
 * Turns touches into movement and zoom of the free camera. Panning and the switch of framing
 * change this object's own transform, while zooming is passed on to the CameraFollow among its
 * children, which is looked up at start; without it the zoom methods do nothing. A gesture has to
 * open with the Began phase, because that stores the touch position or finger distance against
 * which the following steps are measured. The zoom level also feeds back into panning, as it sets
 * the speed of the next drag.
 */
using Quenmarsh.GameStatesFactory;
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The free camera's rig: one finger pans, two fingers zoom. An alternate framing views the board from further away.</summary>
public sealed class CameraParentController : GameStateDependency
{
    /// <summary>
    /// With 4, a pinch over a quarter of the screen height spans the whole zoom range: closing the
    /// fingers by 500 on a height of 2000 adds 500 * 4 / 2000 = 1 to the level.
    /// </summary>
    const float PinchFactor = 4;
    const float SwitchDuration = 0.5f;
    const float MinMoveSquared = 1e-10f;

    static readonly Framing alternateFraming = new(new(0, 17, -35.5f), new(-5, 0, 0), new(1, 3, 1), CameraMoveFactor: 100, MoveFactor: 0.1f);

    Framing initialFraming;
    CameraFollow? follow;
    Vector2 lastTouch;
    float lastPinchDistance;
    SKRect bounds = new(-100, -100, 100, 100);

    public float CameraMoveFactor { get; set; } = 10;

    public float MoveFactor { get; private set; } = 0.5f;

    /// <summary>Panning is disabled while the settings are open.</summary>
    public bool IsSettingsPanelEnable { get; private set; }

    public bool IsAlternateState { get; private set; }

    Transform Place => Object.Transform;

    /// <summary>
    /// The current pull-back as a fraction of the maximum. It is 0 without a camera or with a
    /// maximum of 0, which avoids a division by zero.
    /// </summary>
    float ZoomLevel => follow is { ZoomMaxValue: > 0 } camera ? camera.ZoomOutOffsetCurrent / camera.ZoomMaxValue : 0;

    /// <summary>Changes between the two framings.</summary>
    public void ToggleCameraState()
    {
        IsAlternateState = !IsAlternateState;
        // Switching back returns to the place recorded at start, not to where the player had
        // panned before.
        var framing = IsAlternateState ? alternateFraming : initialFraming;
        (CameraMoveFactor, MoveFactor) = (framing.CameraMoveFactor, framing.MoveFactor);
        this.MoveTo(framing.Position, SwitchDuration).With(Ease.InOutSine);
        this.TurnTo(framing.Angles, SwitchDuration).With(Ease.InOutSine);
        this.ScaleTo(framing.Scale, SwitchDuration).With(Ease.InOutSine);
    }

    public void SetCameraMoveFactor()
    {
        var settings = GlobalVariables.GameData.Settings;
        // Blends linearly between the two settings: a minimum of 2, a maximum of 10 and a zoom
        // level of 0.5 give 6. The alternate framing has a fixed speed.
        MoveFactor = IsAlternateState
            ? alternateFraming.MoveFactor
            : settings.CameraMoveMin + (settings.CameraMoveMax - settings.CameraMoveMin) * Math.Clamp(ZoomLevel, 0, 1);
    }

    public void MoveWithTouch(TouchPhase phase) => MoveWithTouch(phase, Pointer.Place);

    public void MoveWithTouch(TouchPhase phase, Vector2 place)
    {
        if (IsSettingsPanelEnable || phase is TouchPhase.Ended or TouchPhase.Canceled)
            return;

        if (phase == TouchPhase.Began)
        {
            lastTouch = place;
            // The speed is read once per drag, so it stays constant until the next Began.
            SetCameraMoveFactor();
            return;
        }

        var delta = place - lastTouch;
        // Returning before lastTouch is updated lets tiny movements add up until they count.
        if (delta.LengthSquared() < MinMoveSquared)
            return;

        // Dividing by the width makes the pan independent of resolution: a horizontal drag across
        // the full screen moves the rig by MoveFactor units.
        delta *= MoveFactor / Screen.Width;
        var rotation = follow?.Object.Transform.Rotation ?? Place.Rotation;
        // Dropping Y keeps a vertical drag from changing the rig's height. The vector isn't
        // normalised again, so the more steeply the camera looks down, the shorter the step.
        var forward = Vector3.Transform(-Vector3.UnitZ, rotation) with { Y = 0 };
        Place.Position -= Vector3.Transform(Vector3.UnitX, rotation) * delta.X + forward * delta.Y;
        lastTouch = place;
    }

    /// <summary>Handles a pinch; spreading the fingers zooms in.</summary>
    public void InputInterpretor(Vector2 first, Vector2 second, TouchPhase phase)
    {
        var distance = Vector2.Distance(first, second);
        if (phase == TouchPhase.Began)
        {
            lastPinchDistance = distance;
            if (follow is not null)
                follow.IsFirstPinch = true;
        }
        else if (phase is TouchPhase.Moved or TouchPhase.Stationary)
        {
            // A last distance of 0 means that there is nothing to compare with, as after
            // ResetThePreviousTouchesDistance. That step leaves the zoom level unchanged instead
            // of making it jump.
            ZoomOutPartial(lastPinchDistance == 0 ? 0 : (lastPinchDistance - distance) * PinchFactor / Screen.Height);
            lastPinchDistance = distance;
        }
    }

    public void ResetThePreviousTouchesDistance() => lastPinchDistance = 0;

    public void ZoomOutPartial(float value)
    {
        if (follow is null)
            return;

        var level = ZoomLevel;
        if (follow.IsFirstPinch)
        {
            follow.IsFirstPinch = false;
            // The level can exceed 1 if the maximum was lowered after zooming out: an offset of 10
            // with a new maximum of 5 gives 2. Clamping lets the pinch respond at once.
            level = Math.Clamp(level, 0, 1);
        }

        follow.ZoomPinch(level + value);
    }

    /// <summary>Toggles the zoom; from the map view it zooms in on the pointer.</summary>
    public void ZoomFull(Vector2 pointer)
    {
        if (follow is null)
            return;

        if (!follow.IsAtTheZoomOutMapView)
        {
            follow.Zoom(ZoomLevel <= 0.5f ? 1 : 0);
            return;
        }

        follow.Zoom(0);
        // Moves the rig to the point hit, shifted by the follow offset, and keeps its height. If
        // nothing is hit, it zooms in where it stands.
        if (Camera.Main?.ToWorld(pointer) is { } hit)
            Place.Position = new(hit.X + follow.PositionOffset.X, Place.Position.Y, hit.Z + follow.PositionOffset.Z);

        follow.IsAtTheZoomOutMapView = false;
    }

    public void ZoomInFull() => follow?.Zoom(0);

    public void ZoomOutFull() => follow?.Zoom(1);

    public void ZoomOutToMapView() => follow?.ZoomOutToMapView();

    /// <summary>
    /// The y limits apply to the world's Z axis. Each minimum must not exceed its maximum, or
    /// Math.Clamp throws in CheckMoveBoundry.
    /// </summary>
    public void SetMoveBoundry(float xMin, float xMax, float yMin, float yMax) => bounds = new(xMin, yMin, xMax, yMax);

    public void CheckMoveBoundry()
    {
        var place = Place.Position;
        Place.Position = new(Math.Clamp(place.X, bounds.Left, bounds.Right), place.Y, Math.Clamp(place.Z, bounds.Top, bounds.Bottom));
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        follow = Object.GetInChildren<CameraFollow>();
        initialFraming = new(Place.Position, Place.Angles, Place.Scale, CameraMoveFactor, MoveFactor);
    }

    protected override void OnStateChangeCallback(GameStates state) => IsSettingsPanelEnable = state == GameStates.SETTINGS;

    readonly record struct Framing(Vector3 Position, Vector3 Angles, Vector3 Scale, float CameraMoveFactor, float MoveFactor);
}
