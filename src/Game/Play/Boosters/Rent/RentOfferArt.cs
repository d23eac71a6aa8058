/*
 * Draws the lid of a slot offered for rent in layers, each over the one before: the slot
 * background, both title lines, the duration, the button, and last a mark near the foot. That mark
 * depends on the stock: a plus when there is nothing in stock, otherwise a disc with the amount.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The purple lid of a slot that is for rent, with its texts, its button and the player's stock.</summary>
public sealed record RentOfferArt(string TitleTop, string TitleBottom, string Duration, string ButtonText, int Stock) : Art
{
    const float CentreX = SlotPlan.Width / 2;
    const float BadgeX = 162;
    const float BadgeY = 362;
    const float BadgeHeight = 46;

    public override SKSize Size => new(SlotPlan.Width, SlotPlan.Height);

    /// <summary>
    /// The drawing area is larger than Size by 24, which leaves room for what is painted beyond the
    /// slot's edges.
    /// </summary>
    public override SKRect Bounds => Grown(24);

    public override void Paint(SKCanvas canvas)
    {
        new SlotArt(SlotLook.ForRent).Paint(canvas);
        var title = ButtonArt.Text(34, Palette.Purple);
        TextPainter.Draw(canvas, TitleTop, CentreX, 60, title, maxWidth: 124);
        TextPainter.Draw(canvas, TitleBottom, CentreX, 96, title, maxWidth: 146);
        TextPainter.Draw(canvas, Duration, CentreX, 250, new TextStyle("display", 30, SKColors.White) { Shadow = Palette.Shadow.Fade(0.4f) }, maxWidth: 146);
        canvas.Draw(new LidButtonArt(ButtonText), 12, 283);
        // A stock of zero or less ends here, so no amount below 1 is drawn.
        if (Stock < 1)
        {
            canvas.DrawCentred(new PlusArt(50), BadgeX, BadgeY);
            return;
        }

        var badge = new BadgeArt(BadgeHeight, Palette.Blue);
        // The white disc must come first: the blue one covers its middle and leaves a rim as wide
        // as badge.Ring.
        canvas.Fill(Shape.Disc(BadgeX, BadgeY, BadgeHeight / 2 + badge.Ring), SKColors.White);
        canvas.Fill(Shape.Disc(BadgeX, BadgeY, BadgeHeight / 2), Brush.Down(Palette.Blue.Light(0.2f), Palette.Blue, Palette.Blue.Dark(0.12f)));
        TextPainter.Draw(canvas, Kit.Amount(Stock), BadgeX, BadgeY, badge.Text, maxWidth: BadgeHeight - 6);
    }
}
