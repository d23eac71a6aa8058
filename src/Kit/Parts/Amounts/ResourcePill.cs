namespace UiKit;

/// <summary>A resource counter: icon, amount and an optional plus button.</summary>
public sealed partial class ResourcePill : Button, IResized
{
    public long Value
    {
        get;
        set
        {
            field = value;
            label.Text = Format(value);
        }
    }

    public Func<long, Phrase> Format { get; set; } = Kit.Amount;

    /// <summary>Replaces the amount with a word, such as "FULL".</summary>
    public Phrase Text
    {
        get => label.Text;
        set => label.Text = value;
    }

    /// <summary>Whether the plus shows.</summary>
    public bool SellsMore
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    /// <summary>Pulses when a flying reward arrives.</summary>
    public void Receive() => body.Beat();

    public void Resized() => Refresh();
}
