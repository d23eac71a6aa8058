namespace Engine;

/// <summary>Fades or disables everything below its object.</summary>
public sealed class Group : Component
{
    float alpha = 1;
    bool interactable = true;

    public float Alpha
    {
        get => alpha;
        set
        {
            alpha = Math.Clamp(value, 0, 1);
            Object.Redraw();
        }
    }

    /// <summary>Fades the subtree as one layer. Otherwise each element fades separately, which is cheaper but shows overlaps.</summary>
    public bool FadesWhole { get; set; }

    /// <summary>Set with an alpha of 0 for a subtree that will stay invisible, so that its art isn't painted ahead.</summary>
    public bool StaysHidden { get; set; }

    /// <summary>
    /// A drawing offset for the subtree, y up. Layouts and hit tests ignore it, so elements can slide in while the layout still
    /// changes.
    /// </summary>
    public Vector2 Shift
    {
        get;
        set
        {
            field = value;
            Object.Redraw();
        }
    }

    /// <summary>False: the controls below look and act disabled.</summary>
    public bool Interactable
    {
        get => interactable;
        set
        {
            if (interactable == value)
                return;

            interactable = value;
            ShowStates(Object);
        }
    }

    /// <summary>If false, touches pass through the whole subtree.</summary>
    public bool CatchesTouches { get; set; } = true;

    /// <summary>Ignores the settings of parent groups.</summary>
    public bool IgnoresParents { get; set; }

    /// <summary>The nearest enabled group on the object or its parents.</summary>
    internal static Group? On(SceneObject? at)
    {
        for (; at is not null; at = at.Parent)
        {
            if (at.Get<Group>() is { Enabled: true } group)
                return group;
        }

        return null;
    }

    /// <summary>The nearest parent group that applies to the object.</summary>
    internal static Group? Above(SceneObject at) => at.Get<Group>() is { Enabled: true, IgnoresParents: true } ? null : On(at.Parent);

    static void ShowStates(SceneObject at)
    {
        for (var i = 0; i < at.components.Count; i++)
            (at.components[i] as Control)?.ShowState();

        for (var i = 0; i < at.children.Count; i++)
            ShowStates(at.children[i]);
    }
}
