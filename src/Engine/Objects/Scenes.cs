namespace Engine;

/// <summary>Loads scenes and searches them.</summary>
public static class Scenes
{
    static World World => Runtime.Current.World;

    /// <summary>The scene being played; null only while none is loaded.</summary>
    public static Scene? Current => World.Current;

    public static int Count => Runtime.Current.Definition.Scenes.Count;

    /// <summary>Loads a scene at the end of this frame; the call returns first. Asking for the running one restarts it.</summary>
    public static void Load(int index)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(index);
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(index, Count);
        World.RequestLoad(index);
    }

    public static void Load(string name)
    {
        for (var i = 0; i < Count; i++)
        {
            if (Runtime.Current.Definition.Scenes[i].Name != name)
                continue;

            World.RequestLoad(i);
            return;
        }

        throw new ArgumentException($"There is no scene '{name}'", nameof(name));
    }

    public static void Reload() => World.RequestLoad(Current?.Index ?? 0);

    /// <summary>The first component of that class or interface in the loaded scenes.</summary>
    public static T? Find<T>(bool hidden = true) where T : class
    {
        if (hidden && World.Instances.AllOf(typeof(T)).Count == 0)
            return World.Instances.Find(typeof(T)) as T;

        foreach (var component in World.Instances.AllOf(typeof(T)))
        {
            if (hidden || component.Object.IsActive)
                return component as T;
        }

        return null;
    }

    public static List<T> All<T>(bool hidden = true) where T : class
    {
        if (hidden)
            World.Instances.BuildAllLazy(typeof(T));

        var found = new List<T>();
        foreach (var component in World.Instances.AllOf(typeof(T)))
        {
            if (hidden || component.Object.IsActive)
                found.Add((T)(object)component);
        }

        return found;
    }

    /// <summary>The first object of that name, depth first, hidden ones included.</summary>
    public static SceneObject? FindObject(string name)
    {
        foreach (var scene in new[] { World.Current, World.Survivors })
        {
            foreach (var root in scene?.Roots ?? [])
            {
                if (root.Name == name)
                    return root;

                if (root.Find(name) is { } found)
                    return found;
            }
        }

        return null;
    }
}
