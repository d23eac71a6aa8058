namespace Engine;

/// <summary>
/// A keyframe animation of several objects: one track per property, with keys as (time, value) or (time, value, easing).
/// Positions are relative to the rest pose, so the layout can change independently.
/// </summary>
/// <example><code>
/// new Timeline()
///     .MoveY(lid, (0, 0), (0.3f, 60, Ease.OutBack))
///     .Scale(chest, (0, 1), (0.1f, 0.9f), (0.3f, 1, Ease.OutBack))
///     .Show(heap, (0, 0), (0.2f, 1))
///     .Call(0.2f, sparkles.Play)
/// </code></example>
public sealed class Timeline
{
    readonly List<Track> tracks = [];
    readonly List<(float At, Action What)> calls = [];

    /// <summary>Seconds up to the last key or callback, unless extended by <see cref="Last"/>.</summary>
    public float Length { get; private set; }

    /// <summary>Sorted by time.</summary>
    internal IReadOnlyList<(float At, Action What)> Calls => calls;

    internal bool IsLoop { get; private set; }

    internal string? Next { get; private set; }

    /// <summary>Offset from the rest position.</summary>
    public Timeline MoveX(IPlaced target, params KeyFrame[] keys)
    {
        var at = target.Object.Transform;
        return Add(at, "x", keys, 0, () => at.AnchoredPosition.X, (rest, offset) => at.AnchoredPosition = at.AnchoredPosition with { X = rest + offset });
    }

    /// <summary>Offset from the rest position, upwards.</summary>
    public Timeline MoveY(IPlaced target, params KeyFrame[] keys)
    {
        var at = target.Object.Transform;
        return Add(at, "y", keys, 0, () => at.AnchoredPosition.Y, (rest, offset) => at.AnchoredPosition = at.AnchoredPosition with { Y = rest + offset });
    }

    /// <summary>Offset towards the viewer, for world objects.</summary>
    public Timeline MoveZ(IPlaced target, params KeyFrame[] keys)
    {
        var at = target.Object.Transform;
        return Add(at, "z", keys, 0, () => at.LocalPosition.Z, (rest, offset) => at.LocalPosition = at.LocalPosition with { Z = rest + offset });
    }

    /// <summary>1 is the size at rest.</summary>
    public Timeline Scale(IPlaced target, params KeyFrame[] keys)
    {
        var at = target.Object.Transform;
        return Add(at, "scale", keys, 1, () => at.Scale, (rest, factor) => at.Scale = rest * factor);
    }

    /// <summary>Scales the width; combine with <see cref="ScaleY"/> to squash.</summary>
    public Timeline ScaleX(IPlaced target, params KeyFrame[] keys)
    {
        var at = target.Object.Transform;
        return Add(at, "width", keys, 1, () => at.Scale.X, (rest, factor) => at.Scale = at.Scale with { X = rest * factor });
    }

    public Timeline ScaleY(IPlaced target, params KeyFrame[] keys)
    {
        var at = target.Object.Transform;
        return Add(at, "height", keys, 1, () => at.Scale.Y, (rest, factor) => at.Scale = at.Scale with { Y = rest * factor });
    }

    /// <summary>Degrees counter-clockwise from the rest angle.</summary>
    public Timeline Turn(IPlaced target, params KeyFrame[] keys)
    {
        var at = target.Object.Transform;
        return Add(at, "angle", keys, 0, () => at.LocalRotation,
            (rest, degrees) => at.LocalRotation = rest * Transform.FromAngles(new Vector3(0, 0, degrees)));
    }

    /// <summary>From 0 to 1.</summary>
    public Timeline Fade(Visual visual, params KeyFrame[] keys) =>
        Add(visual, "alpha", keys, () => visual.Color.Alpha / 255f, alpha => visual.Color = Tints.Faded(visual.Color, alpha), (_, alpha) => visual.Color = Tints.Faded(visual.Color, alpha));

    /// <summary>From 0 to 1.</summary>
    public Timeline Fade(Group group, params KeyFrame[] keys) =>
        Add(group, "alpha", keys, () => group.Alpha, rest => group.Alpha = rest, (_, alpha) => group.Alpha = alpha);

    /// <summary>Deactivates (0) or activates (1) the object.</summary>
    public Timeline Show(IPlaced target, params KeyFrame[] keys)
    {
        var shown = target.Object;
        return Add(shown, "shown", keys, () => shown.ActiveSelf, shown.SetActive, (_, on) => shown.SetActive(on >= 1));
    }

    /// <summary>Animates any other value.</summary>
    public Timeline Value(Action<float> write, params KeyFrame[] keys) =>
        Add(write, "value", keys, () => 0, _ => { }, (_, value) => write(value));

    /// <summary>Adds a callback. Seeking past it doesn't fire it.</summary>
    public Timeline Call(float at, Action call)
    {
        var place = calls.FindIndex(other => other.At > at);
        calls.Insert(place < 0 ? calls.Count : place, (at, call));
        return Last(at);
    }

    /// <summary>Extends the length, for a pause at the end.</summary>
    public Timeline Last(float seconds)
    {
        Length = Math.Max(Length, seconds);
        return this;
    }

    public Timeline Loop()
    {
        IsLoop = true;
        return this;
    }

    /// <summary>Plays another timeline of the same player afterwards.</summary>
    public Timeline Then(string next)
    {
        Next = next;
        return this;
    }

    internal void CaptureRestPose()
    {
        foreach (var track in tracks)
            track.CaptureRestPose();
    }

    /// <summary>Restores the properties that the next timeline doesn't animate.</summary>
    internal void RestoreRestPose(Timeline? follower = null)
    {
        foreach (var track in tracks)
        {
            if (follower is null || !follower.tracks.Exists(track.IsSame))
                track.RestoreRestPose();
        }
    }

    internal void Show(float time)
    {
        foreach (var track in tracks)
            track.Show(time);
    }

    /// <param name="atRest">The key value that equals the rest pose.</param>
    Timeline Add<T>(object target, string property, KeyFrame[] keys, float atRest, Func<T> read, Action<T, float> write) =>
        Add(target, property, keys, read, rest => write(rest, atRest), write);

    Timeline Add<T>(object target, string property, KeyFrame[] keys, Func<T> read, Action<T> restore, Action<T, float> write)
    {
        if (keys.Length == 0)
            throw new ArgumentException("A track needs a key", nameof(keys));

        tracks.Add(new Track<T>(target, property, keys, read, restore, write));
        return Last(keys[^1].At);
    }
}
