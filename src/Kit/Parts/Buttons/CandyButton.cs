namespace UiKit;

/// <summary>The standard glossy button, with an icon, a text or both.</summary>
public partial class CandyButton : Button, IResized
{
    public SKColor Color
    {
        get => BodyArt.Color;
        set => BodyArt = BodyArt with { Color = value };
    }

    /// <summary>Colour, radius and lip. The size is taken from the object.</summary>
    public ButtonArt BodyArt { get; set => Show(out field, value); } = new(440, 128, Palette.Green);

    public Phrase Text { get; set => Show(out field, value); }

    /// <summary>0 derives it from the button's height.</summary>
    public float TextSize { get; set => Show(out field, value); }

    /// <summary>The icon left of the text, or centred if there is no text.</summary>
    public Sign? Sign { get; set => Show(out field, value); }

    /// <summary>0 derives it from the button's height.</summary>
    public float SignLength { get; set => Show(out field, value); }

    /// <summary>Keeps its colour while disabled, for buttons that are blocked only briefly.</summary>
    public bool StaysBright { get; set => Show(out field, value); }

    public string TapSound { get; set; } = "button";

    public void Resized() => Refresh();

    /// <summary>For a button that turns grey in a frame with much other work.</summary>
    public void PaintDisabledSoon()
    {
        var look = LookIn(ControlState.Disabled);
        Screen.PaintSoon(look.Narrow);
        if (SignOn(look) is { } sign)
            Screen.PaintSoon(sign);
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
