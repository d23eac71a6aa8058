namespace Engine;

/// <summary>Fades, or takes out of play, everything below its object.</summary>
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

    /// <summary>
    /// Fades as one picture. Otherwise each thing fades by itself, and what it covers shines through. That costs less, and isn't seen
    /// where little overlaps.
    /// </summary>
    public bool FadesWhole { get; set; }

    /// <summary>
    /// Everything below is seen so far from its place, y up. Layouts and touches know nothing of it, so that things can come in
    /// from aside while their places are still being settled.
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

    /// <summary>False: touches fall through everything below.</summary>
    public bool CatchesTouches { get; set; } = true;

    /// <summary>Takes nothing over from groups above.</summary>
    public bool IgnoresParents { get; set; }

    /// <summary>The nearest one that holds for an object: its own, or one above it.</summary>
    internal static Group? On(SceneObject? at)
    {
        for (; at is not null; at = at.Parent)
        {
            if (at.Get<Group>() is { Enabled: true } group)
                return group;
        }

        return null;
    }

    /// <summary>The nearest one above an object from which it takes something over.</summary>
    internal static Group? Above(SceneObject at) => at.Get<Group>() is { Enabled: true, IgnoresParents: true } ? null : On(at.Parent);

    protected override void CopyFrom(Component original)
    {
        var other = (Group)original;
        (Alpha, FadesWhole, Shift) = (other.Alpha, other.FadesWhole, other.Shift);
        (Interactable, CatchesTouches, IgnoresParents) = (other.Interactable, other.CatchesTouches, other.IgnoresParents);
    }

    static void ShowStates(SceneObject at)
    {
        for (var i = 0; i < at.components.Count; i++)
            (at.components[i] as Control)?.ShowState();

        for (var i = 0; i < at.children.Count; i++)
            ShowStates(at.children[i]);
    }
}
