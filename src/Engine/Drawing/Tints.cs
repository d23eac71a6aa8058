namespace Engine;

/// <summary>Colour filters by colour, made once.</summary>
static class Tints
{
    static readonly Dictionary<uint, SKColorFilter> made = [];

    public static SKColorFilter? For(SKColor color)
    {
        var solid = color.WithAlpha(255);
        if (solid == SKColors.White)
            return null;

        if (!made.TryGetValue((uint)solid, out var filter))
            made[(uint)solid] = filter = SKColorFilter.CreateBlendMode(solid, SKBlendMode.Modulate);

        return filter;
    }
}
