/*
 * Walks the scene once per DrawAll and hands visuals to the pen, whose Pass decides whether the
 * walk draws, looks for art, prepares waiting pages or surveys covers. DrawAll fits the world in
 * among the canvases, DrawCanvas applies the parents' transforms, and DrawObject recurses, turning
 * components into alpha, clip, layer and scenery before Paint handles each visual. That state is
 * nested: a Save needs its Restore on the same canvas, and scenery and isCut return to their outer
 * values after a subtree. With a window given, the walk also fills surrounds, which DrawSurround
 * draws beside the screen afterwards.
 */
namespace Engine;

/// <summary>Draws the canvases of the loaded scenes, in their order, and the world as one layer among them.</summary>
sealed partial class ScenePainter : IDisposable
{
    /// <summary>What Skia may keep of decoded files and blurs. Art is painted once, so little of that is used again.</summary>
    const long DecodedBytes = 1 << 20;

    readonly Pen pen;
    readonly CanvasOrder order = new();
    readonly Covers covers = new();
    WaitingPages waiting = new();
    SceneObject? hovered;

    public ScenePainter()
    {
        // This limit is Skia's global one, so it holds for the whole process and not just for this
        // painter.
        SKGraphics.SetResourceCacheTotalByteLimit(DecodedBytes);
        supply = new PictureSupply(cache);
        pen = new Pen(cache, supply);
    }

    public void Dispose()
    {
        cache.Dispose();
        covers.Dispose();
        layerPaint.Dispose();
    }

    void DrawAll(World world, SKCanvas target, float scale, SKRect? window)
    {
        pen.Canvas = target;
        (pen.PixelScale, pen.ArtScale) = (scale, scale * world.Runtime.Screen.RenderScale);
        hovered = world.Runtime.Pointer.Hover.Target;
        surrounds.Clear();

        // The outer Save keeps the scale and the inner one the clip to the screen. Restoring the
        // inner one first lets DrawSurround paint outside the screen in the same scaled
        // coordinates.
        target.Save();
        target.Scale(scale);
        target.Save();
        target.ClipRect(SKRect.Create(Screen.Width, Screen.Height));
        (hasSurround, screenPixels) = (window is not null, target.DeviceClipBounds);
        if (pen.Pass == PenPass.Draw)
            covers.BeginDrawing(target.DeviceClipBounds);

        var camera = Camera.Shown;
        var canvases = order.Of(world);
        if (pen.Pass == PenPass.Draw && !isDryRun && supply.Window is { } surface && canvases is [var first, ..])
            WarmUpShader(surface, first.Object);

        foreach (var canvas in canvases)
        {
            // The world goes before the first canvas that stands in it or whose order is at least
            // the camera's. With camera order 5 and canvases 0, 5 and 10, it lands between 0 and
            // 5. Setting camera to null keeps it from being drawn twice.
            if (camera is not null && (canvas.IsInWorld || camera.Order <= canvas.Order))
            {
                DrawWorld(world, camera);
                camera = null;
            }

            if (!canvas.IsInWorld)
                DrawCanvas(canvas);
        }

        // Reached with a camera only if no canvas triggered the world, which then lies on top of
        // them all, or stands alone.
        if (camera is not null)
            DrawWorld(world, camera);

        target.Restore();
        if (pen.Pass == PenPass.Draw)
            covers.EndDrawing();

        if (window is { } whole)
            DrawSurround(whole);

        target.Restore();
    }

    void DrawCanvas(Canvas canvas)
    {
        var target = pen.Canvas;
        target.Save();

        // From the screen (y down from the upper left corner) to the parent of the canvas, by way of the world.
        target.Translate(0, Screen.Height);
        if (canvas.Object.Parent is { } parent)
            ConcatParents(parent);

        DrawObject(canvas.Object, InheritedAlpha(canvas.Object), isTop: true);
        target.Restore();
    }

    /// <summary>
    /// Recurses before it applies its own transform, because matrices must be concatenated from the
    /// outermost parent inwards.
    /// </summary>
    void ConcatParents(SceneObject at)
    {
        if (at.Parent is { } parent)
            ConcatParents(parent);

        Concat(at.Transform);
    }

    static float InheritedAlpha(SceneObject at)
    {
        var alpha = 1f;
        for (var group = Group.Above(at); group is not null; group = Group.Above(group.Object))
            alpha *= group.Alpha;

        return alpha;
    }

    /// <summary>
    /// The alpha passed in is that of the parents, without the object's own groups. isTop lets a
    /// canvas with an order of its own through when it is the starting point and not met as a
    /// child.
    /// </summary>
    void DrawObject(SceneObject drawn, float alpha, bool isTop = false, bool isLeaving = false)
    {
        if (!drawn.IsActive)
        {
            // An inactive object is still drawn while its closing tween runs. Below it, all count
            // as inactive, so there ActiveSelf tells which children were switched off themselves.
            if (!(isLeaving ? drawn.ActiveSelf : drawn.ClosingTween is { IsAlive: true }))
                return;

            isLeaving = true;
        }

        if (pen.Pass == PenPass.Survey && !covers.HasCandidateIn(drawn))
            return;

        Mask? mask = null;
        var (outerScenery, wasCut, wasUncut) = (scenery, isCut, isUncut);
        var parentAlpha = alpha;
        var isUnclipped = false;
        var fadesAsLayer = false;
        var hasVisual = false;
        var shift = Vector2.Zero;
        for (var i = 0; i < drawn.components.Count; i++)
        {
            switch (drawn.components[i])
            {
                // Such a canvas isn't part of its parent's picture, so the whole subtree is left
                // out here.
                case Canvas canvas when !isTop && (canvas.OverridesOrder || !canvas.IsDrawn):
                    return;
                case Group { Enabled: true, StaysHidden: true }:
                    return;
                case Group { Enabled: true } group:
                    // With 0.5 from the parents and a group of 0.8, the result is 0.4, or 0.8 if
                    // the group ignores its parents.
                    alpha = group.IgnoresParents ? group.Alpha : alpha * group.Alpha;
                    fadesAsLayer |= group.FadesWhole;
                    shift += group.Shift;
                    break;
                case Mask { Enabled: true } found:
                    mask = found;
                    break;
                case Visual { Enabled: true }:
                    hasVisual = true;
                    break;
                case WideScenery { Enabled: true } found:
                    scenery = found;
                    break;
                case UnclippedContent:
                    // Not set while the surround is drawn: DrawSurround comes back here for the
                    // same object, and would otherwise add to the list it is going through.
                    isUnclipped = !isDrawingSurround;
                    break;
            }
        }

        var isWaiting = waiting.Holds(drawn);
        // The other passes go on through transparent and waiting objects, so that their art can be
        // asked for before it shows.
        if (pen.Pass is PenPass.Draw or PenPass.Survey && (alpha <= 0 || isWaiting))
        {
            scenery = outerScenery;
            return;
        }

        if (isUnclipped)
        {
            // Takes the parents' alpha because DrawObject will apply the object's own groups
            // again; a group of 0.5 would otherwise count twice and give 0.25.
            AddSurround(new Surround(null, default, drawn, pen.Canvas.TotalMatrix, parentAlpha, isLeaving));
            isUncut = true;
        }

        // Inside a layer, further groups fade part by part.
        var isLayer = fadesAsLayer && alpha < 1 && layer is null && pen.Pass is PenPass.Draw or PenPass.Survey;
        // The layer takes over the alpha, so the parts are drawn with 1. BeginLayer may also swap
        // pen.Canvas, which is why target is read only after it.
        if (isLayer)
        {
            BeginLayer(drawn, alpha);
            alpha = 1;
        }

        var target = pen.Canvas;
        target.Save();
        // Only the top of a waiting page is placed this way; what lies below keeps its usual
        // transform relative to it.
        if (isWaiting && !waiting.Holds(drawn.Parent) && drawn.Transform.Size == Screen.Size)
            PlaceOnScreen(drawn.Transform);
        else
            Concat(drawn.Transform);

        if (shift != Vector2.Zero && !isWaiting)
            target.Translate(shift.X, -shift.Y);

        if (hasVisual)
            DrawVisuals(drawn, alpha);

        // The clip follows the object's own visuals, so a mask cuts only the children.
        if (mask is not null)
        {
            Clip(drawn.Transform, mask);
            isCut |= drawn.Transform.Size != Screen.Size;
        }

        // Drawing changes nothing in the tree, so plain indexing is safe and free.
        for (var i = 0; i < drawn.children.Count; i++)
            DrawObject(drawn.children[i], alpha, isLeaving: isLeaving);

        // EndScenery reads isCut and records the current layer, so it must run before isCut is
        // restored and before EndLayer.
        if (scenery != outerScenery)
            EndScenery(outerScenery, alpha);

        (isCut, isUncut) = (wasCut, wasUncut);
        target.Restore();
        if (isLayer)
            EndLayer();
    }

    /// <summary>A page that waits to slide in is prepared where it will come to rest.</summary>
    void PlaceOnScreen(Transform page)
    {
        // Replaces the whole matrix, parents included, then moves the origin to the page's pivot.
        // For a pivot of (0.5, 0.5) that is the middle of the screen.
        pen.Canvas.SetMatrix(SKMatrix.CreateScale(pen.PixelScale, pen.PixelScale));
        pen.Canvas.Translate(page.Pivot.X * Screen.Width, (1 - page.Pivot.Y) * Screen.Height);
    }

    void DrawVisuals(SceneObject drawn, float alpha)
    {
        var size = drawn.Transform.Size;
        var pivot = drawn.Transform.Pivot;
        var left = -pivot.X * size.X;
        var top = -(1 - pivot.Y) * size.Y;
        pen.Size = new SKSize(size.X, size.Y);
        pen.Canvas.Translate(left, top);
        for (var i = 0; i < drawn.components.Count; i++)
        {
            if (drawn.components[i] is Visual { Enabled: true } visual)
                Paint(visual, alpha);
        }

        pen.Canvas.Translate(-left, -top);
    }

    void Paint(Visual visual, float alpha)
    {
        // Prepare touches only visuals on waiting pages, and Survey only those that covers names
        // as candidates.
        if (pen.Pass == PenPass.Prepare ? !waiting.Holds(visual.Object) : pen.Pass == PenPass.Survey && !covers.IsCandidate(visual))
            return;

        // Rounds instead of cutting off: 255 at alpha 0.5 is 127.5 and becomes 128.
        pen.Color = visual.Color.WithAlpha((byte)MathF.Round(visual.Color.Alpha * alpha));
        (pen.IsInFadingLayer, pen.PaintsAtOnce) = (layer is not null, false);
        pen.SnapsToPixels = !visual.IsDrifting;
        pen.IsHighlighted = IsHovered(visual);
        if (hasSurround && !isDrawingSurround && !isCut)
            AddSurround(visual);

        // A visual that throws may leave Saves open. Going back to this depth keeps the Restores
        // of the callers matched, so one failure doesn't shift the rest of the frame.
        var depth = pen.Canvas.SaveCount;
        try
        {
            PaintUncovered(visual);
        }
        catch (Exception error)
        {
            Log.Error($"{visual.GetType().Name} of {visual.Object.Path} couldn't be drawn", error);
            visual.Replace();
            pen.Silhouette = null;
            pen.Canvas.RestoreToCount(depth);
        }
    }

    bool IsHovered(Visual visual) => hovered is not null && visual.Object.IsIn(hovered);

    void PaintUncovered(Visual visual)
    {
        var visible = pen.Pass == PenPass.Draw ? covers.VisiblePixels(visual, layer) : null;
        if (visible is { } pixels)
        {
            // The visible area is in device pixels, so the matrix is reset for the clip and then
            // put back for painting.
            var matrix = pen.Canvas.TotalMatrix;
            pen.Canvas.Save();
            pen.Canvas.ResetMatrix();
            pen.Canvas.ClipRect(pixels);
            pen.Canvas.SetMatrix(matrix);
        }

        // Cleared first, so that a cover left by the previous visual isn't taken for this one's.
        pen.Cover = null;
        visual.Paint(pen);
        if (visible is not null)
            pen.Canvas.Restore();

        if (pen.Cover is not { } cover || visual is not Picture || isDrawingSurround)
            return;

        if (pen.Pass == PenPass.Survey)
            covers.Locate(visual, layer, cover);
        else
            covers.AddCandidate(visual);
    }

    void Clip(Transform at, Mask mask)
    {
        var size = at.Size;
        var area = SKRect.Create(-at.Pivot.X * size.X, -(1 - at.Pivot.Y) * size.Y, size.X, size.Y);
        // Widens the mask by Beside on both the left and the right, but not in height.
        area.Inflate(mask.Beside, 0);
        if (mask.Radius <= 0)
        {
            // An upright clip on whole pixels costs the GPU nothing.
            pen.Canvas.ClipRect(area, SKClipOperation.Intersect, antialias: !Pen.IsUpright(pen.Canvas.TotalMatrix));
            return;
        }

        // In whole pixels, the corners stay exact circles while the mask is scaled; other corners need further shaders.
        var matrix = pen.Canvas.TotalMatrix;
        // For an upright matrix, area and radius are converted to device pixels and clipped
        // without a matrix. Otherwise both stay in the object's units. The last line restores the
        // matrix either way, as the children still need it.
        var radius = mask.Radius;
        if (Pen.IsUpright(matrix))
        {
            (area, radius) = (SKRectI.Round(matrix.MapRect(area)), MathF.Round(matrix.MapRadius(radius)));
            pen.Canvas.ResetMatrix();
        }

        using var rounded = new SKRoundRect(area, radius);
        pen.Canvas.ClipRoundRect(rounded, SKClipOperation.Intersect, antialias: true);
        pen.Canvas.SetMatrix(matrix);
    }

    /// <summary>Applies an object's transform as a 2D matrix; rotations around x and y become squashing.</summary>
    void Concat(Transform at)
    {
        var place = at.LocalPosition;
        var scale = at.Scale;
        if (at.LocalRotation == Quaternion.Identity)
        {
            // Scene coordinates have y pointing up and the canvas has it pointing down, hence the
            // minus.
            pen.Canvas.Translate(place.X, -place.Y);
            if (scale.X != 1 || scale.Y != 1)
                pen.Canvas.Scale(scale.X, scale.Y);

            return;
        }

        // The turned axes become the matrix columns and their depth is dropped. Turned by 60
        // degrees around y, right.X is 0.5 at scale 1, so the object appears half as wide.
        var right = Vector3.Transform(new Vector3(scale.X, 0, 0), at.LocalRotation);
        var up = Vector3.Transform(new Vector3(0, scale.Y, 0), at.LocalRotation);
        pen.Canvas.Concat(new SKMatrix(right.X, -up.X, place.X, -right.Y, up.Y, -place.Y, 0, 0, 1));
    }
}
