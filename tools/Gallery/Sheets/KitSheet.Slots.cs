/*
 * Draws the slot section on a board: ten columns of slot states above and ten columns of obstacles
 * and special coins below. A column starts with Slot or OpenSlot, and covers, rings and counters
 * are put on afterwards so that they lie on top. SlotX turns a column into an x for all of them.
 * Coins are described as Bundle values, which OpenSlot stacks one after another through
 * DrawBundle.
 */
using SkiaSharp;

namespace Gallery;

partial class KitSheet
{
    const float SlotStep = SlotPlan.Width + 24;
    const float FirstSlot = 82;

    void DrawSlots(float y)
    {
        Heading("SLOTS", y);
        Put(new BoardArt(Width - 80, 968), 40, y + 64);
        DrawSlotStates(y + 94);
        DrawSlotElements(y + 565);
    }

    void DrawSlotStates(float y)
    {
        OpenSlot(0, y, "open, empty");
        OpenSlot(1, y, "open", Coins(4, 3), Coins(10, 2), Coins(6, 3));
        OpenSlot(2, y, "bundle lifted", Coins(2, 3), Coins(12, 3) with { Lifted = true });
        // The glow goes down before the slot so that it lies behind it; the ring and the sparks
        // come after and lie on top.
        Put(new CompletedGlowArt(), SlotX(3), y);
        OpenSlot(3, y, "completed", Coins(5, 10));
        Put(new CompletedRingArt(), SlotX(3), y);
        Sparkle(SlotX(3), y);

        Slot(4, y, SlotLook.Locked, "locked");
        Price(SlotX(4) + 12, y + SlotPlan.Height - 112, SlotPlan.Width - 24, 72, Palette.Green, "500");
        Slot(5, y, SlotLook.ForRent, "for rent");
        Text("RENT", SlotX(5) + SlotPlan.Width / 2, y + 78, ButtonArt.Text(44, Palette.Purple));
        Text("10 min", SlotX(5) + SlotPlan.Width / 2, y + 250, new("name", 30, SKColors.White) { Shadow = Palette.Shadow.Fade(0.35f) });
        Price(SlotX(5) + 12, y + SlotPlan.Height - 112, SlotPlan.Width - 24, 72, Palette.Green, "FREE", forVideo: true);

        OpenSlot(6, y, "rented", Coins(14, 2), Coins(1, 3));
        Put(new SlotRingArt(Palette.Purple), SlotX(6), y);
        Chip(SlotX(6) + SlotPlan.Width / 2, y + SlotPlan.Height - 26, "08:42", 50, SKColor.Parse("#6B3DB4"));
        Slot(7, y, SlotLook.Closed, "closed");
        Text("Lv 40", SlotX(7) + SlotPlan.Width / 2, y + SlotPlan.Height / 2 + 50, new("display", 30, SKColor.Parse("#8E5B31")));
        OpenSlot(8, y, "hidden coins", Coins(1, 4, CoinKind.Hidden), Coins(9, 1));
        OpenSlot(9, y, "iced coins", Coins(13, 2), Coins(3, 3, CoinKind.Iced));
    }

    void DrawSlotElements(float y)
    {
        OpenSlot(0, y, "shutter");
        Put(new ShutterArt(), SlotX(0), y);
        Strikes(0, y + SlotPlan.Height / 2 - 20, StrikesArt.OnShutter, "3");

        OpenSlot(1, y, "ice", Coins(6, 3), Coins(11, 4));
        Put(new IceArt(), SlotX(1), y);
        Strikes(1, y + SlotPlan.Height - 62, StrikesArt.OnIce, "2");

        OpenSlot(2, y, "colour badge", Coins(4, 4));
        // The ring and the seal both show coin 4, the value of the coins in this slot, so the
        // fours here change together.
        Put(new SlotRingArt(CoinLook.Of(4).Color), SlotX(2), y);
        PutCentred(RingedCoinArt.Seal(4), SlotX(2) + SlotPlan.Width / 2, y + SlotPlan.Height - 34);

        OpenSlot(3, y, "wooden cover");
        for (var plank = 0; plank < PlankArt.Count; plank++)
            Put(new PlankArt(plank), SlotX(3), y);

        Strikes(3, y + SlotPlan.Height / 2, StrikesArt.OnWood, "2");
        OpenSlot(4, y, "ropes", Coins(7, 2), Coins(3, 3), Coins(9, 3));
        Put(new RopesArt(), SlotX(4), y);

        // Both slots are drawn before the glass, which would otherwise be covered by the second
        // one. Their own captions are empty, since one caption and one counter at column 5.5 serve
        // the pair.
        OpenSlot(5, y, "", Coins(1, 3), Coins(8, 3));
        OpenSlot(6, y, "", Coins(15, 2), Coins(2, 5));
        Put(new GlassArt(), SlotX(5), y);
        Strikes(5.5f, y + SlotPlan.Height / 2, StrikesArt.OnGlass, "4");
        SlotCaption("glass over two", 5.5f, y);

        OpenSlot(7, y, "bomb", Coins(10, 3), Coins(1, 1, CoinKind.Bomb));
        // The three plain coins take the places 0 to 2, so the bomb has place 3 and its counter
        // follows that face.
        Badge("5", SlotX(7) + SlotPlan.Width / 2 + 35, y + SlotPlan.FaceCentre(3).Y + 33, 44, Palette.Red);
        OpenSlot(8, y, "tied coins", Coins(5, 2), Coins(8, 3, CoinKind.Tied));
        OpenSlot(9, y, "lock, rainbow", Coins(1, 1, CoinKind.Lock), Coins(12, 2), Coins(1, 1, CoinKind.Rainbow));
    }

    void Slot(float column, float y, SlotLook look, string caption)
    {
        Put(new SlotArt(look), SlotX(column), y);
        SlotCaption(caption, column, y);
    }

    void OpenSlot(int column, float y, string caption, params Bundle[] bundles)
    {
        // Lifted coins are left out of the number the slot gets, but still count for the places
        // below: three coins with three lifted ones give the slot 3, while count is 6.
        Put(new SlotArt(SlotLook.Open, bundles.Where(bundle => !bundle.Lifted).Sum(bundle => bundle.Count)), SlotX(column), y);
        SlotCaption(caption, column, y);
        var count = bundles.Sum(bundle => bundle.Count);
        var place = 0;
        foreach (var bundle in bundles)
        {
            // The last bundle is the front one, found by its end: counts of 3, 2 and 3 start at
            // places 0, 3 and 5, and only 5 + 3 reaches the total of 8. A lifted bundle is drawn
            // 30 higher.
            DrawBundle(SlotX(column), y - (bundle.Lifted ? 30 : 0), bundle, place, isFront: place + bundle.Count == count);
            place += bundle.Count;
        }
    }

    void DrawBundle(float x, float y, Bundle bundle, int place, bool isFront)
    {
        var left = x + (SlotPlan.Width - CoinHull.Diameter) / 2;
        // The plan gives the centre of the coin's face, so the distance from the art's top to its
        // face is taken off. The coin made here only serves to measure that distance and isn't
        // drawn.
        var top = y + SlotPlan.FaceCentre(place).Y - new StandingCoinArt(1, false).FaceCentre.Y;
        // Only a bundle with coins behind it casts a shadow. Shadow and glow must come before the
        // coins, which lie over them.
        if (place > 0)
            Put(new BundleShadowArt(bundle.Lifted), left, top);

        if (bundle.Lifted)
            Put(new BundleGlowArt(bundle.Count), left, top);

        // Coins are painted from back to front, each one step lower and over the one before. Only
        // the last coin of the front bundle is drawn as the front coin.
        for (var i = 0; i < bundle.Count; i++)
            Put(new StandingCoinArt(bundle.Value, isFront && i == bundle.Count - 1, bundle.Kind), left, top + i * SlotPlan.Step);
    }

    /// <summary>
    /// The column may be a fraction, so a counter can stand between two slots.
    /// </summary>
    void Strikes(float column, float y, StrikesArt disc, string count)
    {
        PutCentred(disc, SlotX(column) + SlotPlan.Width / 2, y);
        Text(count, SlotX(column) + SlotPlan.Width / 2, y, disc.Number);
    }

    void Sparkle(float x, float y)
    {
        PutCentred(new SparkArt(30), x + SlotPlan.Width - 26, y + 40);
        PutCentred(new SparkArt(15), x + SlotPlan.Width - 62, y + 16);
        PutCentred(new SparkArt(24), x + 24, y + SlotPlan.Height - 70);
        PutCentred(new SparkArt(12), x + 52, y + SlotPlan.Height - 38);
    }

    void SlotCaption(string text, float column, float y) =>
        Caption(text, SlotX(column) + SlotPlan.Width / 2, y + SlotPlan.Height + 36, SKColor.Parse("#7A4A28"), 28);

    /// <summary>
    /// Column 0 starts at 82. Column 5.5 lies half a step past column 5, so adding half a slot's
    /// width gives the middle of the gap between slots 5 and 6.
    /// </summary>
    static float SlotX(float column) => FirstSlot + column * SlotStep;

    static Bundle Coins(int value, int count, CoinKind kind = CoinKind.Plain) => new(value, count, kind);

    readonly record struct Bundle(int Value, int Count, CoinKind Kind, bool Lifted = false);
}
