namespace Engine;

/// <summary>
/// A node of the scene tree, with a name, a transform, an active flag and components. Deactivating it deactivates its descendants
/// without changing their own flags.
/// </summary>
public sealed class SceneObject : IPlaced
{
    internal readonly List<SceneObject> children = [];
    internal readonly List<Component> components = [];
    internal SceneObject? parent;
    internal Scene? scene;
    internal LazyComponent? lazy;
    internal bool activeSelf = true;
    internal bool active;
    internal bool dying;
    internal bool hasTweens;
    internal bool isLayoutMarked;
    internal int layoutRound;
    internal Vector2 settledSize;
    internal bool hasPendingResize;

    /// <summary>A new object below <paramref name="parent"/>, or at the root of the scene that is being built or played.</summary>
    public SceneObject(string name, SceneObject? parent = null)
    {
        World = Runtime.Current.World;
        Name = name;
        Transform = new Transform(this);
        World.Place(this, parent);
    }

    public string Name { get; set; }

    public Transform Transform { get; }

    public SceneObject? Parent => parent;

    public IReadOnlyList<SceneObject> Children => children;

    /// <summary>The scene that holds the object, or the scene of surviving objects.</summary>
    public Scene Scene => Root.scene!;

    /// <summary>The object's own active flag.</summary>
    public bool ActiveSelf => activeSelf;

    /// <summary>True if the object and all its ancestors are active.</summary>
    public bool IsActive => active;

    public bool IsDestroyed { get; internal set; }

    /// <summary>The layer name used for picking.</summary>
    public string? Layer { get; set; }

    /// <summary>A deactivated object is still drawn until this tween ends. It gets no callbacks or touches meanwhile.</summary>
    public Tween? ClosingTween { get; set; }

    SceneObject IPlaced.Object => this;

    internal World World { get; }

    SceneObject Root
    {
        get
        {
            var top = this;
            while (top.parent is { } above)
                top = above;

            return top;
        }
    }

    /// <summary>Creates an object and builds all its content before any callback runs.</summary>
    public static SceneObject Create(string name, SceneObject? parent, Action<SceneObject> build)
    {
        var world = Runtime.Current.World;
        world.BeginBuilding();
        var created = new SceneObject(name, parent);
        try
        {
            build(created);
        }
        finally
        {
            world.EndBuilding(created);
        }

        return created;
    }

    public override string ToString() => Name;

    /// <summary>Names from the root down, for the log.</summary>
    public string Path => parent is null ? Name : $"{parent.Path}/{Name}";

    public SceneObject AddChild(string name) => new(name, this);

    /// <summary>Adds a component and builds its look. On an active object its callbacks run inside the call.</summary>
    /// <param name="setUp">Sets values before <c>BuildLook</c> runs.</param>
    public T Add<T>(Action<T>? setUp = null) where T : Component, new()
    {
        var component = new T();
        World.Attach(this, component, setUp is null ? null : added => setUp((T)added));
        return component;
    }

    /// <summary>
    /// Adds a component that is built only when this object first becomes active or somebody looks it up by its own class, a base
    /// or an interface. Components inside it can't be found before that. An object holds one lazy component at most.
    /// </summary>
    public void AddLazy<T>(Action<T>? setUp = null) where T : Component, new()
    {
        if (active || dying || lazy is not null)
        {
            Add(setUp);
            return;
        }

        lazy = new LazyComponent(this, typeof(T), () => Add(setUp));
        World.Instances.Add(lazy);
    }

    public Component Add(Type type)
    {
        var component = (Component)Activator.CreateInstance(type, nonPublic: true)!;
        World.Attach(this, component, null);
        return component;
    }

    public T? Get<T>() where T : class
    {
        foreach (var component in components)
        {
            if (component is T found)
                return found;
        }

        return lazy is not null && lazy.Is<T>() && lazy.TryBuild() ? Get<T>() : null;
    }

    public T? GetInParents<T>(bool hidden = true) where T : class
    {
        for (var current = this; current is not null; current = current.parent)
        {
            if ((hidden || current.active) && current.Get<T>() is { } found)
                return found;
        }

        return null;
    }

    /// <summary>The first one on this object or below it, depth first.</summary>
    public T? GetInChildren<T>(bool hidden = true) where T : class
    {
        if (!hidden && !active)
            return null;

        if (Get<T>() is { } own)
            return own;

        foreach (var child in children)
        {
            if (child.GetInChildren<T>(hidden) is { } found)
                return found;
        }

        return null;
    }

    public List<T> AllInChildren<T>(bool hidden = true) where T : class
    {
        var found = new List<T>();
        Collect(found, hidden);
        return found;
    }

    /// <summary>The first object of that name below this one, depth first, hidden ones included.</summary>
    public SceneObject? Find(string name)
    {
        foreach (var child in children)
        {
            if (child.Name == name)
                return child;

            if (child.Find(name) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Shows or hides the object. All callbacks of everything below it run inside the call.</summary>
    public void SetActive(bool on)
    {
        if (activeSelf == on || dying)
            return;

        activeSelf = on;
        World.LayoutChanged(parent);
        World.Refresh(this);
    }

    /// <param name="keepPlace">Keeps the position on screen; otherwise the local values are kept.</param>
    public void SetParent(SceneObject? newParent, bool keepPlace = true)
    {
        if (dying || newParent is { dying: true } || newParent == parent)
            return;

        if (newParent?.IsIn(this) == true)
            throw new ArgumentException($"{Path} can't move into itself", nameof(newParent));

        var place = keepPlace ? Transform.WorldPlace : default;
        var (isFlat, seen) = keepPlace ? (ScreenPlaces.IsFlat(this), this.OnScreen()) : default;
        World.Place(this, newParent);
        if (keepPlace)
            Transform.WorldPlace = place;

        if (keepPlace && ScreenPlaces.IsFlat(this) != isFlat)
            Transform.Position = isFlat ? Camera.Main!.ToWorld(seen) : new Vector3(seen, 0);

        World.Refresh(this);
    }

    /// <summary>Position among the siblings: later ones are drawn on top.</summary>
    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            if (dying)
                return;

            var siblings = Siblings;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            World.LayoutChanged(parent);
        }
    }

    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;

    public void SetAsFirstSibling() => SiblingIndex = 0;

    /// <summary>Keeps this object, with all below it, when another scene is loaded.</summary>
    public void Survive() => World.KeepAcrossLoads(this);

    /// <summary>Deactivates it and removes it from look-ups and layouts at once; <c>WhenDestroyed</c> follows at the end of the frame.</summary>
    public void Destroy() => World.Destroy(this, atOnce: false);

    public void DestroyNow() => World.Destroy(this, atOnce: true);

    internal bool TakesPartInLayout => activeSelf && !dying && Get<LayoutElement>() is not { Enabled: true, IgnoresLayout: true };

    /// <summary>Requests a redraw if the object is visible.</summary>
    internal void Redraw()
    {
        var screen = World.Runtime.Screen;
        if (screen.NeedsDrawing || (screen.IsMovingScenery && screen.HasMovedScenery))
            return;

        var isSeen = active;
        for (var at = this; at is not null; at = at.parent)
        {
            isSeen |= at.ClosingTween is { IsAlive: true };
            if (at.Get<Canvas>() is { IsDrawn: false })
                return;
        }

        if (screen.IsMovingScenery)
            screen.HasMovedScenery = isSeen;
        else
            screen.NeedsDrawing = isSeen;
    }

    /// <summary>True if this is that object or one of its descendants.</summary>
    internal bool IsIn(SceneObject? top)
    {
        for (var at = this; at is not null; at = at.parent)
        {
            if (at == top)
                return true;
        }

        return false;
    }

    internal List<SceneObject> Siblings => parent?.children ?? scene!.roots;

    void Collect<T>(List<T> found, bool hidden) where T : class
    {
        if (!hidden && !active)
            return;

        if (lazy is not null && lazy.Is<T>())
            lazy.TryBuild();

        foreach (var component in components)
        {
            if (component is T match)
                found.Add(match);
        }

        foreach (var child in children)
            child.Collect(found, hidden);
    }
}
