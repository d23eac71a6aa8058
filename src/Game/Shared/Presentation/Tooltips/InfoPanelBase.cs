using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// A tooltip panel that places itself beside a target, stays on the screen and keeps its arrow pointing at the target. A tap
/// elsewhere hides it. Add it with <c>parent.AddHidden&lt;InfoPanelText&gt;()</c>; setting it up shows it.
/// </summary>
public abstract class InfoPanelBase : Component
{
    public const float DefaultAutoHideDelaySeconds = 3.5f;

    protected const float MinPanelSize = 280;
    protected const float DefaultDistance = 50;

    const float ScreenMargin = 10;

    /// <summary>Keeps the arrow's base clear of the rounded corners.</summary>
    const float CornerDistance = 56;

    /// <summary>Negative, as the arrow's centre lies outside the panel.</summary>
    const float ArrowEdgeOffset = -13;

    Picture background = null!;
    ArrowPosition arrowPosition;
    IPlaced? target;
    Vector2 distanceOffset;
    Tween? autoHide;

    public Picture Arrow { get; private set; } = null!;

    public static Vector2 GetArrowDirection(ArrowPosition position) => position switch
    {
        ArrowPosition.Right => Vector2.UnitX,
        ArrowPosition.Bottom => -Vector2.UnitY,
        ArrowPosition.Left => -Vector2.UnitX,
        _ => Vector2.UnitY,
    };

    /// <summary>Ignores a width that isn't positive.</summary>
    public virtual void SetWidth(float width)
    {
        if (width > 0)
            Object.Transform.Width = width;

        UpdateLayout();
    }

    public void SetArrowPosition(ArrowPosition position)
    {
        arrowPosition = position;
        UpdateLayout();
    }

    public void SetArrowSprite(Art? sprite) => Arrow.Art = sprite ?? Arrow.Art;

    public void SetPanelBackgroundSprite(Art? sprite) => background.Art = sprite ?? background.Art;

    public void Hide() => Object.SetActive(false);

    public void CancelScheduledHide() => autoHide?.Kill();

    /// <summary>The delay ignores the time scale.</summary>
    public void HideAfterDelay(float delaySeconds = DefaultAutoHideDelaySeconds)
    {
        CancelScheduledHide();
        if (delaySeconds <= 0)
            Hide();
        else if (Object.IsActive)
            autoHide = Tweens.Later(this, delaySeconds, Hide).Unscaled().UntilHidden();
    }

    protected static Vector2 OffsetFor(ArrowPosition position, float distance) => Vector2.Abs(GetArrowDirection(position)) * distance;

    /// <param name="newTarget">Null keeps the previous target and offset.</param>
    protected void Show(ArrowPosition position, IPlaced? newTarget, Vector2 offset)
    {
        if (newTarget is not null)
            (target, distanceOffset) = (newTarget, offset);

        arrowPosition = position;
        Object.SetActive(true);
    }

    protected virtual void UpdateLayout()
    {
        var transform = Object.Transform;
        transform.Size = Vector2.Max(transform.Size, new Vector2(MinPanelSize));
        var half = transform.Size / 2;
        var direction = GetArrowDirection(arrowPosition);
        var normal = Vector2.Abs(direction);
        var along = Vector2.One - normal;
        var arrow = direction * (half - new Vector2(ArrowEdgeOffset));
        if (target is { Object.IsDestroyed: false })
        {
            var point = target.MiddleOnScreen();
            var scale = new Vector2(transform.WorldScale.X, transform.WorldScale.Y);
            var centre = point + scale * (along * distanceOffset - direction * (half + distanceOffset));
            var reach = half * scale + new Vector2(ScreenMargin);
            transform.Position = new Vector3(Vector2.Max(reach, Vector2.Min(centre, Screen.Size - reach)), 0);
            var limit = half - new Vector2(CornerDistance);
            arrow += along * Vector2.Clamp(this.FromScreen(point), -limit, limit);
        }

        Arrow.Object.Transform.AnchoredPosition = arrow;
        Arrow.Object.Transform.Angles = new Vector3(0, 0, 180 - 90 * (int)arrowPosition);
    }

    protected override void BuildLook()
    {
        Object.Transform.SetAnchor(0.5f, 0.5f);
        Object.Transform.Size = new Vector2(MinPanelSize);
        Object.Add<Canvas>(static canvas => (canvas.OverridesOrder, canvas.Order) = (true, CanvasLayers.Tooltips));
        background = Object.Add<Picture>(static picture => picture.Art = new InfoPanelArt(InfoPanelArt.DefaultColor));
        Arrow = Kit.Picture(this, new InfoArrowArt(InfoPanelArt.DefaultColor));
    }

    /// <summary>A tap on the target leaves the tooltip open, so that the caller can toggle it.</summary>
    protected override void EachFrame()
    {
        if (Pointer.WasPressed && !IsUnderPointer(this) && !IsUnderPointer(target))
            Hide();
    }

    static bool IsUnderPointer(IPlaced? part) => part?.ScreenArea().Contains(new SKPoint(Pointer.Place.X, Pointer.Place.Y)) == true;
}

/// <summary>The side of the panel that carries the arrow, which is the side facing the target.</summary>
public enum ArrowPosition { Top, Right, Bottom, Left }
