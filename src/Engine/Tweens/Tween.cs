namespace Engine;

/// <summary>
/// A change over time. It belongs to its target: it runs on while that is hidden and dies with its destruction.
/// Its first step comes in the next frame, never inside the call that builds it.
/// </summary>
public abstract class Tween
{
    Func<float, float>? curve;
    Ease ease = Ease.OutQuad;
    float overshoot = Easing.UsualOvershoot;
    float delay;
    int loops = 1;
    bool isToAndFro;
    int cycle;
    bool hasBegun;
    bool hasArrived;

    Action? whenStarted;
    Action? eachStep;
    Action? whenComplete;
    Action? whenKilled;

    private protected Tween(IPlaced? target, float seconds)
    {
        Target = target?.Object;
        Length = Math.Max(0, seconds);
        if (Target is not null)
            Target.hasTweens = true;

        Runtime.Current.Tweens.Add(this);
    }

    /// <summary>False once it has ended, in whichever way.</summary>
    public bool IsAlive { get; private set; } = true;

    public bool IsPaused { get; private set; }

    internal SceneObject? Target { get; }

    internal object? Label { get; private set; }

    internal bool IsUnscaled { get; private set; }

    internal bool DiesWithHiding { get; private set; }

    internal bool EndsWithTap { get; private set; }

    internal int BornInFrame { get; set; }

    /// <summary>Its own seconds since it was made, faster or slower than the clock's.</summary>
    internal double Elapsed { get; set; }

    internal float Speed { get; private set; } = 1;

    /// <summary>Seconds of one run, without delay.</summary>
    private protected float Length { get; set; }

    /// <summary>Seconds of the clock from its start to its end; endless ones never end.</summary>
    internal double Total => loops < 0 ? double.PositiveInfinity : (delay + (double)Length * loops) / Speed;

    /// <summary>A callback of its own paused it before it had done all that was due.</summary>
    private protected virtual bool IsBehind => false;

    // ---- how it runs

    public Tween With(Ease newEase, float newOvershoot = Easing.UsualOvershoot)
    {
        ease = newEase;
        overshoot = newOvershoot;
        curve = null;
        return this;
    }

    /// <summary>An authored curve, from (0, 0) to (1, 1).</summary>
    public Tween With(Func<float, float> newCurve)
    {
        curve = newCurve;
        return this;
    }

    public Tween After(float seconds)
    {
        delay = Math.Max(0, seconds);
        return this;
    }

    /// <summary>Runs several times, each from the start again or to and fro.</summary>
    public Tween Loop(int times, bool toAndFro = false)
    {
        loops = Math.Max(1, times);
        isToAndFro = toAndFro;
        return this;
    }

    public Tween Forever(bool toAndFro = false)
    {
        loops = -1;
        isToAndFro = toAndFro;
        return this;
    }

    /// <summary>2 = twice as fast, from now on.</summary>
    public Tween AtSpeed(float factor)
    {
        Speed = Math.Max(0.001f, factor);
        return this;
    }

    /// <summary>Runs by the clock that the time scale doesn't touch.</summary>
    public Tween Unscaled()
    {
        IsUnscaled = true;
        return this;
    }

    /// <summary>Ends when its target is hidden.</summary>
    public Tween UntilHidden()
    {
        DiesWithHiding = true;
        return this;
    }

    /// <summary>The player's next tap finishes it, before it is asked what the tap hits: so no motion keeps anyone waiting.</summary>
    public Tween UntilTap()
    {
        EndsWithTap = true;
        return this;
    }

    /// <summary>A name or object by which it can be found and killed.</summary>
    public Tween Tagged(object tag)
    {
        Label = tag;
        return this;
    }

    public Tween OnStart(Action callback)
    {
        whenStarted += callback;
        return this;
    }

    public Tween OnStep(Action callback)
    {
        eachStep += callback;
        return this;
    }

    /// <summary>Only when it arrived, or was killed with completion.</summary>
    public Tween OnComplete(Action callback)
    {
        whenComplete += callback;
        return this;
    }

    /// <summary>At every end, after completion.</summary>
    public Tween OnKill(Action callback)
    {
        whenKilled += callback;
        return this;
    }

    public void Pause() => IsPaused = true;

    public void Resume() => IsPaused = false;

    /// <summary>Ends it. The value stays where it stands, unless it is to be completed.</summary>
    public void Kill(bool complete = false)
    {
        if (!IsAlive)
            return;

        if (complete && !hasArrived && Target is not { IsDestroyed: true })
            Finish();

        if (!IsAlive)
            return;

        IsAlive = false;
        Release();
        Notify(whenKilled);
    }

    // ---- stepping

    /// <summary>Moves it to a moment of its life, in its own seconds; true when that is its end.</summary>
    internal bool Seek(double seconds)
    {
        if (Target is { IsDestroyed: true })
            Kill();

        if (!IsAlive)
            return true;

        var time = seconds - delay;
        if (time < 0)
        {
            if (hasBegun)
                Rewind();

            return false;
        }

        Begin();
        var endOfAll = loops < 0 ? double.PositiveInfinity : (double)Length * loops;
        var ends = time >= endOfAll - Clock.Rounding;
        var newCycle = ends ? loops - 1 : Length > 0 ? (int)(time / Length) : 0;
        var progress = ends ? 1f : Length > 0 ? (float)(time / Length - newCycle) : 1f;
        if (Turn(newCycle))
            Show(IsBackwards(newCycle) ? 1 - progress : progress);

        // It may have been ended on the way.
        if (!IsAlive)
            return true;

        Notify(eachStep);
        if (IsBehind)
            return false;

        if (ends && IsAlive)
            Arrive();

        return ends;
    }

    /// <summary>Puts it back to its start, ready to run again. Its callbacks will be called again.</summary>
    internal void Rewind()
    {
        if (!hasBegun)
            return;

        Reset();
        cycle = 0;
        hasArrived = false;
        hasBegun = false;
    }

    /// <summary>Takes its start values; called once, after the delay.</summary>
    private protected virtual void TakeStart() { }

    /// <param name="eased">Mostly from 0 to 1; some easings go beyond.</param>
    private protected abstract void Apply(float eased);

    /// <summary>Ends one run and begins the next.</summary>
    private protected virtual void NextRun(bool fromStart) { }

    private protected virtual void Reset() => Apply(0);

    private protected virtual void Release() { }

    /// <summary>Ends the chosen ones among the tweens that it leads.</summary>
    internal virtual void KillInside(Func<Tween, bool> chosen, bool complete) { }

    internal virtual bool HasInside(Func<Tween, bool> chosen) => false;

    private protected static void Notify(Action? callback)
    {
        if (callback is null)
            return;

        try
        {
            callback();
        }
        catch (Exception error)
        {
            Log.Error("A tween's callback failed", error);
        }
    }

    void Begin()
    {
        if (hasBegun)
            return;

        hasBegun = true;
        TakeStart();
        Notify(whenStarted);
    }

    /// <summary>Ends the runs before this one; false if it came to a stop on the way.</summary>
    bool Turn(int newCycle)
    {
        for (; cycle < newCycle && IsAlive; cycle++)
        {
            Show(IsBackwards(cycle) ? 0 : 1);
            if (IsBehind)
                return false;

            NextRun(fromStart: !isToAndFro);
        }

        cycle = newCycle;
        return true;
    }

    bool IsBackwards(int run) => isToAndFro && run % 2 != 0;

    void Show(float progress)
    {
        if (IsAlive)
            Apply(curve?.Invoke(progress) ?? Easing.At(ease, progress, overshoot));
    }

    void Finish()
    {
        Begin();
        var last = loops < 0 ? cycle : loops - 1;
        do
        {
            if (Turn(last))
                Show(IsBackwards(last) ? 0 : 1);
        }
        while (IsBehind && IsAlive);

        if (IsAlive)
            Arrive();
    }

    void Arrive()
    {
        if (hasArrived)
            return;

        hasArrived = true;
        Notify(whenComplete);
    }
}
