namespace UiKit;

/// <summary>A countdown: a clock icon and the time on a pill that fits its text.</summary>
public sealed partial class TimeChip : Component, ILanguageChanged
{
    public Phrase Text { get; set => Show(out field, value); }

    public SKColor Color { get; set => Show(out field, value); } = Palette.EventPill;

    /// <summary>Turns it red, for the last hour.</summary>
    public bool IsUrgent { get; set => Show(out field, value); }

    public void LanguageChanged() => Refresh();

    void Show<T>(out T field, T value)
    {
        field = value;
        Refresh();
    }
}
