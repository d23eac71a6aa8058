namespace Engine;

/// <summary>Indexes the components of the loaded scenes by every class and interface they can be looked up as.</summary>
sealed class InstanceTable
{
    readonly Dictionary<Type, Entry> entries = [];

    public void Add(Component component)
    {
        foreach (var type in component.kind.FoundAs)
            EntryOf(type).Built.Add(component);
    }

    public void Add(LazyComponent lazy)
    {
        foreach (var type in lazy.Kind.FoundAs)
            EntryOf(type).Lazy.Add(lazy);
    }

    public void Created(Component component)
    {
        foreach (var type in component.kind.FoundAs)
            EntryOf(type).Created.Add(component);
    }

    /// <summary>Takes out a component that is marked destroyed. The lists are compacted in batches, so unloading a scene is linear.</summary>
    public void Remove(Component component)
    {
        foreach (var type in component.kind.FoundAs)
        {
            var entry = EntryOf(type);
            if (++entry.DestroyedCount > entry.Built.Count / 2)
                entry.Compact();
        }
    }

    public void Remove(LazyComponent lazy)
    {
        foreach (var type in lazy.Kind.FoundAs)
            EntryOf(type).Lazy.Remove(lazy);
    }

    /// <summary>The one created last, else the first one built, else the first lazy one, which is built now.</summary>
    public Component? Find(Type type)
    {
        if (Lookup(type) is not { } entry)
            return null;

        if (entry.Built.Count == 0 && entry.Lazy.Count > 0 && entry.Lazy[0].TryBuild())
            return Find(type);

        return entry.Created.Count > 0 ? entry.Created[^1]
            : entry.Built.Count > 0 ? entry.Built[0]
            : null;
    }

    public Component? FindCreated(Type type) => Lookup(type) is { Created: [.., var last] } ? last : null;

    /// <summary>All that are built; lazy ones are left out.</summary>
    public IReadOnlyList<Component> AllOf(Type type) => Lookup(type) is { } entry ? entry.Built : Array.Empty<Component>();

    public void BuildAllLazy(Type type)
    {
        var lazy = Lookup(type)?.Lazy;
        while (lazy is [var first, ..])
        {
            if (!first.TryBuild())
                return;
        }
    }

    Entry? Lookup(Type type)
    {
        if (entries.TryGetValue(type, out var entry) && entry.DestroyedCount > 0)
            entry.Compact();

        return entry;
    }

    Entry EntryOf(Type type)
    {
        if (!entries.TryGetValue(type, out var entry))
            entries[type] = entry = new Entry();

        return entry;
    }

    sealed class Entry
    {
        public readonly List<Component> Built = [];
        public readonly List<Component> Created = [];
        public readonly List<LazyComponent> Lazy = [];
        public int DestroyedCount;

        public void Compact()
        {
            Built.RemoveAll(static component => !component.Exists());
            Created.RemoveAll(static component => !component.Exists());
            DestroyedCount = 0;
        }
    }
}
