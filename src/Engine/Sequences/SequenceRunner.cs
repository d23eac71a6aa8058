namespace Engine;

/// <summary>Steps all sequences of a run, in the order in which they were started.</summary>
sealed class SequenceRunner(Clock clock)
{
    readonly List<Sequence?> running = [];
    bool hasGaps;

    public Clock Clock { get; } = clock;

    public Sequence Start(Component owner, IEnumerator<Wait> steps)
    {
        var sequence = new Sequence(this, owner, steps);
        if (!owner.Object.IsActive || !owner.Exists())
        {
            sequence.Stop();
            return sequence;
        }

        running.Add(sequence);
        (owner.sequences ??= []).Add(sequence);
        sequence.Step();
        return sequence;
    }

    public void StopAll(Component owner)
    {
        if (owner.sequences is not { Count: > 0 } own)
            return;

        // Clean-up code may start or stop others, so the list is emptied from its front.
        for (var left = own.Count; left > 0 && own.Count > 0; left--)
            own[0].Stop();
    }

    public void Forget(Sequence sequence)
    {
        sequence.Owner.sequences?.Remove(sequence);
        var place = running.IndexOf(sequence);
        if (place < 0)
            return;

        running[place] = null;
        hasGaps = true;
    }

    public void Step(bool endOfFrame)
    {
        if (hasGaps)
        {
            running.RemoveAll(static sequence => sequence is null);
            hasGaps = false;
        }

        // Sequences started during this loop have already had their first step.
        var count = running.Count;
        for (var i = 0; i < count; i++)
        {
            if (running[i] is { } sequence && sequence.IsDue(Clock, endOfFrame) && sequence.IsRunning)
                sequence.Step();
        }
    }
}
