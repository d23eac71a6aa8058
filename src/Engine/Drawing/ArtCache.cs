namespace Engine;

/// <summary>Caches painted art. Above its capacity, the least recently used pictures are evicted, but none that is on screen.</summary>
public sealed class ArtCache(long capacityBytes = 30 << 20) : IDisposable
{
    readonly PaintQueue workers = new();
    readonly Dictionary<(Art Art, float Scale), LinkedListNode<Entry>> entries = [];
    readonly LinkedList<Entry> latestFirst = [];
    readonly Dictionary<(Art Art, float Scale), Painting> pending = [];
    long usedBytes;
    long frame;

    /// <summary>How many pictures were painted so far.</summary>
    public int PaintCount { get; private set; }

    /// <summary>How many pictures it holds.</summary>
    public int Count => entries.Count;

    /// <summary>The size of all pictures that were evicted so far.</summary>
    public long EvictedBytes { get; private set; }

    /// <summary>True while worker threads have pictures to paint.</summary>
    public bool IsPainting
    {
        get
        {
            // A failed painting stays, to throw when it is drawn.
            foreach (var painting in pending.Values)
            {
                if (!painting.IsDone || painting.Picture is not null)
                    return true;
            }

            return false;
        }
    }

    /// <summary>The picture at a scale in pixels per unit. Don't keep it: it may be evicted.</summary>
    public ArtPicture Get(Art art, float scale) => FindCached(art, scale) ?? Add(art, scale);

    /// <summary>Like <see cref="Get"/>, but null if that would paint or wait.</summary>
    public ArtPicture? Find(Art art, float scale) => FindCached(art, scale) ?? (IsReady(art, scale) ? Add(art, scale) : null);

    /// <summary>True if the picture is cached or being painted.</summary>
    public bool Has(Art art, float scale) => entries.ContainsKey((art, scale)) || pending.ContainsKey((art, scale));

    /// <summary>True if <see cref="Get"/> would neither paint nor wait.</summary>
    public bool IsReady(Art art, float scale) =>
        entries.ContainsKey((art, scale)) || (pending.TryGetValue((art, scale), out var painting) && painting.IsDone);

    /// <summary>Paints on a worker thread. <see cref="Get"/> waits for it, or paints it itself if no worker has started yet.</summary>
    /// <param name="isUrgent">Goes ahead of art that is only expected.</param>
    public void PaintSoon(Art art, float scale, bool isUrgent = false)
    {
        if (entries.ContainsKey((art, scale)))
            return;

        if (!pending.TryGetValue((art, scale), out var painting))
            pending[(art, scale)] = painting = new Painting(art, scale);
        else if (painting.IsUrgent || !isUrgent)
            return;

        painting.IsUrgent = isUrgent;
        workers.Add(painting, isUrgent);
    }

    /// <summary>Drops the picture. One that a worker is still painting is left to the garbage collector.</summary>
    public void Remove(Art art, float scale)
    {
        if (entries.TryGetValue((art, scale), out var node))
            Evict(node);
        else if (pending.Remove((art, scale), out var painting))
            painting.Picture?.Dispose();
    }

    /// <summary>Call after each drawn frame. Evicts pictures that this frame didn't use.</summary>
    /// <param name="scale">The frame's pixels per unit. Above 1, the capacity grows with the pictures.</param>
    public void EndFrame(float scale = 1)
    {
        // Finished pictures count towards the capacity, even if nobody asks for them.
        foreach (var (key, painting) in pending)
        {
            if (painting.Picture is { } picture && pending.Remove(key))
                Store(key, picture);
        }

        var capacity = (long)(capacityBytes * Math.Max(1.0, scale * scale));
        while (usedBytes > capacity && latestFirst.Last is { } oldest && oldest.Value.LastFrame < frame)
            Evict(oldest);

        frame++;
    }

    public void Dispose()
    {
        foreach (var entry in latestFirst)
            entry.Picture.Dispose();

        foreach (var painting in pending.Values)
            painting.Picture?.Dispose();

        workers.Clear();
        pending.Clear();
        entries.Clear();
        latestFirst.Clear();
        usedBytes = 0;
    }

    ArtPicture? FindCached(Art art, float scale)
    {
        if (!entries.TryGetValue((art, scale), out var node))
            return null;

        node.ValueRef.LastFrame = frame;
        if (node != latestFirst.First)
        {
            latestFirst.Remove(node);
            latestFirst.AddFirst(node);
        }

        return node.Value.Picture;
    }

    ArtPicture Add(Art art, float scale)
    {
        var picture = pending.Remove((art, scale), out var painting) ? painting.Take() : new ArtPicture(art, scale);
        Store((art, scale), picture);
        return picture;
    }

    void Store((Art, float) key, ArtPicture picture)
    {
        entries[key] = latestFirst.AddFirst(new Entry(key, picture, frame));
        PaintCount++;
        usedBytes += picture.Bytes;
    }

    void Evict(LinkedListNode<Entry> node)
    {
        latestFirst.Remove(node);
        entries.Remove(node.Value.Key);
        EvictedBytes += node.Value.Picture.Bytes;
        usedBytes -= node.Value.Picture.Bytes;
        node.Value.Picture.Dispose();
    }

    record struct Entry((Art, float) Key, ArtPicture Picture, long LastFrame);
}
