namespace Engine;

/// <summary>How a tween gets from its start to its end.</summary>
partial class Tween
{
    int cycle;
    bool hasBegun;
    bool hasArrived;

    /// <summary>A callback of its own paused it before it had done all that was due.</summary>
    private protected virtual bool IsBehind => false;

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
