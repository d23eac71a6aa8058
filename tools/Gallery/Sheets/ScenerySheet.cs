/*
 * Draws two pages of a game side by side on one canvas: the home page on the left, the shop with a
 * win scene below it on the right. Draw paints the left page in sheet coordinates, then shifts and
 * clips the canvas, so the right page's methods count from that page's own corner. No method keeps
 * state; what is drawn later covers what came before, so the order of the calls is the order of
 * the layers.
 */
using SkiaSharp;

namespace Gallery;

/// <summary>The home page with its castle, and beside it the backdrop under offers, wares and a win.</summary>
sealed class ScenerySheet() : ArtSheet(2160, 1920)
{
    /// <summary>
    /// Half the sheet's width, so two pages fill it exactly.
    /// </summary>
    const float PageWidth = 1080;

    protected override void Draw()
    {
        DrawScene();
        DrawTopBar();
        DrawEvents();
        DrawPlay();
        DrawFooter(active: 2);

        // From here on x counts from the second page's left edge: the offer at 32 lands at 1112 on
        // the sheet. The clip comes after the shift because its rectangle is given in shifted
        // coordinates. The shift lasts until Draw returns, so nothing for the home page may
        // follow.
        using var page = Canvas.Moved(PageWidth, 0);
        Canvas.ClipRect(SKRect.Create(PageWidth, Height));
        Put(new BackdropArt(PageWidth, Height), 0, 0);
        DrawOffer(32, 196);
        DrawWares(32, 720);
        DrawWin(540, 1420);
        DrawPageHead();
    }

    /// <summary>
    /// Works from back to front: sky, clouds, hills, castle, flags, then the glow with the coin
    /// over it, and last the garden, which may overlap them all.
    /// </summary>
    void DrawScene()
    {
        Put(new SkyArt(), 0, 0);
        (float, float, float)[] clouds = [(144, 166, 224), (760, 260, 189), (464, 136, 118), (42, 498, 165), (901, 574, 177)];
        foreach (var (x, y, width) in clouds)
            Put(new CloudArt(width), x, y);

        Put(new HillsArt(), 0, 0);
        Put(new CastleArt(), 0, 0);
        foreach (var (place, width) in CastleArt.Flags)
            Put(new FlagArt(width), place.X, place.Y);

        PutCentred(new GlowArt(210, Palette.Glow, 0.45f), CastleArt.GoalCentre.X, CastleArt.GoalCentre.Y);
        PutCentred(new CoinArt(16, CastleArt.GoalDiameter / 2), CastleArt.GoalCentre.X, CastleArt.GoalCentre.Y);
        Put(new GardenArt(), 0, 0);
    }

    void DrawTopBar()
    {
        Put(new ButtonArt(96, 96, Palette.Purple), 24, 22);
        Put(AvatarArt.Portrait(Icon.Fox, 76), 34, 30);
        Badge("37", 108, 106, 38, Palette.Blue);
        Amount(156, 34, 230, 72, Icon.Heart, "FULL", sellsMore: false);
        Amount(424, 34, 330, 72, Icon.Coin, "12,450", sellsMore: true);
        SquareButton(852, 24, 92, Palette.Blue, new IconArt(Icon.Letter, 62, 0.25f));
        SquareButton(964, 24, 92, Palette.Blue, new IconArt(Icon.Gear, 66, 0.25f));
    }

    void DrawEvents()
    {
        Event(24, 210, Palette.Purple, new IconArt(Icon.Ticket, 118, 0.35f), "12d 4h", "3");
        Event(24, 414, Palette.Blue, new IconArt(Icon.Rocket, 118, 0.35f), "1d 6h", "!");
        Event(24, 618, Palette.Pink, new WheelArt(54), "FREE", "1");
        Event(916, 210, Palette.Teal, new IconArt(Icon.Calendar, 118, 0.35f), "9:41:08", "1");
        Event(916, 414, Palette.Orange, new IconArt(Icon.Map, 118, 0.35f), "2d 1h");
        Event(916, 618, Palette.Red, new IconArt(Icon.Gift, 118, 0.35f), "-60%", "!");
    }

    /// <summary>
    /// Takes the button's top left corner. The sign sits 8 above the middle of the 140 square,
    /// because the time's pill is centred 4 below the lower edge and covers the bottom of the
    /// button. Without a badge text the corner stays bare.
    /// </summary>
    void Event(float x, float y, SKColor color, Art sign, string time, string? badge = null)
    {
        Put(new ButtonArt(140, 140, color) { Radius = 40 }, x, y);
        PutCentred(sign, x + 70, y + 62);
        DrawTime(time, x + 70, y + 144);
        if (badge != null)
            Badge(badge, x + 128, y + 10, 46, Palette.Red);
    }

    void DrawTime(string time, float x, float y)
    {
        var style = new TextStyle("display", 28, SKColors.White);
        // Leaves 14 on each side of the text but never goes below 106, so short times get pills of
        // equal width: a text 60 wide gets 106, one 90 wide gets 118.
        var width = MathF.Max(106, TextPainter.Width(time, style) + 28);
        Put(new BadgeArt(38, Palette.Pill), x - width / 2, y - 19, width);
        Text(time, x, y + 0.5f, style);
    }

    void DrawPlay()
    {
        Put(new ButtonArt(560, 188, Palette.Green) { Radius = 64, Lip = 18 }, 260, 1416);
        Text("PLAY", 540, 1482, ButtonArt.Text(104, Palette.Green));
        Text("LEVEL 37", 540, 1553, ButtonArt.Text(44, Palette.Green) with { Color = SKColor.Parse("#EFFFD8") });
    }

    void DrawFooter(int active)
    {
        (Icon Icon, string Name)[] tabs =
            [(Icon.Cart, "Shop"), (Icon.PlayingCard, "Cards"), (Icon.House, "Home"), (Icon.Trophy, "Ranks"), (Icon.Handshake, "Team")];

        Put(new FooterArt(active), 0, Height - FooterArt.Height);
        // Five tabs of 216 fill the page's 1080, with centres at 108, 324, 540, 756 and 972. The
        // active one gets a button, a larger icon and higher placement instead of the plain icon
        // and name; an index outside 0 to 4 would raise none of them.
        foreach (var (index, (icon, name)) in tabs.Index())
        {
            var x = 108 + 216 * index;
            if (index != active)
            {
                PutCentred(new IconArt(icon, 88), x, 1806);
                Text(name, x, 1876, new("display", 31, Palette.OnMaple));
                continue;
            }

            Put(new ButtonArt(196, 186, Palette.Blue), x - 98, 1706);
            PutCentred(new IconArt(icon, 118, 0.35f), x, 1766);
            Text(name, x, 1852, ButtonArt.Text(38, Palette.Blue));
        }
    }

    void DrawPageHead()
    {
        var ribbon = new RibbonArt(300, Palette.Red, 104);
        Put(new PageHeadArt(), 0, 0);
        Put(ribbon, 356, 24);
        Text("SHOP", 506, 24 + ribbon.TextCentre, ribbon.Title(70));
        Amount(24, 32, 230, 72, Icon.Heart, "FULL", sellsMore: false);
        Amount(744, 32, 312, 72, Icon.Coin, "12,450", sellsMore: true);
    }

    void DrawOffer(float x, float y)
    {
        var color = SKColor.Parse("#9B59EE");
        Put(new OfferArt(1016, 390, color), x, y);
        PutCentred(new ChestArt(270, ChestTier.Gold, Open: true), x + 200, y + 195);
        Text("STARTER BUNDLE", x + 404, y + 58, ButtonArt.Text(52, color), TextAlign.Left, 380);

        (Art Sign, string Amount)[] things =
        [
            (new IconArt(Icon.Hammer, 99, 0.35f), "×3"), (new IconArt(Icon.Wand, 99, 0.35f), "×3"),
            (new IconArt(Icon.Heart, 99, 0.35f), "2h"), (new CardPackArt(95, Palette.Blue), "×2"),
        ];
        foreach (var (index, (sign, amount)) in things.Index())
        {
            // Cells 138 wide at steps of 152 leave gaps of 14. With x at 32 the fourth runs from
            // 892 to 1030, just inside the card's right edge at 1048.
            var left = x + 404 + 152 * index;
            Put(new CellArt(138, 142), left, y + 104);
            PutCentred(sign, left + 69, y + 161);
            Text(amount, left + 69, y + 222, new("display", 35, SKColors.White) { Outline = Palette.Ink, OutlineWidth = 3.5f, Depth = 2 });
        }

        Button(new(330, 96, Palette.Green), x + 654, y + 272, "$4.99", 54);
        var seal = new BurstArt(68, Palette.Red);
        PutCentred(seal, x + 940, y + 30);
        // Moves the origin to the seal's centre and turns it there, so the text at 0, 0 tilts
        // around its own middle. This holds until the method ends, so anything added below it
        // would be shifted and tilted too.
        using var slanted = Canvas.Moved(x + 940, y + 30, turn: -8);
        Text("-60%", 0, 0, seal.Text, maxWidth: 109);
    }

    void DrawWares(float x, float y)
    {
        (string Amount, string Price)[] wares = [("500", "$0.99"), ("1,500", "$2.49"), ("4,000", "$5.99")];
        foreach (var (index, (amount, price)) in wares.Index())
        {
            // Three cards of 322 with gaps of 25 add up to 1016, the width of the offer above. The
            // badge at x + 508 is thus over the middle card.
            var left = x + 347 * index;
            Put(new WareArt(322, 386), left, y);
            PutCentred(new CoinPileArt(210, index + 1), left + 161, y + 118);
            Text(amount, left + 161, y + 244, new("display", 54, SKColors.White) { Outline = Palette.Ink, Depth = 3 });
            Button(new(274, 82, Palette.Green), left + 24, y + 282, price, 44);
        }

        Badge("POPULAR", x + 508, y, 42, Palette.Pink);
    }

    /// <summary>
    /// Here x and y are the centre of the large coin, and everything else is placed around it. Only
    /// the dimming and the rays are held to the band that starts 290 above it; the rest is drawn
    /// after that clip has ended.
    /// </summary>
    void DrawWin(float x, float y)
    {
        using (Canvas.Within(Shape.Box(0, y - 290, PageWidth, 800)))
        {
            Put(new DimmingArt(DimmingArt.UnderRays), 0, 0);
            PutCentred(new RaysArt(900, SKColor.Parse("#7E5BE6"), 0.62f, 16), x, y);
        }

        PutCentred(new GlowArt(260, Palette.Glow, 0.55f), x, y);
        PutCentred(new RingedCoinArt(16, 168, 22, Palette.Gold), x, y);
        PutCentred(new IconArt(Icon.Crown, 170, 0.4f), x, y - 202);
        PutCentred(new SparkArt(40), x - 210, y - 140);
        PutCentred(new SparkArt(44), x + 260, y + 90);
        // Pieces go 120 to the right each time, while the height wraps within 260: the fourth is
        // 201 below the first, the fifth only 8, as 268 % 260 is 8. This scatters them the same
        // way on each run.
        foreach (var (index, color) in ConfettiArt.Colors.Index())
            PutCentred(new ConfettiArt(color, index % 3 == 0), x - 420 + 120 * index, y - 190 + index * 67 % 260, 37 * index);

        // Ranks are listed from left to right, which puts the winner in the middle, under the
        // coin. The podiums differ in height but share a foot, as 250 + 118 and 274 + 94 are both
        // 368.
        foreach (var (index, rank) in ((int[])[2, 1, 3]).Index())
        {
            Put(new PodiumArt(262, rank == 1 ? 118 : 94, rank), x - 409 + 278 * index, y + (rank == 1 ? 250 : 274));
            PutCentred(new MedalArt(rank, 60), x - 278 + 278 * index, y + 320);
        }
    }
}
