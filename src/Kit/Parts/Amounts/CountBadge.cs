namespace UiKit;

/// <summary>A badge with a count or a short word. Hidden while its text is empty.</summary>
public sealed partial class CountBadge : Component, ILanguageChanged
{
    bool hasStarted;

    public Phrase Text
    {
        get;
        set
        {
            var hasChanged = field != value;
            field = value;
            Refresh();
            if (hasChanged && hasStarted && value != "")
                this.Pop();
        }
    }

    /// <summary>0 hides the badge.</summary>
    public int Count
    {
        set => Text = value > 0 ? value.ToString(CultureInfo.InvariantCulture) : "";
    }

    /// <summary>Red for alerts, blue for counts.</summary>
    public SKColor Color
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    } = Palette.Red;

    public void LanguageChanged() => FitText();

    protected override void WhenStarted() => hasStarted = true;
}
