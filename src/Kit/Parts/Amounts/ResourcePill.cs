namespace UiKit;

/// <summary>A resource counter: icon, amount and an optional plus button.</summary>
public sealed partial class ResourcePill : Button, IResized
{
    const float RollSeconds = 0.6f;

    Tween? roll;
    long shown;

    /// <summary>Shown at once; <see cref="RollTo"/> counts up instead.</summary>
    public long Value
    {
        get;
        set
        {
            if (value == field && roll is { IsAlive: true })
                return;

            roll?.Kill();
            field = value;
            Count(value);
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

    /// <summary>Counts up or down to a new amount.</summary>
    public Tween RollTo(long value)
    {
        var from = shown;
        roll?.Kill();
        Value = value;
        Count(from);
        return roll = Tweens.Value(this, 0, 1, RollSeconds, share => Count(from + (long)((value - from) * (double)share))).UntilTap();
    }

    /// <summary>Pulses when a flying reward arrives.</summary>
    public void Receive() => body.Beat();

    public void Resized() => Refresh();

    protected override void CopyFrom(Component original)
    {
        base.CopyFrom(original);
        var other = (ResourcePill)original;
        (Format, SellsMore, Value, Text) = (other.Format, other.SellsMore, other.Value, other.Text);
    }

    void Count(long value)
    {
        shown = value;
        label.Text = Format(value);
    }
}
