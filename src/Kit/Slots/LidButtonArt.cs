/*
 * Paints ButtonArt's plate, then either a centred word or a coin followed by a price. IsOff
 * switches plate, text style and coin together, so all three turn grey at once.
 */
namespace UiKit;

/// <summary>The button on a slot's lid, with a gold price or a word. Grey when unaffordable.</summary>
public sealed record LidButtonArt(string Text, bool IsPrice = false, bool IsOff = false) : Art
{
    const float Width = SlotPlan.Width - 24;
    const float Height = 72;

    ButtonArt Plate => IsOff ? ButtonArt.Disabled(Width, Height) : new(Width, Height, Palette.Green);

    TextStyle Style => IsOff ? ButtonArt.DisabledText(0.46f * Height) : ButtonArt.Text(0.46f * Height, Palette.Green);

    public override SKSize Size => new(Width, Height);

    /// <summary>
    /// The plate decides the margins, so they follow the state of the button.
    /// </summary>
    public override SKRect Bounds => Plate.Bounds;

    public override void Paint(SKCanvas canvas)
    {
        Plate.Paint(canvas);
        if (!IsPrice)
        {
            TextPainter.Draw(canvas, Text, Width / 2, Plate.FaceCentre, Style, maxWidth: Width - 24);
            return;
        }

        var coin = new IconArt(Icon.Coin, 0.6f * Height, 0.25f) { IsGrey = IsOff };
        // Centres coin, gap and price as one group: with Width 150, a coin of 40 and a text of 56,
        // it starts at (150 - 40 - 4 - 56) / 2 = 25.
        var left = (Width - coin.Length - 4 - TextPainter.Width(Text, Style)) / 2;
        canvas.DrawCentred(coin, left + coin.Length / 2, Plate.FaceCentre);
        TextPainter.Draw(canvas, Text, left + coin.Length + 4, Plate.FaceCentre, Style, TextAlign.Left);
    }
}
