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

    /// <summary>Its place in the program's list of scenes; -1 for the place of the survivors.</summary>
    public int Index { get; }

    /// <summary>False from the moment on which the scene begins to end.</summary>
    public bool IsLoaded { get; internal set; } = true;

    public IReadOnlyList<SceneObject> Roots => roots;

    /// <summary>Adds an object of its own for one component: most parts of a scene are one line.</summary>
    public T Add<T>(Action<T>? setUp = null) where T : Component, new() =>
        new SceneObject(typeof(T).Name).Add(setUp);

    public SceneObject AddObject(string name) => new(name);
}

/// <summary>A scene's name and what it is made of.</summary>
public sealed record SceneRecipe(string Name, Action<Scene> Build);
