namespace Engine;

/// <summary>Between any two places that show on the screen: <c>flag.OnScreen()</c> says where, <c>panel.FromScreen(place)</c> what that is inside the panel.</summary>
public static class ScreenPlaces
{
    /// <summary>Where an object shows on the screen, whether it stands in the interface or in the world.</summary>
    /// <param name="point">Another point than the pivot, in the object's own measures.</param>
    public static Vector2 OnScreen(this IPlaced placed, Vector2 point = default)
    {
        var place = placed.Object.Transform.ToWorld(new Vector3(point, 0));
        return IsFlat(placed.Object) ? new Vector2(place.X, place.Y) : Camera.Main!.ToScreen(place);
    }

    /// <summary>Where the middle of the object's rectangle shows on the screen.</summary>
    public static Vector2 MiddleOnScreen(this IPlaced placed) =>
        placed.OnScreen(placed.Object.Transform.Corner + placed.Object.Transform.Size / 2);

    /// <summary>A point of the screen in the object's own measures: from its pivot on, y up.</summary>
    public static Vector2 FromScreen(this IPlaced placed, Vector2 screenPoint)
    {
        PlaneOf(placed).TryEnter(screenPoint, out var point);
        return point;
    }

    /// <summary>The upright rectangle of the screen that the object's own one takes, y up: Top is its lower edge.</summary>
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

    /// <summary>Does the object's place count in units of the screen? Elsewhere a camera looks at it.</summary>
    internal static bool IsFlat(SceneObject placed) => placed.GetInParents<Canvas>() is { IsInWorld: false } || Camera.Main is null;

    static ScreenPlane PlaneOf(IPlaced placed)
    {
        // Seen without perspective, so that two steps tell everything; long ones, to tell it exactly.
        const float Step = 100;
        var origin = placed.OnScreen();
        return new ScreenPlane(origin, (placed.OnScreen(new(Step, 0)) - origin) / Step, (placed.OnScreen(new(0, Step)) - origin) / Step);
    }
}
