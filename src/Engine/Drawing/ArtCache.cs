namespace Engine;

/// <summary>
/// The pictures of all art drawn lately, so that nothing is painted twice. Those not drawn for the longest time
/// go when the room is used up, for instance after the window changed its size.
/// </summary>
public sealed class ArtCache(long room = 256 << 20) : IDisposable
{
    readonly Dictionary<(Art Art, float Scale), LinkedListNode<Entry>> entries = [];
    readonly LinkedList<Entry> latestFirst = [];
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

    public void Dispose()
    {
        foreach (var entry in latestFirst)
            entry.Picture.Dispose();

        entries.Clear();
        latestFirst.Clear();
        used = 0;
    }

    ArtPicture Add(Art art, float scale)
    {
        var picture = new ArtPicture(art, scale);
        entries[(art, scale)] = latestFirst.AddFirst(new Entry((art, scale), picture));
        used += picture.Bytes;
        while (used > room && latestFirst.Last is { } oldest && oldest != latestFirst.First)
            Drop(oldest);

        return picture;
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
