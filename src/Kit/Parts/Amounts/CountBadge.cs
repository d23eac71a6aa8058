namespace UiKit;

/// <summary>A count or a short word on the corner of something. Without a text it isn't there.</summary>
public sealed partial class CountBadge : Component, ILanguageChanged
{
    bool isSeen;

    public Phrase Text
    {
        get;
        set
        {
            var hasChanged = field != value;
            field = value;
            Refresh();
            if (hasChanged && isSeen && value != "")
                this.Pop();
        }
    }

    /// <summary>Shows a number; none at 0.</summary>
    public int Count
    {
        set => Text = value > 0 ? value.ToString(CultureInfo.InvariantCulture) : "";
    }

    /// <summary>Red asks for attention, blue counts.</summary>
    public SKColor Color
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    } = Palette.Red;

    public void LanguageChanged() => Refresh();

    protected override void WhenStarted() => isSeen = true;

    protected override void CopyFrom(Component original)
    {
        var other = (CountBadge)original;
        (Color, Text) = (other.Color, other.Text);
    }
}
