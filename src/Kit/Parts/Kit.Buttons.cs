namespace UiKit;

/// <summary>Buttons, with press animation and click sound.</summary>
partial class Kit
{
    /// <summary>The standard button. Use green for the one main action of a screen.</summary>
    public static CandyButton Button(SceneObject parent, Phrase text, SKColor? color = null, float width = 440, float height = 128, float textSize = 0) =>
        New<CandyButton>(parent, text, width, height, button =>
        {
            button.BodyArt = new ButtonArt(width, height, color ?? Palette.Green);
            (button.Text, button.TextSize) = (text, textSize);
        });

    /// <summary>A button with a picture left of its text.</summary>
    public static CandyButton Button(SceneObject parent, Sign sign, Phrase text, SKColor? color = null, float width = 440, float height = 128, float textSize = 0)
    {
        var button = Button(parent, text, color, width, height, textSize);
        button.Sign = sign;
        return button;
    }

    /// <summary>A square button with a picture only.</summary>
    public static CandyButton IconButton(SceneObject parent, Sign sign, SKColor? color = null, float side = 92) =>
        New<CandyButton>(parent, "Button", side, side, button =>
        {
            button.BodyArt = new ButtonArt(side, side, color ?? Palette.Blue) { Radius = 0.33f * side };
            button.Sign = sign;
        });

    public static CandyButton CloseButton(SceneObject parent, float side = 88)
    {
        var button = IconButton(parent, Glyph.Close, Palette.Red, side);
        button.Object.Name = "Close";
        return button;
    }

    /// <summary>The cream tile of a booster. It shows a count, a plus or a lock.</summary>
    public static TileButton TileButton(SceneObject parent, Sign content, int count = 0, float side = 152) =>
        New<TileButton>(parent, "Tile", side, side, button =>
        {
            button.BodyArt = ButtonArt.Booster(side);
            (button.Content, button.Count) = (content, count);
        });

    /// <summary>The button of an event, with its remaining time.</summary>
    public static HomeButton HomeButton(SceneObject parent, Sign sign, SKColor color, Phrase time = default, float side = 140) =>
        New<HomeButton>(parent, "Event", side, side, button =>
        {
            button.BodyArt = new ButtonArt(side, side, color) { Radius = 0.315f * side };
            (button.Hero, button.Time) = (sign, time);
        });

    /// <summary>A button with a gold price.</summary>
    public static CandyButton PriceButton(SceneObject parent, Phrase price, SKColor? color = null, float width = 270, float height = 112) =>
        Button(parent, Icon.Coin, price, color, width, height, 0.46f * height);

    /// <summary>A button for a rewarded ad.</summary>
    public static CandyButton AdButton(SceneObject parent, Phrase text, SKColor? color = null, float width = 270, float height = 112) =>
        Button(parent, Sign.Video, text, color, width, height, 0.42f * height);
}
