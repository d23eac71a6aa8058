/*
 * Checks drawn art by its pixels, and the cache that keeps finished pictures. The drawing tests
 * paint onto an SKSurface in memory and look at alpha values, for which MaxAlphaOutside and Ink
 * share Strongest. The coin and cache tests compare values and references instead.
 */
using System.Globalization;
using SkiaSharp;

namespace Engine.Tests.Kit;

public sealed class ArtTests
{
    /// <summary>
    /// The art that the bounds test goes through. Enums are expanded in full for coins, slots and
    /// boosters, so their new values are covered automatically, but a new kind of art has to be
    /// added by hand.
    /// </summary>
    static readonly Art[] pieces =
    [
        .. Enum.GetValues<CoinKind>().SelectMany(kind => (Art[])[new CoinArt(188, 70, kind), new StandingCoinArt(188, true, kind)]),
        .. Enum.GetValues<SlotLook>().Select(look => new SlotArt(look, 10)),
        .. Enum.GetValues<Glyph>().Select(glyph => GlyphArt.Booster(glyph, 96)),
        .. Enumerable.Range(0, PlankArt.Count).Select(index => new PlankArt(index)),
        new BundleGlowArt(10), new BundleShadowArt(), new BundleShadowArt(Lifted: true), RingedCoinArt.Goal(16),
        new SlotRingArt(Palette.Purple), new CompletedRingArt(), new CompletedGlowArt(), new ShutterArt(), new IceArt(),
        new RopesArt(), new GlassArt(), StrikesArt.OnIce,
        new ButtonArt(506, 132, Palette.Green), new ButtonArt(72, 72, Palette.Red, Pressed: true), new PlusArt(50), new AdBadgeArt(64),
        new BadgeArt(50, Palette.Red), new PillArt(72, Palette.Pill), new ChipArt(50, Palette.EventPill), new BarArt(34),
        new FillArt(34, Palette.Blue), new ToggleArt(true), KnobArt.Slider, new FieldArt(268, 88), new TabsArt(500),
        new TooltipArt(330, 116, 60), new TooltipArt(330, 116, 60, PointsUp: true),
        new SheetArt(920, 700), new BoardArt(1040, 1271), new PanelArt(600, 300), new RibbonArt(520, Palette.Red), new TileArt(200, 210, TileArt.Gold),
        new RowArt(588, 116, Mine: true), new PodiumArt(262, 118, 1), new OfferArt(1016, 390, Palette.Purple), new CellArt(138, 142), new ShopItemArt(322, 386),
        new ChestArt(128, ChestTier.Royal), new ChestArt(128, ChestTier.Gold, Open: true), new CardPackArt(130, Palette.Purple),
        new AvatarArt(Icon.Fox, 96, Palette.Teal),
        new MedalArt(1, 64), new WheelArt(54), new BurstArt(68, Palette.Red), new SparkArt(30), new ConfettiArt(Palette.Red, Round: false),
        new RaysArt(200, SKColors.White), new LightRingArt(150), new GleamArt(60, 395), new GlowArt(200, Palette.Glow), new CoinPileArt(210, 3), new FlagArt(52), new CloudArt(200), new CastleArt(),
    ];

    /// <param name="culture">One writes numbers with a point, the other with a comma.</param>
    [Theory]
    [InlineData("en-US")]
    [InlineData("ru-RU")]
    public void No_art_is_clipped_by_its_bounds(string culture)
    {
        var before = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new(culture);
        try
        {
            // An alpha of up to 6 out of 255 passes as a faint edge. Failures are listed with
            // their values, so one run shows all the pieces that stick out.
            Assert.Empty(pieces.Where(art => MaxAlphaOutside(art) > 6).Select(art => $"{art}: {MaxAlphaOutside(art)}"));
        }
        finally
        {
            // Restored even after a failure, so that tests running later on this thread don't
            // inherit the culture.
            CultureInfo.CurrentCulture = before;
        }
    }

    [Fact]
    public void Every_icon_has_its_picture()
    {
        foreach (var icon in Enum.GetValues<Icon>())
            Assert.True(Ink(new IconArt(icon, 32), SKRectI.Create(60, 60)) > 100, icon.ToString());
    }

    [Fact]
    public void No_two_coins_of_a_hundred_neighbours_look_alike()
    {
        // The windows 1–100, 51–150 and so on up to 451–550 overlap by half, so any two values in
        // that range up to 50 apart are compared. Distinct relies on CoinLook comparing by value.
        for (var first = 1; first < 500; first += 50)
            Assert.Equal(100, Enumerable.Range(first, 100).Select(CoinLook.Of).Distinct().Count());

        Assert.Equal(14, Enumerable.Range(30, 14).Select(value => CoinLook.Of(value).Color).Distinct().Count());
    }

    [Theory]
    [InlineData(1f)]
    [InlineData(0.37f)]
    public void A_bar_keeps_its_round_ends_at_any_length(float scale)
    {
        // The art is made for a height of 40 and then drawn at 300 × 40, so the picture has to
        // stretch in the middle.
        using var picture = new ArtPicture(new ChipArt(40, Palette.Red), scale);
        var size = new SKSizeI((int)(300 * scale), (int)(40 * scale));
        using var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height));
        surface.Canvas.Scale(scale);
        picture.Draw(surface.Canvas, new SKSize(300, 40));
        using var pixels = surface.PeekPixels();

        // A quarter of the bar's height in pixels, 10 at full scale and 3 at 0.37. So far in from
        // either end, the bar must be solid at half its height, while its corners stay
        // transparent.
        var quarter = (int)(10 * scale);
        Assert.Equal(0, pixels.GetPixelColor(0, 0).Alpha);
        Assert.Equal(255, pixels.GetPixelColor(quarter, size.Height / 2).Alpha);
        Assert.Equal(255, pixels.GetPixelColor(size.Width - quarter, size.Height / 2).Alpha);
        Assert.Equal(255, pixels.GetPixelColor(size.Width / 2, 2).Alpha);
        Assert.Equal(0, pixels.GetPixelColor(size.Width - 1, 0).Alpha);
    }

    [Fact]
    public void Art_is_cached_until_the_budget_is_used_up()
    {
        using var one = new ArtPicture(new GlowArt(50, Palette.Gold), 1);
        // Room for two pictures of this size. The art differs only in colour, so a third goes over
        // the budget.
        using var cache = new ArtCache(capacityBytes: 2 * one.Bytes);
        var first = cache.Get(new GlowArt(50, Palette.Gold), 1);
        var second = cache.Get(new GlowArt(50, Palette.Red), 1);
        Assert.Same(first, cache.Get(new GlowArt(50, Palette.Gold), 1));

        // What a frame draws stays, even above the budget.
        cache.Get(new GlowArt(50, Palette.Blue), 1);
        cache.EndFrame();
        // All three were used in the frame that has just ended, so none was dropped. This call is
        // also the only use in the next frame, whose end can then drop an older picture.
        Assert.Same(second, cache.Get(new GlowArt(50, Palette.Red), 1));
        cache.EndFrame();

        // Fetched anew, as the earlier picture may have been dropped by now. Gold and blue are
        // used in this frame and fill the budget, so red has to go and comes back as a different
        // object.
        first = cache.Get(new GlowArt(50, Palette.Gold), 1);
        cache.Get(new GlowArt(50, Palette.Blue), 1);
        cache.EndFrame();
        Assert.Same(first, cache.Get(new GlowArt(50, Palette.Gold), 1));
        Assert.NotSame(second, cache.Get(new GlowArt(50, Palette.Red), 1));
    }

    /// <summary>The highest alpha that the art draws outside its bounds.</summary>
    static int MaxAlphaOutside(Art art)
    {
        const int Margin = 40;
        // Rounded outwards, so that an edge on a fraction of a pixel still counts as inside.
        var bounds = SKRectI.Ceiling(art.Bounds, outwards: true);
        var (width, height) = (bounds.Width + 2 * Margin, bounds.Height + 2 * Margin);
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        // Moves the upper left corner of the bounds to (40, 40), wherever the art has its origin.
        surface.Canvas.Translate(Margin - bounds.Left, Margin - bounds.Top);
        art.Paint(surface.Canvas);
        // The eraser's rectangle is given in pixels of the surface, so the shift must be undone
        // first.
        surface.Canvas.ResetMatrix();
        using var eraser = new SKPaint { BlendMode = SKBlendMode.Clear };
        surface.Canvas.DrawRect(SKRect.Create(Margin, Margin, bounds.Width, bounds.Height), eraser);
        using var pixels = surface.PeekPixels();
        return Strongest(pixels);
    }

    /// <summary>
    /// The strongest alpha of the art painted from its origin. Only the size of the area is used,
    /// and what lies at negative coordinates is cut off.
    /// </summary>
    static int Ink(Art art, SKRectI area)
    {
        using var surface = SKSurface.Create(new SKImageInfo(area.Width, area.Height));
        art.Paint(surface.Canvas);
        using var pixels = surface.PeekPixels();
        return Strongest(pixels);
    }

    static int Strongest(SKPixmap pixels)
    {
        var strongest = 0;
        var bytes = pixels.GetPixelSpan();
        // Assumes four bytes per pixel with alpha as the last one, as in the default colour type
        // of SKImageInfo. An empty span gives 0.
        for (var i = 3; i < bytes.Length; i += 4)
            strongest = Math.Max(strongest, bytes[i]);

        return strongest;
    }
}
