namespace Engine;

/// <summary>Draws single lines of text on any canvas, for art classes.</summary>
public static class TextPainter
{
    const int MostKept = 512;

    [KeepOnRestart]
    static readonly Dictionary<(string Text, TextStyle Style, string Language), TextLayout> kept = [];

    /// <summary>Draws a line with its capitals centred on <paramref name="centreY"/>; one wider than <paramref name="maxWidth"/> shrinks to fit.</summary>
    public static void Draw(SKCanvas canvas, string text, float x, float centreY, TextStyle style, TextAlign align = TextAlign.Centre, float maxWidth = 0)
    {
        // Art is painted on many threads, but fonts are not thread-safe.
        lock (kept)
            DrawLine(canvas, text, x, centreY, style, align, maxWidth);
    }

    public static float Width(string text, TextStyle style)
    {
        lock (kept)
            return Set(text, style).Width;
    }

    static void DrawLine(SKCanvas canvas, string text, float x, float centreY, TextStyle style, TextAlign align, float maxWidth)
    {
        var line = Set(text, style);
        var scale = maxWidth > 0 && line.Width > maxWidth ? maxWidth / line.Width : 1;
        canvas.Save();
        canvas.Translate(x, centreY);
        canvas.Scale(scale);
        canvas.Translate(-line.Width * (int)align / 2, -line.Height / 2);
        line.Draw(canvas);
        canvas.Restore();
    }

    static TextLayout Set(string text, TextStyle style)
    {
        var key = (text, style, TextSettings.Current.Language);
        if (kept.TryGetValue(key, out var line))
            return line;

        if (kept.Count == MostKept)
            kept.Clear();

        return kept[key] = TextLayout.Of(text, style, tags: style.Face != "name");
    }
}
