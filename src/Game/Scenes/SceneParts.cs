namespace Composition;

/// <summary>What the installers need while a scene is being built.</summary>
public static class SceneParts
{
    const string PopupsName = "Popups";

    extension(Scene scene)
    {
        /// <summary>The canvas of all popups.</summary>
        public SceneObject Popups =>
            scene.Roots.FirstOrDefault(static root => root.Name == PopupsName) ?? Canvas.Add(PopupsName, CanvasLayers.Popups).Object;

        /// <summary>Adds a full-screen panel to the popups. It is built on first use and stays hidden until it is opened.</summary>
        public void AddPanel<T>() where T : Component, new() => scene.Popups.AddHidden<T>();

        /// <summary>A component that an earlier installer added to a root object.</summary>
        public T Part<T>() where T : Component =>
            scene.Roots.Select(static root => root.Get<T>()).FirstOrDefault(static part => part is not null)
            ?? throw new InvalidOperationException($"{typeof(T).Name} must be installed first");

        /// <summary>A registry that several installers fill; the first to ask creates it.</summary>
        public T PartOrNew<T>() where T : Component, new() =>
            scene.Roots.Select(static root => root.Get<T>()).FirstOrDefault(static part => part is not null) ?? scene.Add<T>();
    }

    /// <summary>Adds an inactive child that fills its parent and holds one lazily built component.</summary>
    /// <param name="setUp">Sets values before the component is built.</param>
    public static SceneObject AddHidden<T>(this SceneObject parent, Action<T>? setUp = null) where T : Component, new()
    {
        var child = parent.AddChild(typeof(T).Name);
        child.Transform.Fill();
        child.SetActive(false);
        child.AddLazy(setUp);
        return child;
    }
}
