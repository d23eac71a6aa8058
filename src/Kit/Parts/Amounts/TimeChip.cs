namespace UiKit;

/// <summary>How long something lasts: a clock and the time on a pill that is as wide as its text.</summary>
public sealed partial class TimeChip : Component, ILanguageChanged
{
    public Phrase Text { get; set => Show(out field, value); }

    public SKColor Color { get; set => Show(out field, value); } = Palette.EventPill;

    /// <summary>The last hour is running.</summary>
    public bool IsUrgent { get; set => Show(out field, value); }

    public void LanguageChanged() => Refresh();

    protected override void CopyFrom(Component original)
    {
        var other = (TimeChip)original;
        (Color, IsUrgent, Text) = (other.Color, other.IsUrgent, other.Text);
    }

    void Show<T>(out T field, T value)
    {
        field = value;
        Refresh();
    }
}
