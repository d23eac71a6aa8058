namespace Engine;

public static class ScreenPlaces
{
    /// <summary>Where an object shows on the screen, whether it stands in the interface or in the world.</summary>
    /// <param name="point">Another point than the pivot, in the object's own measures.</param>
    public static Vector2 OnScreen(this IPlaced placed, Vector2 point = default)
    {
        var place = placed.Object.Transform.ToWorld(new Vector3(point, 0));
        var isOnScreen = placed.Object.GetInParents<Canvas>() is { IsInWorld: false };
        return isOnScreen || Camera.Main is not { } camera ? new Vector2(place.X, place.Y) : camera.ToScreen(place);
    }
}
