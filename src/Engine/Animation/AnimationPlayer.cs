namespace Engine;

/// <summary>
/// Plays named timelines of the things below its object, one at a time. They are written where the things are built:
/// <c>chest["Open"] = new Timeline()…</c>
/// </summary>
public sealed class AnimationPlayer : Component
{
    readonly Dictionary<string, Timeline> timelines = [];
    Timeline? current;
    int nextCall;
    bool knowsRest;

    /// <summary>1 is the speed as written; at 0 it stands still.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>What begins whenever the object is shown.</summary>
    public string? PlaysWhenShown { get; set; }

    /// <summary>Runs by the clock that the time scale doesn't touch.</summary>
    public bool IsUnscaled { get; set; }

    /// <summary>What it plays, or played last.</summary>
    public string? Playing { get; private set; }

    /// <summary>Seconds since the start of that.</summary>
    public float Moment { get; private set; }

    public bool IsPlaying { get; private set; }

    public Timeline this[string name]
    {
        get => timelines.TryGetValue(name, out var found) ? found : throw new ArgumentException($"{Object.Path} has no animation '{name}'", nameof(name));
        set
        {
            timelines[name] = value;
            if (knowsRest)
                value.CaptureRestPose();
        }
    }

    /// <summary>Starts from the beginning and shows it at once.</summary>
    /// <returns>How many seconds it takes, so that a sequence can wait for it.</returns>
    public float Play(string name)
    {
        Begin(name, this[name]);
        return Speed > 0 ? current!.Length / Speed : 0;
    }

    /// <summary>Goes to a moment of what it plays and shows it at once. Calls in between are left out.</summary>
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

    /// <summary>Ends it and puts everything back to how it stood before the first animation.</summary>
    public void Reset()
    {
        IsPlaying = false;
        current?.RestoreRestPose();
        (current, Playing, knowsRest) = (null, null, false);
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
        var aim = Moment + Speed * (IsUnscaled ? Time.UnscaledDelta : Time.Delta);
        var ends = aim >= timeline.Length - Clock.Rounding;
        Moment = ends ? timeline.Length : aim;
        timeline.Show(Moment);
        if (!MakeCalls(timeline) || !ends)
            return;

        if (timeline.IsLoop)
            JumpTo(timeline.Length > 0 ? (aim - timeline.Length) % timeline.Length : 0);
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
        if (!knowsRest)
        {
            foreach (var known in timelines.Values)
                known.CaptureRestPose();

            knowsRest = true;
        }

        if (current != timeline)
            current?.RestoreRestPose(timeline);

        (current, Playing, IsPlaying) = (timeline, name, true);
        JumpTo(0);
    }

    /// <summary>False when one of the called started something else.</summary>
    bool MakeCalls(Timeline timeline)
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
