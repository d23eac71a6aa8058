namespace Engine;

/// <summary>
/// Large opaque pictures, such as the ground of a page over the home page. What they hide isn't drawn, which saves a weak GPU
/// most of a frame. Pictures that were large and opaque in one frame are located at the start of the next.
/// </summary>
sealed class Covers : IDisposable
{
    readonly List<Visual> candidates = [];
    readonly List<(Visual Visual, SceneObject? Layer, SKRectI Pixels)> located = [];
    readonly SKRegion region = new();
    SKRectI screen;

    /// <summary>The first cover that isn't drawn yet.</summary>
    int next;

    (int Next, SceneObject? Layer, SKRectI? Pixels)? known;

    /// <summary>A single picture is the backdrop, with nothing behind it.</summary>
    public bool IsWorthLocating => candidates.Count > 1;

    public void AddCandidate(Visual visual) => candidates.Add(visual);

    public bool IsCandidate(Visual visual) => candidates.Contains(visual);

    public bool HasCandidateIn(SceneObject parent)
    {
        foreach (var candidate in candidates)
        {
            if (candidate.Object.IsIn(parent))
                return true;
        }

        return false;
    }

    /// <param name="layer">The fading layer that it is drawn into. It hides nothing outside of that.</param>
    public void Locate(Visual visual, SceneObject? layer, SKRectI pixels) => located.Add((visual, layer, pixels));

    /// <summary>Call between locating and drawing.</summary>
    public void BeginDrawing(SKRectI screenPixels)
    {
        candidates.Clear();
        (screen, next, known) = (screenPixels, 0, null);
    }

    public void EndDrawing()
    {
        located.Clear();
        (next, known) = (0, null);
    }

    /// <summary>The pixels in which a visual may show, or null for all. Call for each visual, in drawing order.</summary>
    public SKRectI? VisiblePixels(Visual visual, SceneObject? layer)
    {
        if (next < located.Count && located[next].Visual == visual)
            next++;

        if (next == located.Count)
            return null;

        if (known is not { } last || last.Next != next || last.Layer != layer)
            known = (next, layer, Uncovered(layer));

        return known.Value.Pixels;
    }

    public void Dispose() => region.Dispose();

    SKRectI? Uncovered(SceneObject? layer)
    {
        region.SetRect(screen);
        for (var i = next; i < located.Count; i++)
        {
            if (located[i].Layer is null || located[i].Layer == layer)
                region.Op(located[i].Pixels, SKRegionOperation.Difference);
        }

        return region.Bounds == screen ? null : region.Bounds;
    }
}
