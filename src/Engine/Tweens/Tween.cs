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
    float speed = 1;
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

    internal double Elapsed { get; set; }

    /// <summary>Seconds of one run, without delay.</summary>
    private protected float Length { get; set; }

    /// <summary>Seconds from its start to its end; endless ones never end.</summary>
    internal double Total => loops < 0 ? double.PositiveInfinity : (delay + (double)Length * loops) / speed;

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

    public Tween AtSpeed(float factor)
    {
        speed = Math.Max(0.001f, factor);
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

        if (complete && !hasArrived)
            Finish();

        if (!IsAlive)
            return;

        IsAlive = false;
        Release();
        Notify(whenKilled);
    }

    // ---- stepping

    /// <summary>Moves it to a moment of its life; true when that is its end.</summary>
    internal bool Seek(double seconds)
    {
        var time = seconds * speed - delay;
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
        Turn(newCycle);
        Show(IsBackwards(newCycle) ? 1 - progress : progress);
        Notify(eachStep);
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

    void Turn(int newCycle)
    {
        for (; cycle < newCycle && IsAlive; cycle++)
        {
            Show(IsBackwards(cycle) ? 0 : 1);
            NextRun(fromStart: !isToAndFro);
        }

        cycle = newCycle;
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
        Turn(last);
        Show(IsBackwards(last) ? 0 : 1);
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
