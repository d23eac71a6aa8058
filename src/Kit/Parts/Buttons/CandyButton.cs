namespace UiKit;

/// <summary>A candy button: a glossy face that sinks under the finger, with a sign, a text or both on it.</summary>
public partial class CandyButton : Button, IResized
{
    /// <summary>The colour of its enamel.</summary>
    public SKColor Color
    {
        get => BodyArt.Color;
        set => BodyArt = BodyArt with { Color = value };
    }

    /// <summary>The whole look of its enamel: colour, radius, lip. Its size follows the button's own.</summary>
    public ButtonArt BodyArt { get; set => Show(out field, value); } = new(440, 128, Palette.Green);

    public Phrase Text { get; set => Show(out field, value); }

    /// <summary>0 = what suits the button's height.</summary>
    public float TextSize { get; set => Show(out field, value); }

    /// <summary>The picture left of the text, or alone in the middle.</summary>
    public Sign? Sign { get; set => Show(out field, value); }

    /// <summary>0 = what suits the button's height.</summary>
    public float SignLength { get; set => Show(out field, value); }

    /// <summary>Never grey: whoever has to wait a moment before he may tap it needn't see that.</summary>
    public bool StaysBright { get; set => Show(out field, value); }

    /// <summary>What is heard when it is tapped.</summary>
    public string TapSound { get; set; } = "button";

    public override void PointerClick(PointerEvent pointer)
    {
        this.Sound(IsInteractable ? TapSound : "button-closed");
        base.PointerClick(pointer);
    }

    public void Resized() => Refresh();

    protected override void CopyFrom(Component original)
    {
        base.CopyFrom(original);
        var other = (CandyButton)original;
        (BodyArt, Text, TextSize, Sign, SignLength, TapSound) = (other.BodyArt, other.Text, other.TextSize, other.Sign, other.SignLength, other.TapSound);
    }

    void Follow(ControlState state)
    {
        Refresh();
        Body.Press(state == ControlState.Pressed);
    }

    void Show<T>(out T field, T value)
    {
        field = value;
        Refresh();
    }
}
