/*
 * Searches the canvases from the last in order to the first and returns the first object that
 * takes the touch. For each canvas, At converts the point to the space around it, and Find then
 * descends through the children, converting the point again at each level. Whether touches are
 * caught is passed down along the way, starting with CatchesAbove for the groups over the canvas.
 */
namespace Engine;

/// <summary>Finds the topmost object at a point that catches touches.</summary>
sealed class HitTest(World world)
{
    readonly CanvasOrder order = new();

    public SceneObject? At(Vector2 place)
    {
        var canvases = order.Of(world);
        for (var i = canvases.Count - 1; i >= 0; i--)
        {
            var top = canvases[i].Object;
            if (TryReach(canvases[i], place, out var point) && Find(top, point, CatchesAbove(top), isTop: true) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>
    /// Stops at the parent's space, because Find applies the canvas's own transform.
    /// </summary>
    static bool TryReach(Canvas canvas, Vector2 place, out Vector2 point) => canvas.IsInWorld
        ? Camera.Shown!.View.PlaneAround(canvas).TryEnter(place, out point)
        : TryEnter(canvas.Object.Parent, place, out point);

    /// <summary>
    /// Find starts at the canvas and doesn't see the groups above it. One that doesn't catch
    /// touches ends the climb and gives false.
    /// </summary>
    static bool CatchesAbove(SceneObject at)
    {
        var group = Group.Above(at);
        while (group is { CatchesTouches: true })
            group = Group.Above(group.Object);

        return group is null;
    }

    static SceneObject? Find(SceneObject at, Vector2 pointAbove, bool catches, bool isTop = false)
    {
        if (!at.IsActive)
            return null;

        Mask? mask = null;
        var isTouchable = false;
        foreach (var component in at.components)
        {
            switch (component)
            {
                // Leaves out a nested canvas with its whole subtree; isTop keeps the starting
                // canvas from excluding itself.
                case Canvas canvas when !isTop && (canvas.OverridesOrder || !canvas.IsDrawn):
                    return null;
                case Group { Enabled: true } group:
                    // A false value doesn't end the search, since a group further down may ignore
                    // its parents and catch touches again.
                    catches = group.CatchesTouches && (catches || group.IgnoresParents);
                    break;
                case Mask { Enabled: true } found:
                    mask = found;
                    break;
                case Visual { Enabled: true, CatchesTouches: true }:
                    isTouchable = true;
                    break;
            }
        }

        if (!TryEnter(at.Transform, pointAbove, out var point))
            return null;

        var isInside = Covers(at.Transform, point);
        // Children may reach beyond their parent's rectangle, so a point outside rules them out
        // only under a mask.
        if (mask is null || isInside)
        {
            // Later children are tried first, and the object itself only after all of them.
            for (var i = at.children.Count - 1; i >= 0; i--)
            {
                if (Find(at.children[i], point, catches) is { } found)
                    return found;
            }
        }

        return isTouchable && catches && isInside ? at : null;
    }

    /// <summary>
    /// Expects a point in the object's own space; the edges count as inside.
    /// </summary>
    static bool Covers(Transform at, Vector2 point)
    {
        var corner = at.Corner;
        var size = at.Size;
        return point.X >= corner.X && point.Y >= corner.Y && point.X <= corner.X + size.X && point.Y <= corner.Y + size.Y;
    }

    /// <summary>Converts a world point to the object's local space.</summary>
    static bool TryEnter(SceneObject? at, Vector2 place, out Vector2 point)
    {
        point = place;
        // Recurses up to the root first, then converts downwards one parent at a time.
        return at is null || (TryEnter(at.Parent, place, out var above) && TryEnter(at.Transform, above, out point));
    }

    /// <summary>Converts a point from the parent's space to the object's, ignoring depth.</summary>
    static bool TryEnter(Transform at, Vector2 pointAbove, out Vector2 point)
    {
        var place = at.LocalPosition;
        // The object's scaled axes as seen from its parent: at scale 2, turned by 90 degrees
        // around Z, right becomes (0, 2) and up (-2, 0).
        var right = Vector3.Transform(new Vector3(at.Scale.X, 0, 0), at.LocalRotation);
        var up = Vector3.Transform(new Vector3(0, at.Scale.Y, 0), at.LocalRotation);
        return new ScreenPlane(new(place.X, place.Y), new(right.X, right.Y), new(up.X, up.Y)).TryEnter(pointAbove, out point);
    }
}
