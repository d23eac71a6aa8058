namespace Engine;

/// <summary>
/// The pictures of all art drawn lately, so that nothing is painted twice. Those not drawn for the longest time
/// go when the room is used up, for instance after the window changed its size.
/// </summary>
public sealed class ArtCache(long room = 256 << 20) : IDisposable
{
    readonly Dictionary<(Art Art, float Scale), LinkedListNode<Entry>> entries = [];
    readonly LinkedList<Entry> latestFirst = [];
    readonly Dictionary<(Art Art, float Scale), Task<ArtPicture>> begun = [];
    long used;

    /// <summary>The picture of a piece at a scale, in pixels per unit. Ask again in every frame instead of keeping it.</summary>
    public ArtPicture Get(Art art, float scale)
    {
        if (!entries.TryGetValue((art, scale), out var node))
            return Add(art, scale);

        if (node != latestFirst.First)
        {
            latestFirst.Remove(node);
            latestFirst.AddFirst(node);
        }

        return node.Value.Picture;
    }

    /// <summary>Whether its picture is there, or will be in a moment.</summary>
    public bool Has(Art art, float scale) => entries.ContainsKey((art, scale)) || begun.ContainsKey((art, scale));

    /// <summary>Lets another core paint what will be needed. Whoever comes too early waits for it.</summary>
    public void PaintSoon(Art art, float scale)
    {
        if (!Has(art, scale))
            begun[(art, scale)] = Task.Run(() => new ArtPicture(art, scale));
    }

    public void Dispose()
    {
        foreach (var entry in latestFirst)
            entry.Picture.Dispose();

        foreach (var painting in begun.Values)
            painting.ContinueWith(static painted => painted.Result.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);

        begun.Clear();
        entries.Clear();
        latestFirst.Clear();
        used = 0;
    }

    ArtPicture Add(Art art, float scale)
    {
        var picture = begun.Remove((art, scale), out var painting) ? painting.GetAwaiter().GetResult() : new ArtPicture(art, scale);
        Keep((art, scale), picture);
        return picture;
    }

    void Keep((Art, float) key, ArtPicture picture)
    {
        entries[key] = latestFirst.AddFirst(new Entry(key, picture));
        used += picture.Bytes;
        while (used > room && latestFirst.Last is { } oldest && oldest != latestFirst.First)
            Drop(oldest);
    }

    void Drop(LinkedListNode<Entry> node)
    {
        latestFirst.Remove(node);
        entries.Remove(node.Value.Key);
        used -= node.Value.Picture.Bytes;
        node.Value.Picture.Dispose();
    }

    readonly record struct Entry((Art, float) Key, ArtPicture Picture);
}
