/*
 * Draws the section with sheets and controls: a sample popup on the left, a panel of controls in
 * the middle, and on the right a panel with ranking rows above a tooltip, buttons and boosters.
 * DrawSheets sets the origin of each group, and the group's method places its pieces relative to
 * it. Tile, Bar, Toggle, Row and Booster each build one repeated piece, and Bar serves both the
 * controls and the rows.
 */
using SkiaSharp;

namespace Gallery;

partial class KitSheet
{
    void DrawSheets(float y)
    {
        Heading("SHEETS AND CONTROLS", y);
        DrawPopup(60, y + 110);
        Put(new PanelArt(620, 626), 820, y + 90);
        DrawControls(856, y + 110);
        Put(new PanelArt(640, 626), 1480, y + 90);
        DrawRows(1506, y + 118);
        DrawTiles(1510, y + 382);
    }

    void DrawPopup(float x, float y)
    {
        Put(new SheetArt(720, 590), x, y);
        var ribbon = new RibbonArt(520, Palette.Red, 112);
        // The ribbon is 520 wide on a sheet of 720, so 100 centres it; y - 52 lets it rise above
        // the sheet's top edge.
        Put(ribbon, x + 100, y - 52);
        Text("TITLE", x + 360, y - 52 + ribbon.TextCentre, ribbon.Title(66));
        // The button reaches to x + 740, so it sticks out 20 beyond the sheet's right edge and 24
        // above its top.
        SquareButton(x + 652, y - 24, 88, Palette.Red, GlyphArt.OnButton(Glyph.Close, 55, Palette.Red));

        Text("Text on the sheet is ink.", x + 360, y + 112, new("text", 38, Palette.Ink));
        // Three tiles of 200 stand 214 apart, which leaves 46 free on both sides of the sheet.
        Tile(x + 46, y + 158, TileArt.Gold, length => new IconArt(Icon.Coin, length, 0.35f), "500");
        Tile(x + 260, y + 158, TileArt.Rose, length => new IconArt(Icon.Heart, length, 0.35f), "1h");
        Tile(x + 474, y + 158, TileArt.Lilac, length => new CardPackArt(length, Palette.Purple), "×1");
        Button(new(440, 128, Palette.Green), x + 140, y + 414, "CONTINUE", 60);
    }

    /// <summary>
    /// The content comes as a function because its size is known only once the tile exists and
    /// gives its icon length.
    /// </summary>
    void Tile(float x, float y, SKColor color, Func<float, Art> content, string amount)
    {
        var tile = new TileArt(200, 210, color);
        Put(tile, x, y);
        PutCentred(content(tile.IconLength), x + tile.IconCentre.X, y + tile.IconCentre.Y);
        Text(amount, x + tile.AmountCentre.X, y + tile.AmountCentre.Y, tile.Amount);
    }

    void DrawControls(float x, float y)
    {
        DrawTabs(x, y + 12, "Race", "Gifts", "Rules");
        Bar(x, y + 126, 548, 44, 0.62f, Palette.Green);
        Text("62/100", x + 274, y + 148.5f,
            new("display", 27, SKColors.White) { Outline = Palette.Ink, OutlineWidth = 3.2f, Depth = 1.5f });
        Bar(x, y + 190, 260, 34, 0.4f, Palette.Orange);
        Bar(x + 284, y + 190, 264, 34, 0.8f, Palette.Purple);

        Toggle(x, y + 254, on: true);
        Toggle(x + 154, y + 254, on: false);
        Bar(x + 328, y + 271, 200, 34, 0.6f, Palette.Blue);
        // The knob is placed by hand at the bar's share: 328 + 0.6 × 200 = 448. A change to the
        // share has to move it too.
        PutCentred(KnobArt.Slider, x + 448, y + 286);

        Put(new FieldArt(268, 88), x, y + 350);
        Text("Mila", x + 26, y + 395, new("text", 38, Palette.Ink), TextAlign.Left);
        // The text cursor has a fixed place just after the name, so another name or text size
        // needs another x.
        Canvas.Line(x + 112, y + 370, x + 112, y + 418, 4, Palette.Blue);
        Put(new FieldArt(264, 88), x + 284, y + 350);
        Text("Your name", x + 310, y + 395, new("text", 38, Palette.SoftInk.Fade(0.75f)), TextAlign.Left);

        Chip(x + 94, y + 486, "2d 04h", 56, Palette.EventPill);
        Chip(x + 304, y + 486, "09:41", 56, Palette.Red);
        Put(new AvatarArt(Icon.Panda, 96, Palette.Teal), x + 448, y + 494);
        for (var rank = 1; rank <= 3; rank++)
            PutCentred(new MedalArt(rank, 64), x + 34 + 84 * (rank - 1), y + 560);

        PutCentred(new SparkArt(28), x + 310, y + 556);
        PutCentred(new SparkArt(14), x + 356, y + 576);
    }

    /// <summary>
    /// The first name is the active tab and is drawn on its raised face; the others follow in the
    /// loop. At least one name is needed. Three names get 548 / 3 ≈ 182.7 each, so the second is
    /// centred at 1.5 × 182.7 ≈ 274.
    /// </summary>
    void DrawTabs(float x, float y, params string[] names)
    {
        var width = 548f / names.Length;
        var active = TabsArt.Active(width);
        Put(new TabsArt(548), x, y);
        Put(active, x + 7, y + 5);
        Text(names[0], x + width / 2, y + 5 + active.FaceCentre, ButtonArt.Text(38, Palette.Blue));
        for (var i = 1; i < names.Length; i++)
            Text(names[i], x + width * (i + 0.5f), y + TabsArt.Height / 2, new("display", 36, Palette.OnMaple));
    }

    /// <summary>
    /// The width is that of the whole track. The fill starts inside it by the same inset at the
    /// left and the top, and works out its own length from the track's width and the share.
    /// </summary>
    void Bar(float x, float y, float width, float height, float share, SKColor color)
    {
        Put(new BarArt(height), x, y, width);
        var fill = new FillArt(height, color);
        Put(fill, x + FillArt.Inset, y + FillArt.Inset, fill.Length(width, share));
    }

    void Toggle(float x, float y, bool on)
    {
        var toggle = new ToggleArt(on);
        Put(toggle, x, y);
        PutCentred(KnobArt.Toggle, x + toggle.KnobX, y + toggle.Size.Height / 2 - 3);
    }

    void DrawRows(float x, float y)
    {
        Row(x, y, new(588, 116), 1, Icon.Panda, "Mila", 26, Palette.Teal);
        Row(x - 14, y + 130, new(616, 116, Mine: true), 2, Icon.Fox, "You", 23, Palette.Orange);
    }

    void Row(float x, float y, RowArt row, int rank, Icon animal, string name, int score, SKColor color)
    {
        // The player's own row starts 14 further left and is 28 wider, and these two lines take
        // that back so the contents line up. With x = 1506 and 1492, both rows get left = 1506 and
        // right = 2068, and so a bar of 348.
        var left = row.Mine ? x + 14 : x;
        var right = x + row.Width - (row.Mine ? 40 : 26);
        var bar = right - left - 214;
        Put(row, x, y);
        PutCentred(new MedalArt(rank, 68), left + 54, y + 58);
        Put(new AvatarArt(animal, 88, color), left + 104, y + 13);
        Text(name, left + 214, y + 34, new("name", 36, Palette.Ink), TextAlign.Left);
        Text($"{score}/30", right, y + 34, new("display", 34, row.Mine ? SKColor.Parse("#A0560A") : Palette.SoftInk), TextAlign.Right);
        // Dividing by 30f keeps the fraction; 26 / 30 in integers would give an empty bar.
        Bar(left + 214, y + 66, bar, 34, score / 30f, color);
        // The rocket rides near the end of the fill, turned by 45: a score of 26 on a bar of 348
        // puts it at left + 210 + 338 × 26 / 30, about left + 503.
        PutCentred(new IconArt(Icon.Rocket, 62), left + 210 + (bar - 10) * score / 30, y + 82, 45);
    }

    void DrawTiles(float x, float y)
    {
        Put(new TooltipArt(330, 116, 165), x, y);
        Text("Reach coin 18", x + 165, y + 38, new("text", 32, SKColors.White));
        Text("to open this slot", x + 165, y + 79, new("text", 32, SKColor.Parse("#FFD977")));

        Put(new ButtonArt(140, 140, Palette.Pink) { Radius = 40 }, x + 434, y);
        PutCentred(new WheelArt(54), x + 504, y + 62);
        // The badge has a fixed width of 106, so 451 + 53 puts its middle at 504, the same as the
        // wheel and the text.
        Put(new BadgeArt(38, Palette.Pill), x + 451, y + 125, 106);
        Text("FREE", x + 504, y + 144.5f, new("display", 28, SKColors.White));
        Badge("1", x + 562, y + 10, 46, Palette.Red);

        Booster(x, y + 180, new IconArt(Icon.Hammer, 100));
        // The count lies 114 right of its booster's left edge, as does the plus on the next one:
        // 152 + 114 = 266.
        Badge("3", x + 114, y + 288, 44, Palette.Blue);
        Booster(x + 152, y + 180, GlyphArt.Booster(Glyph.Undo, 96));
        PutCentred(new PlusArt(50), x + 266, y + 288);
        Put(ButtonArt.LockedBooster(134), x + 304, y + 180);
        PutCentred(new IconArt(Icon.Lock, 82), x + 371, y + 227);
        Text("Lv 45", x + 371, y + 285, new("display", 30, SKColors.White) { Outline = SKColor.Parse("#4E6675"), Depth = 2 });
    }

    void Booster(float x, float y, Art sign)
    {
        Put(ButtonArt.Booster(134), x, y);
        PutCentred(sign, x + 67, y + 61);
    }
}
