/*
 * Draws the button section of the kit's sheet: a panel with a row of text buttons and, below it, a
 * row of buttons with signs, round glyphs and badges. DrawButtons places the rows relative to the
 * y it gets, and the helpers below paint single pieces onto the shared canvas. Button,
 * SquareButton and Price take the upper left corner, whereas Badge and Chip take the centre. Each
 * helper paints the shape first and then the sign or text, which would otherwise be covered.
 */
using SkiaSharp;

namespace Gallery;

partial class KitSheet
{
    void DrawButtons(float y)
    {
        Heading("BUTTONS", y);
        Put(new PanelArt(Width - 80, 322), 40, y + 64);
        DrawTextButtons(y + 98);
        DrawSignButtons(y + 242);
    }

    void DrawTextButtons(float y)
    {
        (SKColor Color, string Text)[] buttons =
        [
            (Palette.Green, "PLAY"), (Palette.Blue, "CLAIM"), (Palette.Orange, "MERGE"),
            (Palette.Purple, "PASS"), (Palette.Red, "QUIT"), (Palette.Pink, "GIFT"),
        ];

        // A step of 252 is the button's 236 and a gap of 16. The six colours fill the places 0 to
        // 5, and the pressed and disabled samples take 6 and 7, ending at 1840 + 236 = 2076.
        foreach (var (index, (color, text)) in buttons.Index())
            Button(new(236, 112, color), 76 + 252 * index, y, text, 52);

        Button(new(236, 112, Palette.Green, Pressed: true), 76 + 252 * 6, y, "PRESSED", 44);
        var disabled = ButtonArt.Disabled(236, 112);
        Put(disabled, 76 + 252 * 7, y);
        // 118 is half the width of 236, so the text is centred; it may be at most 200 wide.
        Text("DISABLED", 76 + 252 * 7 + 118, y + disabled.FaceCentre, ButtonArt.DisabledText(44), 200);
    }

    void DrawSignButtons(float y)
    {
        var open = new ButtonArt(300, 112, Palette.Green);
        Put(open, 76, y);
        PutCentred(new IconArt(Icon.Gift, 72), 132, y + 51);
        Text("OPEN", 250, y + open.FaceCentre, ButtonArt.Text(52, Palette.Green));
        Price(400, y, 270, 112, Palette.Green, "900");
        Price(694, y, 270, 112, Palette.Green, "FREE", forVideo: true);
        Price(988, y, 270, 112, Palette.Blue, "250");

        // The square buttons are 100 high in a row of 112, so 6 more centres them. Signs without a
        // button are centred at y + 56 for the same reason.
        SquareButton(1290, y + 6, Palette.Blue, new IconArt(Icon.Gear, 70, 0.25f));
        SquareButton(1410, y + 6, Palette.Blue, GlyphArt.OnButton(Glyph.Back, 62, Palette.Blue));
        SquareButton(1530, y + 6, Palette.Red, GlyphArt.OnButton(Glyph.Close, 62, Palette.Red));
        PutCentred(new PlusArt(64), 1670, y + 56);
        PutCentred(new AdBadgeArt(64), 1750, y + 56);
        Badge("3", 1832, y + 56, 50, Palette.Red);
        Badge("12", 1902, y + 56, 50, Palette.Blue);
        Badge("!", 1972, y + 56, 50, Palette.Red);
        Badge("NEW", 2056, y + 56, 50, Palette.Green);
    }

    void Button(ButtonArt button, float x, float y, string text, float size)
    {
        Put(button, x, y);
        // Centred on the face as the art reports it, not on half the height.
        Text(text, x + button.Width / 2, y + button.FaceCentre, ButtonArt.Text(size, button.Color));
    }

    void SquareButton(float x, float y, SKColor color, Art sign)
    {
        var button = new ButtonArt(100, 100, color) { Radius = 33 };
        Put(button, x, y);
        PutCentred(sign, x + 50, y + button.FaceCentre - 1);
    }

    /// <summary>A button whose price in coins, or video to watch, stands left of its text.</summary>
    void Price(float x, float y, float width, float height, SKColor color, string text, bool forVideo = false)
    {
        var button = new ButtonArt(width, height, color);
        var style = ButtonArt.Text(height * (forVideo ? 0.42f : 0.46f), color);
        Art sign = forVideo ? new AdBadgeArt(0.5f * height) : new IconArt(Icon.Coin, 0.6f * height, 0.25f);
        var gap = height * (forVideo ? 0.12f : 0.06f);
        // Centres sign, gap and text as one group. With a sign of 67, a gap of 7 and a text of 96
        // on a width of 270, it starts (270 - 170) / 2 = 50 from the left edge.
        var left = x + (width - sign.Size.Width - gap - TextPainter.Width(text, style)) / 2;
        Put(button, x, y);
        PutCentred(sign, left + sign.Size.Width / 2, y + button.FaceCentre);
        TextPainter.Draw(canvas, text, left + sign.Size.Width + gap, y + button.FaceCentre, style, TextAlign.Left);
    }

    void Badge(string text, float x, float y, float height, SKColor color)
    {
        PutCentred(BadgeArt.For(text, height, color), x, y);
        Text(text, x, y, BadgeArt.Text(height));
    }

    /// <summary>
    /// All measures follow the height. At 50 with a text 100 wide, the chip is 177.5 wide, the
    /// clock's centre is 26 from the left edge, the text starts at 59, and 18.5 stay free on the
    /// right.
    /// </summary>
    void Chip(float x, float y, string time, float height, SKColor color)
    {
        var style = new TextStyle("display", 0.6f * height, SKColors.White);
        var width = TextPainter.Width(time, style) + 1.55f * height;
        PutCentred(new ChipArt(width, height, color), x, y);
        PutCentred(new IconArt(Icon.AlarmClock, 1.08f * height), x - width / 2 + 0.52f * height, y - 1);
        TextPainter.Draw(canvas, time, x - width / 2 + 1.18f * height, y + 0.5f, style, TextAlign.Left);
    }

    void Text(string text, float x, float y, TextStyle style, float maxWidth = 0) =>
        TextPainter.Draw(canvas, text, x, y, style, maxWidth: maxWidth);
}
