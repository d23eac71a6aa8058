namespace Engine;

/// <summary>
/// An orthographic camera that looks steeply down. Its position is the world point at the screen centre; without rotation and
/// at zoom 1 it gives the view that the art is drawn for. The world is one layer among the canvases.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>Screen units per world unit of height (y).</summary>
    public const float UnitUp = 30;

    /// <summary>Screen units, downwards, per world unit towards the viewer (z).</summary>
    public const float UnitNear = 130;

    /// <summary>Screen units per world unit across (x); it follows from the other two.</summary>
    public static readonly float UnitAcross = MathF.Sqrt(UnitUp * UnitUp + UnitNear * UnitNear);

    float zoom = 1;
    int order;

    /// <summary>The camera being shown, the newest if there are several.</summary>
    public static Camera? Main
    {
        get
        {
            var all = Runtime.Current.World.Instances.AllOf(typeof(Camera));
            for (var i = all.Count - 1; i >= 0; i--)
            {
                if (all[i].Object.IsActive && all[i].Enabled)
                    return (Camera)all[i];
            }

            return all.Count > 0 ? (Camera)all[^1] : null;
        }
    }

    /// <summary>The active camera, if any.</summary>
    internal static Camera? Shown => Main is { Enabled: true, Object.IsActive: true } camera ? camera : null;

    /// <summary>2 shows everything twice as large.</summary>
    public float Zoom
    {
        get => zoom;
        set
        {
            zoom = Math.Max(0.01f, value);
            Screen.Redraw();
        }
    }

    /// <summary>The sorting order of the world: canvases with this order or higher cover it.</summary>
    public int Order
    {
        get => order;
        set
        {
            order = value;
            Screen.Redraw();
        }
    }

    /// <summary>The ground point at a screen position (from the upper left corner, y down), with the camera at its start.</summary>
    public static Vector3 Ground(float x, float y) => Area(x - Screen.Width / 2, y - Screen.Height / 2);

    /// <summary>Converts a screen size to a size on the ground.</summary>
    public static Vector3 Area(float width, float height) => new(width / UnitAcross, 0, height / UnitNear);

    /// <summary>Where a point of the world shows, in units of the screen.</summary>
    public Vector2 ToScreen(Vector3 place) => View.ToScreen(place);

    /// <summary>The line of sight through a point of the screen.</summary>
    public Ray ToRay(Vector2 screenPoint) => View.ToRay(screenPoint);

    /// <summary>The point at a given height that shows at a point of the screen.</summary>
    public Vector3 ToWorld(Vector2 screenPoint, float height = 0) =>
        ToRay(screenPoint).Intersect(new Vector3(0, height, 0), Vector3.UnitY);

    internal View View => new(Object.Transform.Position, Object.Transform.Rotation, zoom);
}
