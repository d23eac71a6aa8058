namespace Quenmarsh.Vellacor.Endless;

/// <summary>The player's hearts on a page. The number stands in the pill, or on the heart where the pill tells the time.</summary>
public sealed partial class HeartPill : Component
{
    public bool ShowsTimer { get; set => Show(out field, value); }

    public string Count { get; set => Show(out field, value); } = "";

    /// <summary>Until the next heart comes, or until endless ones end.</summary>
    public Phrase Time { get; set => Show(out field, value); }

    /// <summary>Hearts don't run out for a while.</summary>
    public bool IsEndless { get; set => Show(out field, value); }

    /// <summary>Where hearts fly to.</summary>
    public SceneObject Icon => pill.Icon;

    void Show<T>(out T field, T value)
    {
        field = value;
        Refresh();
    }
}
