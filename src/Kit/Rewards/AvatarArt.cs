/*
 * Paints a portrait from back to front: a dark lower edge, a white frame, a gradient in the
 * player's color and the animal, clipped to the gradient's shape.
 */
namespace UiKit;

/// <summary>A player's portrait: an animal in a white frame on the player's color.</summary>
public sealed record AvatarArt(Icon Animal, float Length, SKColor Color) : Art
{
    public override SKSize Size => new(Length, Length);

    /// <summary>
    /// The 4 below matches the edge that Paint lowers by 4.
    /// </summary>
    public override SKRect Bounds => Grown(0, below: 4);

    public override void Paint(SKCanvas canvas)
    {
        var frame = Shape.Box(0, 0, Length, Length, 0.28f * Length);
        canvas.Fill(frame.Lower(4), Color.Dark(0.5f));
        canvas.Fill(frame, SKColors.White);

        var portrait = frame.Inset(0.06f * Length);
        canvas.Fill(portrait, Brush.Down(Color.Light(0.55f), Color.Light(0.1f)));

        using var clip = canvas.Within(portrait);
        canvas.DrawCentred(new IconArt(Animal, 0.8f * Length, 0.25f), Length / 2, 0.54f * Length);
    }
}
