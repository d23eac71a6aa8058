/*
 * Paints a vertical gradient, a staggered grid of faint ornaments and a vignette. They are
 * positioned relative to a screen-sized page in the middle of the art, not to the art's own edges,
 * so a larger backdrop made by Around keeps the same picture in its centre.
 */
namespace UiKit;

/// <summary>
/// The backdrop of levels and the shop. At sizes above the screen's it extends seamlessly around a centred screen-sized one.
/// </summary>
public sealed record BackdropArt(float Width, float Height) : Art, IExtendsPastScreen
{
    const float StepX = 128;
    const float StepY = 120;

    /// <summary>From top to bottom.</summary>
    public (SKColor Light, SKColor Middle, SKColor Deep) Colors { get; init; } = (Palette.LightBackdrop, Palette.Backdrop, Palette.DeepBackdrop);

    public TableMotif Motif { get; init; }

    public override SKSize Size => new(Width, Height);

    public override float Detail => 0.5f;

    public bool IsOpaque => true;

    public Art Around(SKSize window) => this with { Width = window.Width, Height = window.Height };

    public override void Paint(SKCanvas canvas)
    {
        using var page = canvas.Moved((Width - Screen.Width) / 2, (Height - Screen.Height) / 2);
        // With the origin at the page's top left corner, a backdrop 200 wider than the screen
        // starts at -100.
        var area = Shape.Box((Screen.Width - Width) / 2, (Screen.Height - Height) / 2, Width, Height);
        canvas.Fill(area, Brush.Down(Colors.Light, Colors.Middle, Colors.Deep).Between(0, Screen.Height));
        // The cast rounds towards zero, so the extra row is needed above the page: a top of -300
        // gives -2, then -3, which starts at -360 and covers the edge.
        for (var row = (int)(area.Top / StepY) - 1; row * StepY < area.Bottom; row++)
            PaintOrnaments(canvas, area, row);

        // The screen's corners are at 0.64; beyond them the vignette darkens more slowly.
        var shade = Colors.Deep.Dark(0.55f);
        canvas.Fill(area, Brush.Around(Screen.Width / 2, 0.42f * Screen.Height, Screen.Height,
            (SKColors.White.Fade(0.1f), 0), (SKColors.White.Fade(0), 0.33f),
            (shade.Fade(0.34f), 0.66f), (shade.Fade(0.47f), 0.76f), (shade.Fade(0.55f), 0.88f), (shade.Fade(0.59f), 1)));
    }

    void PaintOrnaments(SKCanvas canvas, Shape area, int row)
    {
        using var ornament = Motif.Path();
        // Odd rows shift by half a step. A negative odd row gives -1 here, which still counts as
        // odd, so the stagger continues above the page.
        var shift = row % 2 == 0 ? -20 : StepX / 2 - 20;
        for (var column = (int)(area.Rect.Left / StepX) - 1; column * StepX < area.Rect.Right; column++)
        {
            // Leaves alternate between -45 and 45 degrees by row; the bit test gives 1 for
            // negative odd rows too.
            using var place = canvas.Moved(column * StepX + shift, row * StepY + 20, turn: Motif == TableMotif.Leaf ? (row & 1) * 90 - 45 : 0);
            canvas.Fill(ornament, SKColors.White.Fade(0.07f));
        }
    }
}
