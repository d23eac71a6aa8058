namespace Engine;

/// <summary>Labels that stand side by side. If one of them must shrink to fit, all shrink alike.</summary>
public sealed class LabelGroup
{
    readonly List<Label> labels = [];

    /// <summary>The largest part of their font sizes at which all visible labels fit.</summary>
    internal float Scale
    {
        get
        {
            var scale = 1f;
            foreach (var label in labels)
            {
                if (label.Object.IsActive)
                    scale = Math.Min(scale, label.FittingScale);
            }

            return scale;
        }
    }

    public void Add(params ReadOnlySpan<Label> added)
    {
        foreach (var label in added)
        {
            labels.Add(label);
            label.Group = this;
        }
    }

    internal void Redraw()
    {
        foreach (var label in labels)
            label.MoveLetters();
    }
}
