/*
 * Draws the icon of an element inside a square of the given length. Elements that are kinds of
 * coin become a single coin. The rest are drawn in slot units, scaled so that a slot is as high as
 * the icon: two slots behind a pane for the glass blocker, or one tilted slot with its cover or
 * ring.
 */
using SkiaSharp;
using Element = Quenmarsh.Vellacor.Endless.InGameBar.IngameElementsEnum;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>An element as the player meets it on the board: its coin, or a small slot.</summary>
public sealed record ElementIconArt(Element Element, float Length) : Art
{
    const int SampleCoin = 7;
    const int CoinsInSlot = 3;

    public override SKSize Size => new(Length, Length);

    /// <summary>
    /// Leaves a margin, 15 for a length of 100, because a tilted slot of full height can reach past
    /// the square.
    /// </summary>
    public override SKRect Bounds => Grown(0.15f * Length);

    /// <summary>
    /// Null marks an element that Paint shows as a slot.
    /// </summary>
    CoinKind? Kind => Element switch
    {
        Element.Hidden => CoinKind.Hidden,
        Element.Rainbow => CoinKind.Rainbow,
        Element.Iced => CoinKind.Iced,
        Element.Sticked => CoinKind.Tied,
        Element.ShutteredVudo => CoinKind.ClosedShutter,
        _ => null,
    };

    public override void Paint(SKCanvas canvas)
    {
        using var middle = canvas.Moved(Length / 2, Length / 2);
        if (Kind is { } kind)
        {
            canvas.DrawCentred(new CoinArt(SampleCoin, Length / 2, kind), 0, 0);
            return;
        }

        // From here on, sizes are in the slot's own units.
        canvas.Scale(Length / SlotPlan.Height);
        if (Element == Element.GlassBlocker)
        {
            PaintSlot(canvas, -BoardPlan.ColumnStep / 2, SampleCoin);
            PaintSlot(canvas, BoardPlan.ColumnStep / 2, SampleCoin + 1);
            canvas.DrawCentred(new GlassArt(), 0, 0);
            return;
        }

        canvas.RotateDegrees(12);
        PaintSlot(canvas, 0, value: 4);
        canvas.DrawCentred(Element switch
        {
            Element.ShutteredSlot => new ShutterArt(),
            Element.FrozenSlot => new IceArt(),
            _ => new SlotRingArt(CoinLook.Of(4).Color),
        }, 0, 0);
    }

    static void PaintSlot(SKCanvas canvas, float x, int value)
    {
        canvas.DrawCentred(new SlotArt(SlotLook.Open), x, 0);
        // Face centres are counted from the slot's top, but the slot is drawn around its middle,
        // so half its height is taken off. Only the last of the three coins is a front coin.
        for (var place = 0; place < CoinsInSlot; place++)
            canvas.DrawCentred(new StandingCoinArt(value, Front: place == CoinsInSlot - 1), x, SlotPlan.FaceCentre(place).Y - SlotPlan.Height / 2);
    }
}
