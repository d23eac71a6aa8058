namespace Quenmarsh.Vellacor.Endless;

/// <summary>The free camera: smoothly follows its target and can zoom out from it.</summary>
public sealed class CameraFollow : Component
{
    const int StepsToSettle = 50;

    float zoomMinValue;
    float zoomOutOffsetCurrent;

    public IPlaced? Target { get; set; }

    public Vector3 PositionOffset { get; set; }

    /// <summary>In degrees.</summary>
    public Vector3 Angles { get; set; }

    /// <summary>The fraction of the remaining distance covered in each step.</summary>
    public float Speed { get; set; } = 0.2f;

    public float ZoomMaxValue { get; private set; } = 10;

    /// <summary>0 is fully zoomed in, 1 fully zoomed out.</summary>
    public float ZoomOutCurrentValue { get; private set; }

    /// <summary>How far the camera is pulled back.</summary>
    public float ZoomOutOffsetCurrent
    {
        get => zoomOutOffsetCurrent;
        private set
        {
            zoomOutOffsetCurrent = value;

            // The camera is orthographic, so distance is simulated by scaling.
            if (Object.Get<Camera>() is { } camera)
                camera.Zoom = ZoomMaxValue / (ZoomMaxValue + value);
        }
    }

    public bool IsAtTheZoomOutMapView { get; set; }

    /// <summary>True until a pinch has read the current zoom as its starting value.</summary>
    public bool IsFirstPinch { get; set; } = true;

    public void SetOffsetAndAngle()
    {
        if (Target is not null)
            Object.Transform.Position = Vector3.Lerp(Object.Transform.Position, Target.Object.Transform.Position + PositionOffset, Math.Clamp(Speed, 0, 1));

        Object.Transform.Angles = Angles;
    }

    public void SetOffsetAndAngleFromEditor()
    {
        for (var i = 0; i < StepsToSettle; i++)
            SetOffsetAndAngle();
    }

    public void Zoom(float value)
    {
        ZoomOutCurrentValue = Math.Clamp(value, 0, 1);
        ZoomOutOffsetCurrent = zoomMinValue + ZoomOutCurrentValue * (ZoomMaxValue - zoomMinValue);
    }

    public void ZoomPinch(float value)
    {
        IsAtTheZoomOutMapView = value >= 1;
        ZoomOutCurrentValue = Math.Clamp(value, 0, 1);
        ZoomOutOffsetCurrent = Math.Max(zoomMinValue, ZoomOutCurrentValue * ZoomMaxValue);
    }

    public void ZoomOutToMapView()
    {
        IsAtTheZoomOutMapView = true;
        Zoom(1);
    }

    public void SetCameraZoomMinValue(float value)
    {
        zoomMinValue = value;
        Zoom(1);
    }

    public void SetCameraZoomMaxValue(float value) => ZoomMaxValue = value;

    protected override void EachStep() => SetOffsetAndAngle();
}
