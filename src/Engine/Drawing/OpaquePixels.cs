namespace Engine;

/// <summary>Finds the part of a picture that hides what is behind it.</summary>
static class OpaquePixels
{
    /// <summary>Alpha is the highest byte in both pixel formats.</summary>
    const uint LeastOpaque = 0xFF000000;

    /// <summary>The opaque rectangle around the centre, without the pixels that filtering mixes with translucent ones. May be empty.</summary>
    public static SKRectI Find(SKImage image)
    {
        using var pixmap = image.PeekPixels();
        var pixels = pixmap.GetPixelSpan<uint>();
        var (width, height) = (pixmap.Width, pixmap.Height);
        var middle = pixels.Slice(height / 2 * width, width);
        var left = middle[..(width / 2)].LastIndexOfAnyExceptInRange(LeastOpaque, uint.MaxValue) + 1;
        var right = middle[left..].IndexOfAnyExceptInRange(LeastOpaque, uint.MaxValue) is >= 0 and var gap ? left + gap : width;
        if (right - left < width / 2)
            return default;

        var (top, bottom) = (height / 2, height / 2);
        while (top > 0 && IsOpaque(pixels.Slice((top - 1) * width + left, right - left)))
            top--;

        while (bottom < height && IsOpaque(pixels.Slice(bottom * width + left, right - left)))
            bottom++;

        var inner = new SKRectI(left > 0 ? left + 1 : 0, top > 0 ? top + 1 : 0, right < width ? right - 1 : width, bottom < height ? bottom - 1 : height);
        return inner is { Width: > 0, Height: > 0 } ? inner : default;
    }

    static bool IsOpaque(ReadOnlySpan<uint> row) => !row.ContainsAnyExceptInRange(LeastOpaque, uint.MaxValue);
}
