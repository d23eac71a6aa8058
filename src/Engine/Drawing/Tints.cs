namespace Engine;

/// <summary>Alpha helpers and cached colour filters.</summary>
static class Tints
{
    /// <summary>Animated colours create many filters, so the cache is cleared at this size.</summary>
    const int MaxCachedFilters = 500;

    [KeepOnRestart]
    static readonly Dictionary<(uint Color, SKBlendMode Mode), SKColorFilter> filters = [];

    /// <summary>Brightens what is under the mouse.</summary>
    public static readonly SKColorFilter Highlight = SKColorFilter.CreateLighting(SKColors.White, new SKColor(22, 22, 22));

    /// <summary>Multiplies with the colour; white changes nothing.</summary>
    public static SKColorFilter? For(SKColor color)
    {
        var solid = color.WithAlpha(255);
        return solid == SKColors.White ? null : Get(solid, SKBlendMode.Modulate);
    }

    /// <summary>Replaces every colour with this one.</summary>
    public static SKColorFilter Flat(SKColor color) => Get(color, SKBlendMode.SrcIn);

    /// <param name="alpha">From 0 to 1.</param>
    public static SKColor Faded(SKColor color, float alpha) => color.WithAlpha((byte)MathF.Round(Math.Clamp(alpha, 0, 1) * 255));

    static SKColorFilter Get(SKColor color, SKBlendMode mode)
    {
        if (filters.TryGetValue(((uint)color, mode), out var filter))
            return filter;

        if (filters.Count == MaxCachedFilters)
            filters.Clear();

        return filters[((uint)color, mode)] = SKColorFilter.CreateBlendMode(color, mode);
    }
}
