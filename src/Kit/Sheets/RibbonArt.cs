/*
 * Paints a title ribbon back to front: both tails first, then the plate that hides their inner
 * ends. PaintTail draws one side in coordinates measured from the middle of the ribbon and mirrors
 * them for the other. Size covers only the plate, while Bounds also takes in the tails and
 * shadows. The tones are darker or lighter shades of Color, apart from the white trim and title.
 */
namespace UiKit;

/// <summary>The title ribbon over the top of a sheet: a stitched plate whose notched tails fold behind it.</summary>
public sealed record RibbonArt(float Width, SKColor Color, float Height = 128) : Art
{
    const float TailDrop = 26;
    /// <summary>
    /// How far a tail sticks out beyond the plate's side; Bounds uses it too, so a longer tail gets
    /// its room.
    /// </summary>
    const float TailReach = 52;
    /// <summary>
    /// How far a tail runs in under the plate, so that no gap shows at the side.
    /// </summary>
    const float TailStart = 44;
    const float Lip = 7;

    /// <summary>The plate without its tails.</summary>
    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(TailReach + 26);

    /// <summary>The y of the title's centre.</summary>
    public float TextCentre => Height / 2 - 3;

    public TextStyle Title(float size) =>
        new("display", size, SKColors.White) { Outline = Color.Dark(0.58f), Depth = 0.06f * size };

    public override void Paint(SKCanvas canvas)
    {
        PaintTail(canvas, 1);
        PaintTail(canvas, -1);
        PaintPlate(canvas);
    }

    /// <summary>Draws the right tail, or its mirror image on the left.</summary>
    void PaintTail(SKCanvas canvas, int side)
    {
        // With the origin in the middle, a horizontal scale of -1 mirrors the tail in place.
        using var place = canvas.Moved(Width / 2, 0);
        canvas.Scale(side, 1);

        var edge = Width / 2;
        var foot = Height + TailDrop - 8;
        var tip = edge + TailReach;
        // The notch lies halfway down the tail: at Height 128 it runs from 26 to 146, with the
        // notch at 86.
        using var tail = Contour.Of(
            $"M{edge - TailStart} {TailDrop} H{tip} L{tip - 28} {TailDrop + Height / 2 - 4} L{tip} {foot} H{edge - TailStart} Z");
        using var fold = Contour.Of($"M{edge} {Height - 2} H{edge - TailStart} V{foot} Z");
        canvas.Shadow(tail, 8, 7, 0.35f);
        canvas.Fill(tail, Brush.Down(Color.Dark(0.28f), Color.Dark(0.42f)));
        canvas.Outline(tail, 2, Color.Dark(0.5f));
        canvas.Fill(fold, Color.Dark(0.6f));
    }

    void PaintPlate(SKCanvas canvas)
    {
        var plate = Shape.Box(0, 0, Width, Height, 22);
        canvas.Shadow(Shape.Box(4, 0, Width - 8, Height, 22), 10, 8, 0.4f);
        canvas.Fill(plate, Color.Dark(0.42f));
        // The face is shorter than the plate by Lip, which leaves the dark plate visible as a lip
        // below it.
        canvas.Fill(Shape.Box(0, 0, Width, Height - Lip, 22), Brush.Down(Color.Light(0.26f), Color, Color.Dark(0.1f)));
        canvas.Outline(Shape.Box(3, 3, Width - 6, Height - Lip - 6, 19), 3,
            Brush.Down(SKColors.White.Fade(0.7f), SKColors.White.Fade(0.05f)));
        canvas.Stitches(26, Width - 26, 15, 3, SKColors.White.Fade(0.35f));
        canvas.Stitches(26, Width - 26, Height - Lip - 15, 3, SKColors.White.Fade(0.35f));
    }
}
