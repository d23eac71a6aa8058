namespace Engine;

/// <summary>Converts between object and screen coordinates: <c>flag.OnScreen()</c> and <c>panel.FromScreen(point)</c>.</summary>
public static class ScreenPlaces
{
    /// <summary>The screen position of an interface or world object.</summary>
    /// <param name="point">A point relative to the pivot, in local units.</param>
    public static Vector2 OnScreen(this IPlaced placed, Vector2 point = default)
    {
        var place = placed.Object.Transform.ToWorld(new Vector3(point, 0));
        return IsFlat(placed.Object) ? new Vector2(place.X, place.Y) : Camera.Main!.ToScreen(place);
    }

    /// <summary>Where the middle of the object's rectangle shows on the screen.</summary>
    public static Vector2 MiddleOnScreen(this IPlaced placed) =>
        placed.OnScreen(placed.Object.Transform.Corner + placed.Object.Transform.Size / 2);

    /// <summary>A screen point in local units, relative to the pivot, y up.</summary>
    public static Vector2 FromScreen(this IPlaced placed, Vector2 screenPoint)
    {
        PlaneOf(placed).TryEnter(screenPoint, out var point);
        return point;
    }

    /// <summary>The object's axis-aligned screen bounds, y up: Top is the lower edge.</summary>
    public static SKRect ScreenArea(this IPlaced placed)
    {
        var at = placed.Object.Transform;
        var plane = PlaneOf(placed);
        var (right, up) = (plane.Right * at.Width, plane.Up * at.Height);
        var corner = plane.Origin + plane.Right * at.Corner.X + plane.Up * at.Corner.Y;
        var low = corner + Vector2.Min(right, Vector2.Zero) + Vector2.Min(up, Vector2.Zero);
        var high = corner + Vector2.Max(right, Vector2.Zero) + Vector2.Max(up, Vector2.Zero);
        return new SKRect(low.X, low.Y, high.X, high.Y);
    }

    /// <summary>True if the object is positioned in screen units instead of being seen through the camera.</summary>
    internal static bool IsFlat(SceneObject placed) => placed.GetInParents<Canvas>() is { IsInWorld: false } || Camera.Main is null;

    static ScreenPlane PlaneOf(IPlaced placed)
    {
        // The projection is linear, so two axis samples define it; long steps keep the precision.
        const float Step = 100;
        var origin = placed.OnScreen();
        return new ScreenPlane(origin, (placed.OnScreen(new(Step, 0)) - origin) / Step, (placed.OnScreen(new(0, Step)) - origin) / Step);
    }
}
