using SkiaSharp;

namespace LavaQuest;

/// <summary>A small coloured sign in a white rim, with a tip if it points at somebody.</summary>
public sealed record QuestSignArt(float Width, float Height, SKColor Color, bool HasTip = false) : Art
{
    public override SKSize Size => new(Width, Height);

    public override SKRect Bounds => Grown(6, below: 30);

    public override void Paint(SKCanvas canvas)
    {
        if (HasTip)
        {
            using var tip = Contour.Of($"M{Width / 2 - 18} {Height - 4} h36 l-18 28 Z");
            canvas.Fill(tip, SKColors.White);
        }

        var sign = Shape.Pill(0, 0, Width, Height);
        canvas.Fill(sign, SKColors.White);
        canvas.Fill(sign.Inset(5), Brush.Down(Color.Light(0.2f), Color));
    }
}
