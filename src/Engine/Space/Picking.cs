namespace Engine;

/// <summary>Finds world objects under the pointer. Check first that no interface element covers them.</summary>
public static class Picking
{
    /// <summary>The nearest shown object with a <see cref="Collider"/> in a layer, at a point of the screen.</summary>
    public static SceneObject? At(Vector2 screenPoint, string layer) => Nearest(screenPoint, layer);

    internal static SceneObject? ClickableAt(Vector2 screenPoint) => Nearest(screenPoint, layer: null);

    /// <param name="layer">Null searches the clickable colliders of all layers.</param>
    static SceneObject? Nearest(Vector2 screenPoint, string? layer)
    {
        if (Camera.Shown is not { } camera)
            return null;

        var ray = camera.ToRay(screenPoint);
        SceneObject? nearest = null;
        var nearestDistance = float.PositiveInfinity;
        var all = Runtime.Current.World.Instances.AllOf(typeof(Collider));
        for (var i = 0; i < all.Count; i++)
        {
            var collider = (Collider)all[i];
            if (!collider.Enabled || !collider.Object.IsActive || (layer is null ? collider.IsClickable?.Invoke() != true : collider.Object.Layer != layer))
                continue;

            if (collider.Intersect(ray) is { } distance && distance < nearestDistance)
                (nearest, nearestDistance) = (collider.Object, distance);
        }

        return nearest;
    }
}
