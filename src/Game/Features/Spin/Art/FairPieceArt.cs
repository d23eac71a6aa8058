/*
 * Paints one of three separate pieces of the wheel page, chosen by the record's Piece. Area holds
 * the piece's place on the page and drives everything: Size comes from it, Add puts the picture at
 * its corner, and Paint shifts the canvas back by the same corner. The drawing code can therefore
 * use page coordinates throughout.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>What belongs to the one wheel of the fair: its sign, its foot and the tray of today's spins.</summary>
public sealed record FairPieceArt(FairPiece Piece) : Art
{
    /// <summary>
    /// Three lamps a side, mirrored about x 540 (172 + 908 = 1080). The middle pair is at y 217,
    /// the board's mid-height.
    /// </summary>
    static readonly (float X, float Y)[] sideLamps = [(172, 168), (165, 217), (172, 266), (908, 168), (915, 217), (908, 266)];

    public override SKSize Size => Area.Size;

    /// <summary>
    /// Leaves room for the shadows and lamp glow that spill over the piece's own area.
    /// </summary>
    public override SKRect Bounds => Grown(44);

    /// <summary>Its place on the page.</summary>
    SKRect Area => Piece switch
    {
        FairPiece.Sign => SKRect.Create(150, 120, 780, 204),
        FairPiece.Foot => SKRect.Create(240, 1200, 600, 180),
        _ => SKRect.Create(150, 1490, 780, 115),
    };

    public static void Add(SceneObject page, FairPiece piece)
    {
        var art = new FairPieceArt(piece);
        Kit.Picture(page, art).At(art.Area.Left, art.Area.Top);
    }

    public override void Paint(SKCanvas canvas)
    {
        // Undoes the offset that Add applies: the foot's left point at page x 420 is painted at
        // 420 - 240 = 180 inside its picture.
        using var page = canvas.Moved(-Area.Left, -Area.Top);
        switch (Piece)
        {
            case FairPiece.Sign:
                PaintSign(canvas);
                break;

            case FairPiece.Foot:
                canvas.Fill(Shape.Oval(540, 1346, 300, 30), Palette.Shadow.Fade(0.4f), 12);
                canvas.FillContour(
                    "M420 1200 H660 Q670 1310 740 1344 Q540 1384 340 1344 Q410 1310 420 1200 Z", Brush.Down(Fairground.Night, Palette.Purple), Fairground.Night);
                break;

            // Area also treats the tray as its default, so a new piece needs a case in both
            // switches.
            default:
                var tray = Shape.Pill(150, 1490, 780, 112);
                canvas.Fill(tray.Lower(3), Palette.Pink.Fade(0.4f));
                canvas.Fill(tray, SKColor.Parse("#2E0F52"));
                break;
        }
    }

    static void PaintSign(SKCanvas canvas)
    {
        var board = Shape.Box(150, 120, 780, 194, 70);
        canvas.Shadow(board, 16, 14, 0.55f);
        // Lowered by 10, the 194-high board fills the area's full 204.
        canvas.Fill(board.Lower(10), Palette.Gold.Dark(0.55f));
        canvas.Fill(board, Fairground.Metal);
        canvas.Fill(board.Inset(30), Brush.Down(Fairground.Night, SKColor.Parse("#8A2AA0")));
        canvas.InnerShadow(board.Inset(30), 6, 6, Palette.Dimming.Fade(0.7f));
        // Thirteen lamps run from x 216 to 864, evenly about the centre. Even ones are lit, so
        // both ends of a row glow.
        for (var i = 0; i < 13; i++)
        {
            Fairground.PaintLamp(canvas, 216 + 54 * i, 135, 8, i % 2 == 0);
            Fairground.PaintLamp(canvas, 216 + 54 * i, 299, 8, i % 2 == 0);
        }

        foreach (var (x, y) in sideLamps)
            Fairground.PaintLamp(canvas, x, y, 8, y == 217);
    }
}

public enum FairPiece { Sign, Foot, Tray }
