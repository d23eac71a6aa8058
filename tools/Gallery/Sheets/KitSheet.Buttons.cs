/*
 * Draws the button section: a panel, a row of text buttons ending with the pressed and disabled
 * states, and a row of icon buttons, prices, square buttons and badges. DrawButtons gives each row
 * a y relative to its own, and puts the panel down first because both rows lie on it.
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

        foreach (var (index, (color, text)) in buttons.Index())
            Button(new(236, 112, color), 76 + 252 * index, y, text, 52);

        // Columns 6 and 7 carry on the grid of the six colours, at x = 1588 and 1840, so a seventh
        // colour in the list would land on this button.
        Button(new(236, 112, Palette.Green, Pressed: true), 76 + 252 * 6, y, "PRESSED", 44);
        var disabled = ButtonArt.Disabled(236, 112);
        Put(disabled, 76 + 252 * 7, y);
        Text("DISABLED", 76 + 252 * 7 + 118, y + disabled.FaceCentre, ButtonArt.DisabledText(44), maxWidth: 200);
    }

    void DrawSignButtons(float y)
    {
        var open = new ButtonArt(300, 112, Palette.Green);
        Put(open, 76, y);
        PutCentred(new IconArt(Icon.Gift, 72), 132, y + 51);
        // The text is centred on 250 instead of the button's middle at 226, to leave room for the
        // gift on its left.
        Text("OPEN", 250, y + open.FaceCentre, ButtonArt.Text(52, Palette.Green));
        Price(400, y, 270, 112, Palette.Green, "900");
        Price(694, y, 270, 112, Palette.Green, "FREE", forVideo: true);
        Price(988, y, 270, 112, Palette.Blue, "250");

        SquareButton(1290, y + 6, 100, Palette.Blue, new IconArt(Icon.Gear, 70, 0.25f));
        SquareButton(1410, y + 6, 100, Palette.Blue, GlyphArt.OnButton(Glyph.Back, 62, Palette.Blue));
        SquareButton(1530, y + 6, 100, Palette.Red, GlyphArt.OnButton(Glyph.Close, 62, Palette.Red));
        PutCentred(new PlusArt(64), 1670, y + 56);
        PutCentred(new AdBadgeArt(64), 1750, y + 56);
        Badge("3", 1832, y + 56, 50, Palette.Red);
        Badge("12", 1902, y + 56, 50, Palette.Blue);
        Badge("!", 1972, y + 56, 50, Palette.Red);
        Badge("NEW", 2056, y + 56, 50, Palette.Green);
    }
}
