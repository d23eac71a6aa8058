namespace Quenmarsh.Vellacor.Endless;

/// <summary>The heart counter. The count is shown in the pill, or on the heart icon when the pill shows the timer.</summary>
public sealed partial class HeartPill : Component
{
    public bool ShowsTimer { get; set => Show(out field, value); }

    public string Count { get; set => Show(out field, value); } = "";

    /// <summary>Time until the next heart, or until endless hearts end.</summary>
    public Phrase Time { get; set => Show(out field, value); }

    public bool IsEndless { get; set => Show(out field, value); }

    /// <summary>The target of flying hearts.</summary>
    public SceneObject Icon => pill.Icon;

    public ResourcePill Pill => pill;

    void Show<T>(out T field, T value)
    {
        field = value;
        Refresh();
    }
}
