namespace Engine;

/// <summary>
/// Plays named timelines on the objects below it, one at a time. Define them where the objects are built:
/// <c>chest["Open"] = new Timeline()…</c>
/// </summary>
public sealed class AnimationPlayer : Component
{
    readonly Dictionary<string, Timeline> timelines = [];
    Timeline? current;
    int nextCall;
    bool hasRestPose;

    /// <summary>1 is normal speed; 0 pauses.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>The timeline that starts whenever the object becomes active.</summary>
    public string? PlaysWhenShown { get; set; }

    /// <summary>Ignores the time scale.</summary>
    public bool IsUnscaled { get; set; }

    /// <summary>The current or last timeline.</summary>
    public string? Playing { get; private set; }

    /// <summary>Seconds since that timeline started.</summary>
    public float Moment { get; private set; }

    public bool IsPlaying { get; private set; }

    public Timeline this[string name]
    {
        get => timelines.TryGetValue(name, out var found) ? found : throw new ArgumentException($"{Object.Path} has no animation '{name}'", nameof(name));
        set
        {
            timelines[name] = value;
            if (hasRestPose)
                value.CaptureRestPose();
        }
    }

    /// <summary>Restarts a timeline and applies its first frame at once.</summary>
    /// <returns>Its length in seconds, so that a sequence can wait for it.</returns>
    public float Play(string name)
    {
        Begin(name, this[name]);
        return Speed > 0 ? current!.Length / Speed : 0;
    }

    /// <summary>Seeks the current timeline and applies it at once. Callbacks in between are skipped.</summary>
    public void JumpTo(float moment)
    {
        if (current is not { } timeline)
            return;

        Moment = Math.Clamp(moment, 0, timeline.Length);
        nextCall = 0;
        while (nextCall < timeline.Calls.Count && timeline.Calls[nextCall].At < Moment)
            nextCall++;

        timeline.Show(Moment);
    }

    /// <summary>Stops and restores the rest pose.</summary>
    public void Reset()
    {
        IsPlaying = false;
        current?.RestoreRestPose();
        (current, Playing, hasRestPose) = (null, null, false);
    }

    protected override void WhenActive()
    {
        if (PlaysWhenShown is { } name)
            Play(name);
    }

    protected override void EachFrame()
    {
        if (!IsPlaying || Speed <= 0)
            return;

        var timeline = current!;
        var target = Moment + Speed * (IsUnscaled ? Time.UnscaledDelta : Time.Delta);
        var ends = target >= timeline.Length - Clock.Rounding;
        Moment = ends ? timeline.Length : target;
        Runtime.Current.Screen.IsMovingScenery = timeline.IsLoop;
        timeline.Show(Moment);
        Runtime.Current.Screen.IsMovingScenery = false;
        if (!FireCallbacks(timeline) || !ends)
            return;

        if (timeline.IsLoop)
            JumpTo(timeline.Length > 0 ? (target - timeline.Length) % timeline.Length : 0);
        else if (timeline.Next is { } next)
            Play(next);
        else
            IsPlaying = false;
    }

    protected override void CopyFrom(Component original)
    {
        var other = (AnimationPlayer)original;
        (Speed, PlaysWhenShown, IsUnscaled) = (other.Speed, other.PlaysWhenShown, other.IsUnscaled);
    }

    void Begin(string name, Timeline timeline)
    {
        if (!hasRestPose)
        {
            foreach (var known in timelines.Values)
                known.CaptureRestPose();

            hasRestPose = true;
        }

        if (current != timeline)
            current?.RestoreRestPose(timeline);

        (current, Playing, IsPlaying) = (timeline, name, true);
        JumpTo(0);
    }

    /// <summary>False if a callback started another animation.</summary>
    bool FireCallbacks(Timeline timeline)
    {
        var moment = Moment;
        while (nextCall < timeline.Calls.Count && timeline.Calls[nextCall].At <= moment + Clock.Rounding)
        {
            timeline.Calls[nextCall++].What();
            if (current != timeline || Moment != moment || !IsPlaying)
                return false;
        }

        return true;
    }
}
