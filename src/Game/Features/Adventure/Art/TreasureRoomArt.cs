/*
 * Paints a full-screen backdrop from back to front: a wall of stone courses, a darkening towards
 * the edges, rays, creepers and two torches. The wall and the torches come from Temple, and the
 * second torch mirrors the first across the screen's width.
 */
using SkiaSharp;

namespace Quenmarsh.AncientAdventure;

/// <summary>The room behind the gate, with torches on both sides.</summary>
public sealed record TreasureRoomArt(float TorchX, float TorchY, float TorchScale) : Art
{
    static readonly SKColor shade = SKColor.Parse("#0A3848");

    public override SKSize Size => new(Screen.Width, Screen.Height);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Fill(Shape.Box(0, 0, Size.Width, Size.Height), Brush.Down(SKColor.Parse("#0E4A5A"), SKColor.Parse("#126A6E"), SKColor.Parse("#0A3040")));
        using (canvas.Within(Shape.Box(0, 0, Size.Width, Size.Height)))
        {
            // The row number seeds its course, so the rows differ but stay the same at each
            // repaint. Odd rows start 40 further left, and the clip cuts off what sticks out.
            for (var row = 0; row < 20; row++)
                Temple.PaintCourse(canvas, -20 - row % 2 * 40, 100 * row - 20, 1160, 100, 40 + row, SKColor.Parse("#1F7A7E").Dark(0.012f * row));
        }

        // The darkening covers only the wall; rays, creepers and torches come later and keep their
        // full brightness.
        canvas.Fill(Shape.Box(0, 0, Size.Width, Size.Height), Brush.Around(540, 330, 1500, (shade.Fade(0.15f), 0), (shade.Fade(0.5f), 0.4f), (SKColor.Parse("#06202E").Fade(0.94f), 1)));
        canvas.DrawCentred(new RaysArt(640, SKColor.Parse("#FFE9A0"), 0.5f, 16), 540, 300);
        canvas.DrawMirrored(540, () => Temple.PaintCreepers(canvas));
        Temple.PaintTorch(canvas, TorchX, TorchY, TorchScale);
        Temple.PaintTorch(canvas, Size.Width - TorchX, TorchY, TorchScale);
    }
}
