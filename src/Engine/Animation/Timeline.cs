namespace Engine;

/// <summary>
/// An authored animation of several things: one line for each property, with its keys as (moment, value) or
/// (moment, value, easing). Places count from where a thing rests, so a layout can change without it.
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

    /// <summary>Seconds from its start to its last key or call, unless it was told to last longer.</summary>
    public float Length { get; private set; }

    /// <summary>In the order of their moments.</summary>
    internal IReadOnlyList<(float At, Action What)> Calls => calls;

    internal bool IsLoop { get; private set; }

    internal string? Next { get; private set; }

    /// <summary>To the right of its resting place.</summary>
    public Timeline MoveX(IPlaced thing, params KeyFrame[] keys)
    {
        var at = thing.Object.Transform;
        return Add(at, "x", keys, 0, () => at.AnchoredPosition.X, (rest, way) => at.AnchoredPosition = at.AnchoredPosition with { X = rest + way });
    }

    /// <summary>Above its resting place.</summary>
    public Timeline MoveY(IPlaced thing, params KeyFrame[] keys)
    {
        var at = thing.Object.Transform;
        return Add(at, "y", keys, 0, () => at.AnchoredPosition.Y, (rest, way) => at.AnchoredPosition = at.AnchoredPosition with { Y = rest + way });
    }

    /// <summary>Nearer to the viewer than its resting place: for things of the world.</summary>
    public Timeline MoveZ(IPlaced thing, params KeyFrame[] keys)
    {
        var at = thing.Object.Transform;
        return Add(at, "z", keys, 0, () => at.LocalPosition.Z, (rest, way) => at.LocalPosition = at.LocalPosition with { Z = rest + way });
    }

    /// <summary>1 is the size at rest.</summary>
    public Timeline Scale(IPlaced thing, params KeyFrame[] keys)
    {
        var at = thing.Object.Transform;
        return Add(at, "scale", keys, 1, () => at.Scale, (rest, factor) => at.Scale = rest * factor);
    }

    /// <summary>Only its width; together with <see cref="ScaleY"/> for squashing.</summary>
    public Timeline ScaleX(IPlaced thing, params KeyFrame[] keys)
    {
        var at = thing.Object.Transform;
        return Add(at, "width", keys, 1, () => at.Scale.X, (rest, factor) => at.Scale = at.Scale with { X = rest * factor });
    }

    public Timeline ScaleY(IPlaced thing, params KeyFrame[] keys)
    {
        var at = thing.Object.Transform;
        return Add(at, "height", keys, 1, () => at.Scale.Y, (rest, factor) => at.Scale = at.Scale with { Y = rest * factor });
    }

    /// <summary>Degrees to the left of its angle at rest.</summary>
    public Timeline Turn(IPlaced thing, params KeyFrame[] keys)
    {
        var at = thing.Object.Transform;
        return Add(at, "angle", keys, 0, () => at.LocalRotation,
            (rest, degrees) => at.LocalRotation = rest * Transform.FromAngles(new Vector3(0, 0, degrees)));
    }

    /// <summary>From 0 to 1.</summary>
    public Timeline Fade(Visual visual, params KeyFrame[] keys) =>
        Add(visual, "alpha", keys, () => visual.Color.Alpha / 255f, alpha => visual.Color = Tints.Faded(visual.Color, alpha), (_, alpha) => visual.Color = Tints.Faded(visual.Color, alpha));

    /// <summary>From 0 to 1.</summary>
    public Timeline Fade(Group group, params KeyFrame[] keys) =>
        Add(group, "alpha", keys, () => group.Alpha, rest => group.Alpha = rest, (_, alpha) => group.Alpha = alpha);

    /// <summary>Hidden (0) or shown (1) from a moment on.</summary>
    public Timeline Show(IPlaced thing, params KeyFrame[] keys)
    {
        var shown = thing.Object;
        return Add(shown, "shown", keys, () => shown.ActiveSelf, shown.SetActive, (_, on) => shown.SetActive(on >= 1));
    }

    /// <summary>Any other number.</summary>
    public Timeline Value(Action<float> write, params KeyFrame[] keys) =>
        Add(write, "value", keys, () => 0, _ => { }, (_, value) => write(value));

    /// <summary>Calls somebody at a moment. Jumping over it calls nobody.</summary>
    public Timeline Call(float at, Action call)
    {
        var place = calls.FindIndex(other => other.At > at);
        calls.Insert(place < 0 ? calls.Count : place, (at, call));
        return Last(at);
    }

    /// <summary>Lasts at least so long, for a pause at its end.</summary>
    public Timeline Last(float seconds)
    {
        Length = Math.Max(Length, seconds);
        return this;
    }

    /// <summary>Begins again whenever it ends.</summary>
    public Timeline Loop()
    {
        IsLoop = true;
        return this;
    }

    /// <summary>Another animation of the same player follows it.</summary>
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

    /// <summary>Puts back what the animation that follows doesn't move.</summary>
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

    /// <param name="atRest">The key that leaves the thing as it rests.</param>
    Timeline Add<T>(object thing, string property, KeyFrame[] keys, float atRest, Func<T> read, Action<T, float> write) =>
        Add(thing, property, keys, read, rest => write(rest, atRest), write);

    Timeline Add<T>(object thing, string property, KeyFrame[] keys, Func<T> read, Action<T> restore, Action<T, float> write)
    {
        if (keys.Length == 0)
            throw new ArgumentException("A track needs a key", nameof(keys));

        tracks.Add(new Track<T>(thing, property, keys, read, restore, write));
        return Last(keys[^1].At);
    }
}
