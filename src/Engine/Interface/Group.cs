namespace Engine;

/// <summary>Fades, or takes out of play, everything below its object.</summary>
public sealed class Group : Component
{
    float alpha = 1;

    public float Alpha
    {
        get => alpha;
        set
        {
            alpha = Math.Clamp(value, 0, 1);
            Object.World.Runtime.Screen.NeedsDrawing = true;
        }
    }

    /// <summary>False: the controls below look and act disabled.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>False: touches fall through everything below.</summary>
    public bool CatchesTouches { get; set; } = true;

    /// <summary>Takes nothing over from groups above.</summary>
    public bool IgnoresParents { get; set; }

    protected override void TakeOver(Component original)
    {
        var other = (Group)original;
        (Alpha, Interactable, CatchesTouches, IgnoresParents) = (other.Alpha, other.Interactable, other.CatchesTouches, other.IgnoresParents);
    }
}
