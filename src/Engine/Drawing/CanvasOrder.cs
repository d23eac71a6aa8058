/*
 * Collects the canvases that are active, enabled, shown and roots, and sorts those of the screen
 * by their order. Canvases in the world are ranked apart, with nearness to the camera in the rank,
 * and then go in as one block at the camera's order. Both lists are kept between calls.
 */
namespace Engine;

/// <summary>Sorts the independently drawn canvases from back to front. Hit testing uses the reverse order.</summary>
sealed class CanvasOrder
{
    readonly List<Canvas> canvases = [];
    readonly List<(Rank Rank, Canvas Canvas)> inWorld = [];

    /// <summary>The result of the last call.</summary>
    public List<Canvas> Latest => canvases;

    /// <summary>The list is reused by the next call.</summary>
    public List<Canvas> Of(World world)
    {
        canvases.Clear();
        var camera = Camera.Shown;
        var all = world.Instances.AllOf(typeof(Canvas));
        for (var i = 0; i < all.Count; i++)
        {
            var canvas = (Canvas)all[i];
            if (!canvas.Object.IsActive || !canvas.Enabled || !IsRoot(canvas) || !IsShown(canvas))
                continue;

            if (!canvas.IsInWorld)
                canvases.Add(canvas);
            else if (camera is not null)
                inWorld.Add((new Rank(canvas.Order, camera.View.Nearness(canvas.Object.Transform.Position), i), canvas));
        }

        // Must come before AddInWorld, which looks for its place in a sorted list.
        SortStable();
        // World canvases are collected only if there is a camera, so it can't be null here.
        if (inWorld.Count > 0)
            AddInWorld(camera!.Order);

        return canvases;
    }

    /// <summary>All world canvases share one position among the screen canvases.</summary>
    void AddInWorld(int order)
    {
        inWorld.Sort(static (one, other) => one.Rank.CompareTo(other.Rank));
        var place = 0;
        // Stops before equal orders: with screen orders 0, 5 and 10 and a camera order of 5, the
        // block starts at index 1, behind the 5.
        while (place < canvases.Count && canvases[place].Order < order)
            place++;

        foreach (var (_, canvas) in inWorld)
            canvases.Insert(place++, canvas);

        inWorld.Clear();
    }

    /// <summary>
    /// An insertion sort, since List.Sort may swap equal elements. The strict comparison keeps
    /// canvases of equal order as the world lists them.
    /// </summary>
    void SortStable()
    {
        for (var i = 1; i < canvases.Count; i++)
        {
            var moved = canvases[i];
            var place = i;
            for (; place > 0 && canvases[place - 1].Order > moved.Order; place--)
                canvases[place] = canvases[place - 1];

            canvases[place] = moved;
        }
    }

    static bool IsRoot(Canvas canvas) =>
        canvas.OverridesOrder || canvas.Object.Parent?.GetInParents<Canvas>() is null;

    static bool IsShown(Canvas canvas)
    {
        for (var at = canvas.Object; at is not null; at = at.Parent)
        {
            // A canvas that isn't drawn hides all below it, even those that override the order.
            // Objects without a canvas don't matter.
            if (at.Get<Canvas>() is { IsDrawn: false })
                return false;
        }

        return true;
    }
}
