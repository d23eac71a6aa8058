/*
 * Turns fingers into movement of the rig and into zoom of the CameraFollow among its children. One
 * finger goes through MoveWithTouch, which needs a Began call first to set the starting point and
 * the speed. Two fingers go through InputInterpretor, which makes a change of zoom level out of
 * the change in their distance. Dragging doesn't keep to the bounds by itself; that happens when
 * CheckMoveBoundry is called. Without a CameraFollow the zoom methods do nothing, while dragging
 * uses the rig's own rotation.
 */
using Quenmarsh.GameStatesFactory;
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The free camera's rig: a finger drags it over the board, two fingers pull it back. Its other framing looks from further away.</summary>
public sealed class CameraParentController : GameStateDependency
{
    const float PinchFactor = 4;
    const float SwitchDuration = 0.5f;
    /// <summary>
    /// Compared with a squared length, so it stands for a distance of 0.00001.
    /// </summary>
    const float SmallestMove = 1e-10f;

    static readonly Framing alternateFraming = new(new(0, 17, -35.5f), new(-5, 0, 0), new(1, 3, 1), CameraMoveFactor: 100, MoveFactor: 0.1f);

    Framing initialFraming;
    CameraFollow? follow;
    Vector2 touched;
    float fingersApart;
    SKRect bounds = new(-100, -100, 100, 100);

    public float CameraMoveFactor { get; set; } = 10;

    public float MoveFactor { get; private set; } = 0.5f;

    /// <summary>The board stands still while the settings are open.</summary>
    public bool IsSettingsPanelEnable { get; private set; }

    public bool IsAlternateState { get; private set; }

    Transform Place => Object.Transform;

    /// <summary>
    /// The share of the greatest zoom-out in use: an offset of 5 out of 20 gives 0.25. No camera or
    /// a maximum of 0 gives 0, which also avoids dividing by zero. The share isn't clamped here.
    /// </summary>
    float ZoomLevel => follow is { ZoomMaxValue: > 0 } camera ? camera.ZoomOutOffsetCurrent / camera.ZoomMaxValue : 0;

    /// <summary>Changes between the two framings.</summary>
    public void ToggleCameraState()
    {
        IsAlternateState = !IsAlternateState;
        var framing = IsAlternateState ? alternateFraming : initialFraming;
        (CameraMoveFactor, MoveFactor) = (framing.CameraMoveFactor, framing.MoveFactor);
        this.MoveTo(framing.Position, SwitchDuration).With(Ease.InOutSine);
        this.TurnTo(framing.Angles, SwitchDuration).With(Ease.InOutSine);
        this.ScaleTo(framing.Scale, SwitchDuration).With(Ease.InOutSine);
    }

    public void SetCameraMoveFactor()
    {
        var settings = GlobalVariables.GameData.Settings;
        // In the normal framing a drag's speed follows the zoom: with limits of 0.5 and 1.5 and a
        // level of 0.25 it is 0.5 + 1 × 0.25 = 0.75.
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
            touched = place;
            SetCameraMoveFactor();
            return;
        }

        var way = place - touched;
        // The starting point stays as it is, so tiny moves add up until they count.
        if (way.LengthSquared() < SmallestMove)
            return;

        // Makes the drag independent of the resolution: half the screen's width at a factor of 0.5
        // gives 0.25. Both axes use the width, so that they keep the same speed.
        way *= MoveFactor / Screen.Width;
        var turn = follow?.Object.Transform.Rotation ?? Place.Rotation;
        // Without its height the direction can't lift or lower the rig. It isn't made unit length
        // again, so a camera that looks 60 degrees down moves half as far ahead.
        var ahead = Vector3.Transform(-Vector3.UnitZ, turn) with { Y = 0 };
        Place.Position -= Vector3.Transform(Vector3.UnitX, turn) * way.X + ahead * way.Y;
        touched = place;
    }

    /// <summary>Two fingers: spreading them brings the board nearer.</summary>
    public void InputInterpretor(Vector2 first, Vector2 second, TouchPhase phase)
    {
        var apart = Vector2.Distance(first, second);
        if (phase == TouchPhase.Began)
        {
            fingersApart = apart;
            if (follow is not null)
                follow.IsFirstPinch = true;
        }
        else if (phase is TouchPhase.Moved or TouchPhase.Stationary)
        {
            // Fingers that draw together zoom out: from 300 to 200 on a screen 1000 high adds 100
            // × 4 / 1000 = 0.4. A stored distance of 0 means there is no starting point yet, so
            // this step only stores one.
            ZoomOutPartial(fingersApart == 0 ? 0 : (fingersApart - apart) * PinchFactor / Screen.Height);
            fingersApart = apart;
        }
    }

    public void ResetThePreviousTouchesDistance() => fingersApart = 0;

    public void ZoomOutPartial(float value)
    {
        if (follow is null)
            return;

        var level = ZoomLevel;
        // Only the start of a pinch is clamped: a level of 1.2 begins at 1, so the first step
        // takes effect without making up the excess.
        if (follow.IsFirstPinch)
        {
            follow.IsFirstPinch = false;
            level = Math.Clamp(level, 0, 1);
        }

        follow.ZoomPinch(level + value);
    }

    /// <summary>Changes between near and far; from the far view it comes down where the pointer is.</summary>
    public void ZoomFull(Vector2 pointer)
    {
        if (follow is null)
            return;

        if (!follow.IsAtTheZoomOutMapView)
        {
            // Up to half way out goes fully out, anything beyond comes fully in: 0.5 gives 1, 0.6
            // gives 0.
            follow.Zoom(ZoomLevel <= 0.5f ? 1 : 0);
            return;
        }

        follow.Zoom(0);
        // Height is kept. If the pointer yields no place, the rig stays put and only the zoom
        // changes.
        if (Camera.Main?.ToWorld(pointer) is { } hit)
            Place.Position = new(hit.X + follow.PositionOffset.X, Place.Position.Y, hit.Z + follow.PositionOffset.Z);

        follow.IsAtTheZoomOutMapView = false;
    }

    public void ZoomInFull() => follow?.Zoom(0);

    public void ZoomOutFull() => follow?.Zoom(1);

    public void ZoomOutToMapView() => follow?.ZoomOutToMapView();

    /// <summary>
    /// The y limits apply to the world's Z. Each minimum must not exceed its maximum, or Math.Clamp
    /// throws in CheckMoveBoundry.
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
        // ToggleCameraState returns to these values, so a CameraMoveFactor set later is lost after
        // switching there and back.
        initialFraming = new(Place.Position, Place.Angles, Place.Scale, CameraMoveFactor, MoveFactor);
    }

    protected override void OnStateChangeCallback(GameStates state) => IsSettingsPanelEnable = state == GameStates.SETTINGS;

    readonly record struct Framing(Vector3 Position, Vector3 Angles, Vector3 Scale, float CameraMoveFactor, float MoveFactor);
}
