namespace Engine;

/// <summary>Advancing a tween in time.</summary>
partial class Tween
{
    int cycle;
    bool hasBegun;
    bool hasCompleted;

    /// <summary>True if one of its callbacks paused it before all due steps ran.</summary>
    private protected virtual bool IsBehind => false;

    /// <summary>Moves it to a time, in its own seconds. Returns true at its end.</summary>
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

        // A callback may have killed it.
        if (!IsAlive)
            return true;

        Notify(eachStep);
        if (IsBehind)
            return false;

        if (ends && IsAlive)
            Complete();

        return ends;
    }

    /// <summary>Resets it to its start, so that its callbacks will run again.</summary>
    internal void Rewind()
    {
        if (!hasBegun)
            return;

        Reset();
        cycle = 0;
        hasCompleted = false;
        hasBegun = false;
    }

    /// <summary>Captures the start values; called once, after the delay.</summary>
    private protected virtual void TakeStart() { }

    /// <param name="eased">Mostly from 0 to 1; some easings go beyond.</param>
    private protected abstract void Apply(float eased);

    /// <summary>Called between two loops.</summary>
    private protected virtual void NextRun(bool fromStart) { }

    private protected virtual void Reset() => Apply(0);

    private protected virtual void Release() { }

    /// <summary>Kills the matching nested tweens.</summary>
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

    /// <summary>Finishes the loops before this one. Returns false if it was paused meanwhile.</summary>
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
            Apply(Easing.At(ease, progress, overshoot));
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
            Complete();
    }

    void Complete()
    {
        if (hasCompleted)
            return;

        hasCompleted = true;
        Notify(whenComplete);
    }
}
