namespace Engine;

/// <summary>
/// A change over time. It keeps running while its target is inactive and is killed when that is destroyed. Its first step comes in the
/// next frame.
/// </summary>
public abstract partial class Tween
{
    Ease ease = Ease.OutQuad;
    float overshoot = Easing.UsualOvershoot;
    float delay;
    int loops = 1;
    bool isToAndFro;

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

    /// <summary>False once it has completed or was killed.</summary>
    public bool IsAlive { get; private set; } = true;

    public bool IsPaused { get; private set; }

    internal SceneObject? Target { get; }

    internal object? Label { get; private set; }

    internal bool IsUnscaled { get; private set; }

    internal bool EndsWhenHidden { get; private set; }

    /// <summary>See <see cref="SceneryAttribute"/>.</summary>
    internal bool IsScenery
    {
        get => field || loops < 0;
        private set;
    }

    internal bool EndsWithTap { get; private set; }

    internal int CreatedInFrame { get; set; }

    /// <summary>Seconds since its creation, scaled by its speed.</summary>
    internal double Elapsed { get; set; }

    internal float Speed { get; private set; } = 1;

    /// <summary>Seconds of one run, without delay.</summary>
    private protected float Length { get; set; }

    /// <summary>Clock seconds from start to end; infinite for endless loops.</summary>
    internal double Total => loops < 0 ? double.PositiveInfinity : (delay + (double)Length * loops) / Speed;

    public Tween With(Ease newEase, float newOvershoot = Easing.UsualOvershoot)
    {
        ease = newEase;
        overshoot = newOvershoot;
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

    /// <summary>Ignores the time scale.</summary>
    public Tween Unscaled()
    {
        IsUnscaled = true;
        return this;
    }

    /// <summary>Ends when its target is hidden.</summary>
    public Tween UntilHidden()
    {
        EndsWhenHidden = true;
        return this;
    }

    /// <summary>The next tap completes it before hit testing, so that it never delays the player.</summary>
    public Tween UntilTap()
    {
        EndsWithTap = true;
        return this;
    }

    /// <summary>It only decorates, as endless tweens do: while nobody plays, fewer pictures of it are drawn.</summary>
    public Tween AsScenery()
    {
        IsScenery = true;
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

    /// <summary>Called when it reaches its end or is killed with completion.</summary>
    public Tween OnComplete(Action callback)
    {
        whenComplete += callback;
        return this;
    }

    /// <summary>Called however it ends, after the completion callback.</summary>
    public Tween OnKill(Action callback)
    {
        whenKilled += callback;
        return this;
    }

    public void Pause() => IsPaused = true;

    public void Resume() => IsPaused = false;

    /// <summary>Stops it. The value stays as it is unless <paramref name="complete"/> is set.</summary>
    public void Kill(bool complete = false)
    {
        if (!IsAlive)
            return;

        if (complete && !hasCompleted && Target is not { IsDestroyed: true })
            Finish();

        if (!IsAlive)
            return;

        IsAlive = false;
        Release();
        Notify(whenKilled);
    }
}
