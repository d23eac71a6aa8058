/*
 * Paints the sheet behind the season's steps and its two halves, blue at the left and gold at the
 * right, with one shadow across the top of both.
 */
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>The two tracks behind the steps: blue for everybody, gold for owners of the golden pass.</summary>
public sealed record SeasonTrackArt(float Height) : Art
{
    public const float Width = 1032;

    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(40);

    public override void Paint(SKCanvas canvas)
    {
        // Half is 1032 / 2 - 18 = 498, so blue spans 18 to 516 and gold 516 to 1014.
        const float inset = 18, half = Width / 2 - inset;

        canvas.Draw(new SheetArt(Width, Height + 60), 0, 0);
        var golden = Shape.Box(Width / 2, inset, half, Height);
        canvas.Fill(golden, Brush.Down(SKColor.Parse("#FFE9A0"), SKColor.Parse("#FFCB4A"), SKColor.Parse("#F5A52A")));
        // Rays of 900 are wider than the golden half and would run over the sheet's margin without
        // this clip.
        using (canvas.Within(golden))
            canvas.DrawCentred(new RaysArt(900, SKColors.White, 0.4f, 24), 776, 430);

        canvas.Fill(Shape.Box(inset, inset, half, Height), Brush.Down(SKColor.Parse("#E9F4FF"), SKColor.Parse("#CFE6FF")));
        canvas.Fill(Shape.Box(inset, inset, 2 * half, 60), Brush.Down(Palette.Shadow.Fade(0.3f), Palette.Shadow.Fade(0)));
    }
}
