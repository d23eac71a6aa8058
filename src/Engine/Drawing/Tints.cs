namespace Engine;

/// <summary>Transparent colours, and filters that colour pictures. Each filter is made once.</summary>
static class Tints
{
    /// <summary>Colours that change over time leave many behind; then the collection begins anew.</summary>
    const int Most = 500;

    [KeepOnRestart]
    static readonly Dictionary<(uint Color, SKBlendMode Mode), SKColorFilter> made = [];

    /// <summary>Brightens what is under the mouse.</summary>
    public static readonly SKColorFilter Highlight = SKColorFilter.CreateLighting(SKColors.White, new SKColor(22, 22, 22));

    /// <summary>Multiplies with the colour; white changes nothing.</summary>
    public static SKColorFilter? For(SKColor color)
    {
        var solid = color.WithAlpha(255);
        return solid == SKColors.White ? null : Get(solid, SKBlendMode.Modulate);
    }

    /// <summary>Puts the colour in place of all others.</summary>
    public static SKColorFilter Flat(SKColor color) => Get(color, SKBlendMode.SrcIn);

    /// <param name="alpha">From 0 = not to be seen to 1.</param>
    public static SKColor Faded(SKColor color, float alpha) => color.WithAlpha((byte)MathF.Round(Math.Clamp(alpha, 0, 1) * 255));

    static SKColorFilter Get(SKColor color, SKBlendMode mode)
    {
        if (made.TryGetValue(((uint)color, mode), out var filter))
            return filter;

        if (made.Count == Most)
            made.Clear();

        return made[((uint)color, mode)] = SKColorFilter.CreateBlendMode(color, mode);
    }
}
