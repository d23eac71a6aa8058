using Buffer = HarfBuzzSharp.Buffer;

namespace Engine;

/// <summary>Draws single lines of text on any canvas, for whoever paints pictures.</summary>
public static class TextPainter
{
    /// <summary>Half the height of capitals; texts are centred on them, as accents and tails would make them jump.</summary>
    const float HalfCapital = 0.352f;

    /// <summary>Draws a line with its capitals centred on <paramref name="centreY"/>; one wider than <paramref name="maxWidth"/> shrinks to fit.</summary>
    public static void Draw(SKCanvas canvas, string text, float x, float centreY, TextStyle style, TextAlign align = TextAlign.Centre, float maxWidth = 0)
    {
        using var line = Shape(text, style, out var width);
        if (line == null)
            return;

        var scale = maxWidth > 0 && width > maxWidth ? maxWidth / width : 1;
        var left = align switch { TextAlign.Left => 0, TextAlign.Centre => width / 2, _ => width };
        canvas.Save();
        canvas.Translate(x, centreY);
        canvas.Scale(scale);
        canvas.Translate(-left, HalfCapital * style.Size);
        Dress(canvas, line, style);
        canvas.Restore();
    }

    public static float Width(string text, TextStyle style)
    {
        using var line = Shape(text, style, out var width);
        return width;
    }

    static void Dress(SKCanvas canvas, SKTextBlob line, TextStyle style)
    {
        using var paint = new SKPaint { IsAntialias = true };
        if (style.Shadow is { } shadow)
        {
            paint.Color = shadow;
            canvas.DrawText(line, 0, style.ShadowDrop, paint);
        }

        if (style.Outline is { } outline)
        {
            paint.Color = outline;
            paint.Style = SKPaintStyle.StrokeAndFill;
            paint.StrokeWidth = style.OutlineWidth * 2;
            paint.StrokeJoin = SKStrokeJoin.Round;
            for (var down = style.Depth; down > 0; down -= 2)
                canvas.DrawText(line, 0, down, paint);

            canvas.DrawText(line, 0, 0, paint);
            paint.Style = SKPaintStyle.Fill;
        }

        paint.Color = style.Color;
        if (style.LowerColor is { } lower)
            paint.Shader = SKShader.CreateLinearGradient(new(0, -2 * HalfCapital * style.Size), default, [style.Color, lower], SKShaderTileMode.Clamp);

        canvas.DrawText(line, 0, 0, paint);
        paint.Shader?.Dispose();
    }

    static SKTextBlob? Shape(string text, TextStyle style, out float width)
    {
        width = 0;
        var (file, rate) = Fonts.For(style.Face, text);
        using var buffer = new Buffer();
        buffer.AddUtf16(text);
        buffer.GuessSegmentProperties();
        file.Shaper.Shape(buffer);
        if (buffer.Length == 0)
            return null;

        var unit = style.Size * rate / file.UnitsPerEm;
        using var font = new SKFont(file.Typeface, style.Size * rate) { Subpixel = true, Hinting = SKFontHinting.None };
        using var builder = new SKTextBlobBuilder();
        var run = builder.AllocatePositionedRun(font, buffer.Length);
        var glyphs = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        for (var i = 0; i < glyphs.Length; i++)
        {
            run.Glyphs[i] = (ushort)glyphs[i].Codepoint;
            run.Positions[i] = new(width + places[i].XOffset * unit, -places[i].YOffset * unit);
            width += places[i].XAdvance * unit + style.Spacing;
        }

        width -= style.Spacing;
        return builder.Build();
    }
}
