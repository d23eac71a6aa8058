namespace Engine;

/// <summary>
/// What a sequence yields to wait for. A plain number is seconds of game time; a tween, a sequence or a task is waited for
/// until it ends, however it ends.
/// </summary>
public readonly struct Wait
{
    internal readonly WaitKind Kind;
    internal readonly float Amount;
    internal readonly object? Subject;

    Wait(WaitKind kind, float amount = 0, object? subject = null)
    {
        Kind = kind;
        Amount = amount;
        Subject = subject;
    }

    public static Wait NextFrame => default;

    /// <summary>After everything of this frame has run, before it is drawn.</summary>
    public static Wait EndOfFrame => new(WaitKind.EndOfFrame);

    public static Wait Frames(int count) => new(WaitKind.Frames, count);

    public static Wait Seconds(float seconds) => new(WaitKind.Seconds, seconds);

    /// <summary>Seconds without the time scale. They don't advance while the window is minimised.</summary>
    public static Wait Unscaled(float seconds) => new(WaitKind.UnscaledSeconds, seconds);

    public static Wait Until(Func<bool> condition) => new(WaitKind.Condition, 0, condition);

    public static implicit operator Wait(float seconds) => Seconds(seconds);

    public static implicit operator Wait(Tween? tween) => new(WaitKind.Tween, 0, tween);

    public static implicit operator Wait(Sequence? sequence) => new(WaitKind.Sequence, 0, sequence);

    public static implicit operator Wait(Task? task) => new(WaitKind.Task, 0, task);
}

enum WaitKind : byte
{
    Frames,
    EndOfFrame,
    Seconds,
    UnscaledSeconds,
    Condition,
    Tween,
    Sequence,
    Task,
}
