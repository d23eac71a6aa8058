namespace Engine;

/// <summary>One loaded scene. A reload of the same scene is another one.</summary>
public sealed class Scene
{
    internal readonly List<SceneObject> roots = [];

    internal Scene(SceneRecipe recipe, int index)
    {
        Name = recipe.Name;
        Index = index;
    }

    public string Name { get; }

    /// <summary>Its index in the game's scene list; -1 for the scene that holds surviving objects.</summary>
    public int Index { get; }

    /// <summary>False as soon as the scene starts to unload.</summary>
    public bool IsLoaded { get; internal set; } = true;

    public IReadOnlyList<SceneObject> Roots => roots;

    /// <summary>Adds a root object with one component.</summary>
    public T Add<T>(Action<T>? setUp = null) where T : Component, new() =>
        new SceneObject(typeof(T).Name).Add(setUp);

    public SceneObject AddObject(string name) => new(name);
}

/// <summary>A scene's name and the code that builds it.</summary>
public sealed record SceneRecipe(string Name, Action<Scene> Build);
