/*
 * Paints a white card of 3:4 proportions with an inset field and a row of stars over its lower
 * part. Paint lays down shadow, paper and then one of two fields, chosen by whether Picture is
 * null, and draws the stars last so that they lie on top.
 */
namespace UiKit;

/// <summary>An album card. Without a picture it is drawn as not yet found.</summary>
public sealed record CardArt(float Width, SKColor Color, Icon? Picture, int Stars) : Art
{
    const float Frame = 0.055f;
    const float Radius = 0.14f;

    public override SKSize Size => new(Width, Width * 4 / 3);

    public override SKRect Bounds => Grown(16, below: 5);

    public override void Paint(SKCanvas canvas)
    {
        var card = Shape.Box(0, 0, Size.Width, Size.Height, Radius * Width);
        canvas.Shadow(card, 5, 5, 0.4f);
        canvas.Fill(card, SKColors.White);
        if (Picture is { } picture)
            PaintPicture(canvas, card.Inset(Frame * Width), picture);
        else
            PaintMissing(canvas, card.Inset(Frame * Width));

        // The offset i - (Stars - 1) / 2 centres the row. Three stars sit at -1, 0 and 1 steps of
        // 0.25 Width; five use a step of 0.15 Width and reach 0.3 Width to either side. Zero stars
        // skip the loop.
        for (var i = 0; i < Stars; i++)
            canvas.DrawCentred(new IconArt(Icon.Star, 0.25f * Width), Width / 2 + (i - (Stars - 1) / 2f) * StarStep, 0.83f * Size.Height);
    }

    /// <summary>Four and five stars move together to stay on the card.</summary>
    float StarStep => 0.25f * Width * MathF.Min(1, 3f / Stars);

    void PaintPicture(SKCanvas canvas, Shape field, Icon picture)
    {
        canvas.Fill(field, Brush.Down(Color.Light(0.45f), Color, Color.Dark(0.12f)));
        canvas.Fill(Shape.Disc(Width / 2, 0.42f * Size.Height, 0.4f * Width),
            Brush.Outwards(SKColors.White.Fade(0.8f), SKColors.White.Fade(0)));
        canvas.DrawCentred(new IconArt(picture, 0.66f * Width, 0.35f), Width / 2, 0.41f * Size.Height);
    }

    void PaintMissing(SKCanvas canvas, Shape field)
    {
        canvas.Fill(field, Palette.Disabled);
        TextPainter.Draw(canvas, "?", Width / 2, 0.42f * Size.Height, new("display", 0.6f * Width, SKColors.White));
    }
}
