namespace Engine;

/// <summary>Paints pictures on worker threads; those that the window waits for go first.</summary>
sealed class PaintQueue
{
    /// <summary>Most of the cores stay free for the frames. Without a GPU these need them all, and more workers gain no time.</summary>
    static readonly int mostWorkers = Math.Max(2, Environment.ProcessorCount * 3 / 8);

    /// <summary>Art that nobody waits for may not slow the frames in which a page enters.</summary>
    const int MostWorkersForLater = 1;

    readonly Lock gate = new();
    readonly Queue<Painting> urgent = [];
    readonly Queue<Painting> later = [];
    int workers;

    /// <summary>A painting may be added again as urgent; it is painted once.</summary>
    public void Add(Painting painting, bool isUrgent)
    {
        lock (gate)
        {
            (isUrgent ? urgent : later).Enqueue(painting);
            if (workers == mostWorkers)
                return;

            workers++;
        }

        Task.Run(Work);
    }

    /// <summary>Forgets what no worker has begun.</summary>
    public void Clear()
    {
        lock (gate)
        {
            urgent.Clear();
            later.Clear();
        }
    }

    void Work()
    {
        while (Next() is { } painting)
            painting.Finish();
    }

    Painting? Next()
    {
        lock (gate)
        {
            if (urgent.TryDequeue(out var painting) || (workers <= MostWorkersForLater && later.TryDequeue(out painting)))
                return painting;

            workers--;
            return null;
        }
    }
}
