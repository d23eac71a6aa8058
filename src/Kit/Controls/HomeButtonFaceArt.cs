namespace UiKit;

/// <summary>The face of an event button: rays in its colour and an optional scenery, inside a white frame.</summary>
/// <param name="Scenery">Drawn around the face's middle and clipped to the frame.</param>
public sealed record HomeButtonFaceArt(float Side, float Radius, SKColor Color, Art? Scenery) : Art
{
    const float Inset = 5;
    const float Lip = 9;

    public override SKSize Size => new(Side - 2 * Inset, Side - 2 * Inset - Lip);

    public override SKRect Bounds => Grown(4);

    public override void Paint(SKCanvas canvas)
    {
        var face = Shape.Box(0, 0, Size.Width, Size.Height, Radius - Inset);
        using (canvas.Within(face))
        {
            canvas.Fill(face, Brush.Down(Color.Light(0.1f), Color, Color.Dark(0.12f)));
            canvas.DrawCentred(new RaysArt(0.72f * Side, Color.Light(0.6f), 0.26f, 10), face.Width / 2, face.Height / 2);
            if (Scenery is not null)
                canvas.DrawCentred(Scenery, face.Width / 2, face.Height / 2);
        }

        canvas.Outline(face.Inset(-1), 4, Brush.Down(SKColors.White.Fade(0.9f), SKColors.White.Fade(0.3f)));
    }
}
