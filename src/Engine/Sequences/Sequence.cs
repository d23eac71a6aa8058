/*
 * Runs an iterator from one yielded wait to the next. SequenceRunner calls Step once at the start;
 * Begin stores the yielded wait, and the runner steps again when IsDue says so. Finishing, failing
 * or Stop ends it: IsRunning becomes false, the runner forgets it and the iterator is disposed.
 */
namespace Engine;

/// <summary>A running timed sequence: the handle that starting one returns.</summary>
public sealed class Sequence
{
    readonly SequenceRunner runner;
    readonly IEnumerator<Wait> steps;
    Wait waiting;
    double due;
    bool isStepping;

    internal Sequence(SequenceRunner runner, Component owner, IEnumerator<Wait> steps)
    {
        this.runner = runner;
        this.steps = steps;
        Owner = owner;
    }

    public bool IsRunning { get; private set; } = true;

    internal Component Owner { get; }

    /// <summary>Stops the sequence; its <c>finally</c> blocks run inside the call.</summary>
    public void Stop()
    {
        if (!IsRunning)
            return;

        // Cleared before the clean-up, so that a Stop from a finally block returns at once.
        IsRunning = false;
        runner.Forget(this);

        // A sequence that stops itself runs on to its next wait first.
        if (!isStepping)
            CleanUp();
    }

    internal void Step()
    {
        isStepping = true;
        var continues = false;
        try
        {
            continues = steps.MoveNext();
        }
        catch (Exception error)
        {
            Log.Error($"A sequence of {Owner.GetType().Name} on {Owner.Object.Path} failed", error);
        }

        isStepping = false;
        // Stopped during its own step: Stop has already told the runner, and only the disposal is
        // left.
        if (!IsRunning)
        {
            CleanUp();
            return;
        }

        if (continues)
        {
            Begin(steps.Current);
            return;
        }

        IsRunning = false;
        runner.Forget(this);
        CleanUp();
    }

    /// <summary>
    /// In the end-of-frame pass only EndOfFrame waits are due, so that arm and the guard stand
    /// first. A null tween, sequence or task counts as ended.
    /// </summary>
    internal bool IsDue(Clock clock, bool endOfFrame) => waiting.Kind switch
    {
        WaitKind.EndOfFrame => endOfFrame,
        _ when endOfFrame => false,
        WaitKind.Frames => clock.Frame >= due,
        WaitKind.Seconds => clock.Now >= due,
        WaitKind.UnscaledSeconds => clock.Unscaled >= due,
        WaitKind.Condition => Evaluate((Func<bool>)waiting.Subject!),
        WaitKind.Tween => waiting.Subject is not Tween { IsAlive: true },
        WaitKind.Sequence => waiting.Subject is not Sequence { IsRunning: true },
        WaitKind.Task => waiting.Subject is not Task { IsCompleted: false },
        _ => true,
    };

    void Begin(Wait wait)
    {
        waiting = wait;
        // Frames lasts at least one: NextFrame has amount 0 and, yielded in frame 10, is due in
        // frame 11.
        due = wait.Kind switch
        {
            WaitKind.Frames => runner.Clock.Frame + Math.Max(1, wait.Amount),
            WaitKind.Seconds => runner.Clock.Now + wait.Amount - Clock.Rounding,
            WaitKind.UnscaledSeconds => runner.Clock.Unscaled + wait.Amount - Clock.Rounding,
            _ => 0,
        };
    }

    /// <summary>
    /// A condition that throws ends the sequence, or it could fail again in each later frame.
    /// </summary>
    bool Evaluate(Func<bool> condition)
    {
        try
        {
            return condition();
        }
        catch (Exception error)
        {
            Log.Error($"A condition that {Owner.GetType().Name} on {Owner.Object.Path} waits for failed", error);
            Stop();
            return false;
        }
    }

    void CleanUp()
    {
        try
        {
            steps.Dispose();
        }
        catch (Exception error)
        {
            Log.Error($"The clean-up of a sequence of {Owner.GetType().Name} on {Owner.Object.Path} failed", error);
        }
    }
}
