using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>A fan of leaves, or of crystals where nothing grows, that springs from a lower corner.</summary>
sealed record FoliageArt(float Length, Land Land, bool IsRight) : Art
{
    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(0.16f * Length);

    public static void AddPair(SceneObject parent, float length, Land land, float foot)
    {
        Kit.Picture(parent, new FoliageArt(length, land, IsRight: false)).At(-14, foot - length);
        Kit.Picture(parent, new FoliageArt(length, land, IsRight: true)).At(Screen.Width + 14 - length, foot - length);
    }

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(IsRight ? Length : 0, Length, Length / 100);
        canvas.Scale(IsRight ? -1 : 1, 1);
        foreach (var (turn, length, shade) in new[] { (2, 1.1f, 0.3f), (72, 0.9f, 0.25f), (22, 1.05f, 0.12f), (48, 0.9f, 0) })
        {
            using var blade = canvas.Moved(0, 0, length, turn);
            if (Land is Land.Moon or Land.Cave or Land.Snow)
                canvas.Crystal(SKColor.Parse("#5CC8F0").Dark(shade));
            else
                canvas.Leaf(SKColor.Parse("#1FA04E").Dark(shade));
        }
    }
}
