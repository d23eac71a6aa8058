/*
 * Gathers enabled world visuals and the canvases that stand in the world into one shared drawList,
 * sorts it by Rank and draws each entry through the camera's view. DrawAll calls DrawWorld at the
 * camera's place among the canvases. The list is filled and emptied within one call, and each
 * entry carries its alpha, worked out beforehand from the groups above it.
 */
namespace Engine;

/// <summary>Draws the world's pictures and canvases from far to near.</summary>
sealed partial class ScenePainter
{
    readonly List<(Rank Rank, Component Drawn, float Alpha)> drawList = [];

    void DrawWorld(World world, Camera camera)
    {
        var view = camera.View;
        CollectPictures(world, view);
        CollectWorldCanvases(view);
        // List.Sort isn't stable, so the running number given to Rank last can separate entries of
        // equal order and nearness.
        drawList.Sort(static (one, other) => one.Rank.CompareTo(other.Rank));
        foreach (var (_, drawn, alpha) in drawList)
        {
            pen.Canvas.Save();
            if (drawn is Canvas canvas)
                DrawInWorld(canvas, alpha, view);
            else
                DrawInWorld((WorldVisual)drawn, alpha, view);

            pen.Canvas.Restore();
        }

        drawList.Clear();
    }

    void CollectPictures(World world, in View view)
    {
        var all = world.Instances.AllOf(typeof(WorldVisual));
        for (var i = 0; i < all.Count; i++)
        {
            var visual = (WorldVisual)all[i];
            if (!visual.Enabled || !visual.Object.IsActive)
                continue;

            var alpha = AlphaInWorld(visual.Object);
            if (alpha > 0)
                drawList.Add((new Rank(visual.Order, view.Nearness(visual.Object.Transform.Position), drawList.Count), visual, alpha));
        }
    }

    void CollectWorldCanvases(in View view)
    {
        foreach (var canvas in order.Latest)
        {
            if (canvas.IsInWorld)
                drawList.Add((new Rank(canvas.Order, view.Nearness(canvas.Object.Transform.Position), drawList.Count), canvas, InheritedAlpha(canvas.Object)));
        }
    }

    /// <summary>0 for objects on a canvas, which draws them itself.</summary>
    static float AlphaInWorld(SceneObject drawn)
    {
        var alpha = 1f;
        var ignoresParents = false;
        for (var at = drawn; at is not null; at = at.Parent)
        {
            for (var i = 0; i < at.components.Count; i++)
            {
                if (at.components[i] is Canvas)
                    return 0;

                // Once a group ignores its parents, further groups are skipped, but the walk goes
                // on to find a canvas. Groups of 0.5 and 0.5 give 0.25, or 0.5 if the inner one
                // ignores parents.
                if (at.components[i] is not Group { Enabled: true } group || ignoresParents)
                    continue;

                alpha *= group.Alpha;
                ignoresParents = group.IgnoresParents;
            }
        }

        return alpha;
    }

    void DrawInWorld(WorldVisual visual, float alpha, in View view)
    {
        var at = visual.Object.Transform;
        var size = at.Size;
        pen.Canvas.Concat(view.PictureOf(at).Matrix);
        // The pivot counts from the bottom, the canvas from the top: pivot (0.5, 0) and size 100
        // by 40 shift by (-50, -40), which puts the bottom centre on the origin.
        pen.Canvas.Translate(-at.Pivot.X * size.X, -(1 - at.Pivot.Y) * size.Y);
        pen.Size = new SKSize(size.X, size.Y);
        Paint(visual, alpha);
    }

    void DrawInWorld(Canvas canvas, float alpha, in View view)
    {
        pen.Canvas.Concat(view.PlaneAround(canvas).Matrix);
        DrawObject(canvas.Object, alpha, isTop: true);
    }
}
