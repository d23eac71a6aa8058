/*
 * Paints a single plank at the height its Index gives it. Size is that of the whole slot, so all
 * planks can be placed at the same point, while Bounds covers only this plank's band. The board
 * and nails are drawn around the plank's own middle, on a canvas that is already moved and turned.
 */
namespace UiKit;

/// <summary>One of the five planks nailed over a slot, from the top down; each is turned a little.</summary>
public sealed record PlankArt(int Index) : Art
{
    public const int Count = 5;

    const float Height = 70;

    /// <summary>
    /// In degrees, one for each of the Count planks; painting with an index outside 0 to 4 throws.
    /// </summary>
    static readonly float[] turns = [-1.5f, 1.2f, -0.8f, 1.6f, -1.2f];

    /// <summary>
    /// Even planks are 8 wider than odd ones, so their ends don't line up.
    /// </summary>
    float Width => SlotPlan.Width + (Index % 2 == 0 ? 18 : 10);

    /// <summary>The size of the whole slot, so that all planks share its position.</summary>
    public override SKSize Size => new(SlotPlan.Width, SlotPlan.Height);

    /// <summary>
    /// Half a plank is 35 high; the rest of the 56 above and 64 below leaves room for the turn and
    /// the shadow.
    /// </summary>
    public override SKRect Bounds => new(-26, MiddleY - 56, SlotPlan.Width + 26, MiddleY + 64);

    /// <summary>
    /// The middles lie at 48, 123, 198, 273 and 348.
    /// </summary>
    float MiddleY => 48 + 75 * Index;

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(SlotPlan.Width / 2, MiddleY, turn: turns[Index]);
        PaintBoard(canvas, Shape.Box(-Width / 2, -Height / 2, Width, Height, 12));
        PaintNail(canvas, 17 - Width / 2);
        PaintNail(canvas, Width / 2 - 17);
    }

    void PaintBoard(SKCanvas canvas, Shape board)
    {
        var grain = SKColor.Parse("#7C421F");
        var edge = SKColor.Parse("#FFD9A8");
        canvas.Shadow(board, 7, 4, 0.45f);
        canvas.Fill(board, SKColor.Parse("#6A3517"));
        // The face is 6 shorter than the board, whose dark base stays visible as a lower edge.
        canvas.Fill(Shape.Box(-Width / 2, -Height / 2, Width, Height - 6, 12),
            Brush.Down(SKColor.Parse("#D08A52"), SKColor.Parse("#B06C38"), SKColor.Parse("#9A5A2C")));
        canvas.Line(30 - Width / 2, -10, Width / 2 - 44, -12, 3, grain.Fade(0.6f));
        canvas.Line(50 - Width / 2, 8, Width / 2 - 26, 10, 3, grain.Fade(0.5f));
        canvas.Outline(Shape.Box(2 - Width / 2, 2 - Height / 2, Width - 4, Height - 10, 10), 3,
            Brush.Down(edge.Fade(0.85f), edge.Fade(0)));
    }

    static void PaintNail(SKCanvas canvas, float x)
    {
        canvas.Fill(Shape.Disc(x, -1, 7), SKColor.Parse("#5A2E14"));
        canvas.Fill(Shape.Disc(x, -3, 6), Brush.Down(SKColor.Parse("#F1F4F8"), SKColor.Parse("#94A0B0")));
    }
}
