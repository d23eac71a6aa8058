namespace Engine;

/// <summary>Every component that stands in a loaded scene, by each class and interface it can be asked for.</summary>
sealed class InstanceTable
{
    readonly Dictionary<Type, Entry> entries = [];

    public void Add(Component component)
    {
        foreach (var type in component.kind.FoundAs)
            EntryOf(type).Standing.Add(component);
    }

    public void Created(Component component)
    {
        foreach (var type in component.kind.FoundAs)
            EntryOf(type).Created.Add(component);
    }

    public void Remove(Component component)
    {
        foreach (var type in component.kind.FoundAs)
        {
            var entry = EntryOf(type);
            entry.Standing.Remove(component);
            entry.Created.Remove(component);
        }
    }

    /// <summary>The one created last, else the first that stands.</summary>
    public Component? Find(Type type)
    {
        if (!entries.TryGetValue(type, out var entry))
            return null;

        return entry.Created.Count > 0 ? entry.Created[^1]
            : entry.Standing.Count > 0 ? entry.Standing[0]
            : null;
    }

    public Component? FindCreated(Type type) =>
        entries.TryGetValue(type, out var entry) && entry.Created.Count > 0 ? entry.Created[^1] : null;

    public IReadOnlyList<Component> AllOf(Type type) => entries.TryGetValue(type, out var entry) ? entry.Standing : Array.Empty<Component>();

    Entry EntryOf(Type type)
    {
        if (!entries.TryGetValue(type, out var entry))
            entries[type] = entry = new Entry();

        return entry;
    }

    sealed class Entry
    {
        public readonly List<Component> Standing = [];
        public readonly List<Component> Created = [];
    }
}
