namespace Engine;

partial class TextLayout
{
    /// <summary>From this size on letters move smoothly instead of staying sharp on whole pixels.</summary>
    const float LargeSize = 48;

    // Per thread, as workers paint art with text while the game draws labels.
    [ThreadStatic]
    static SKPaint? letterPaint;

    [ThreadStatic]
    static SKPaint? wholeTextPaint;

    Piece[]? pieces;
    Piece[]? letterPieces;
    Letter[]? letters;
    SKShader? gradient;
    SKColor gradientTop;

    /// <summary>The characters in reading order. Blanks are among them, line breaks aren't.</summary>
    public IReadOnlyList<Letter> Letters => letters ??= MakeLetters();

    /// <summary>All that is drawn, outlines and shadows included.</summary>
    public SKRect Bounds
    {
        get
        {
            var bounds = SKRect.Empty;
            foreach (var letter in Letters)
            {
                if (letter.IsVisible)
                    bounds = bounds.IsEmpty ? letter.Bounds : SKRect.Union(bounds, letter.Bounds);
            }

            var around = Style.Outline is null ? 1 : Style.OutlineWidth * StyleScale + 1;
            var below = Math.Max(Style.Outline is null ? 0 : Style.Depth, Style.Shadow is null ? 0 : Style.ShadowDrop) * StyleScale;
            return new SKRect(bounds.Left - around, bounds.Top - around, bounds.Right + around, bounds.Bottom + around + below);
        }
    }

    /// <summary>Draws the text with the top left of its box at the canvas origin.</summary>
    /// <param name="color">Replaces the style's colour.</param>
    /// <param name="shown">The number of visible characters; hidden ones keep their space.</param>
    /// <param name="pose">Moves single letters.</param>
    public void Draw(SKCanvas canvas, SKColor? color = null, float alpha = 1, int shown = int.MaxValue, Func<Letter, LetterPose>? pose = null) =>
        Draw(canvas, color ?? Style.Color, alpha, new DrawMode(shown, pose, null));

    internal void Draw(SKCanvas canvas, SKColor face, float alpha, DrawMode mode)
    {
        alpha *= face.Alpha / 255f;
        face = face.WithAlpha(255);
        if (alpha <= 0 || mode.Shown <= 0 || Characters.Length == 0)
            return;

        // Overlapping translucent layers would show through each other.
        var hasLayers = Style.Outline is not null || Style.Shadow is not null;
        if (alpha < 1 && hasLayers)
        {
            canvas.SaveLayer(Fading(alpha));
            DrawCoats(canvas, face, 1, mode);
            canvas.Restore();
            return;
        }

        DrawCoats(canvas, face, alpha, mode);
    }

    void DrawCoats(SKCanvas canvas, SKColor color, float alpha, DrawMode mode)
    {
        var byLetter = mode.Pose is not null || mode.Shown < Characters.Length;
        var drawn = byLetter ? letterPieces ??= MakePieces(byLetter: true) : pieces ??= MakePieces(byLetter: false);
        if (Style.Shadow is { } shadow)
            DrawCoat(canvas, drawn, new TextLayer(shadow, alpha, Style.ShadowDrop * StyleScale), mode);

        if (Style.Outline is { } outline)
        {
            LetterPaint.Style = SKPaintStyle.StrokeAndFill;
            LetterPaint.StrokeWidth = Style.OutlineWidth * StyleScale * 2;
            for (var down = Style.Depth * StyleScale; down > 0; down -= 2)
                DrawCoat(canvas, drawn, new TextLayer(outline, alpha, down), mode);

            DrawCoat(canvas, drawn, new TextLayer(outline, alpha, 0), mode);
            LetterPaint.Style = SKPaintStyle.Fill;
        }

        DrawCoat(canvas, drawn, new TextLayer(color, alpha, 0) { IsFace = true }, mode);
    }

    void DrawCoat(SKCanvas canvas, Piece[] drawn, TextLayer layer, DrawMode mode)
    {
        foreach (var piece in drawn)
        {
            if (piece.Letter is { } letter && letter.Index >= mode.Shown)
                continue;

            var placed = piece.Letter is { } posed && mode.Pose is { } pose ? pose(posed) : new LetterPose(SKMatrix.Identity);
            var alpha = layer.Alpha * placed.Alpha * (piece.Color?.Alpha ?? 255) / 255f;
            if (alpha <= 0)
                continue;

            canvas.Save();
            canvas.Translate(0, layer.Down);
            if (!placed.Place.IsIdentity)
                canvas.Concat(placed.Place);

            canvas.Translate(piece.X, piece.Baseline);
            SetColor(layer, piece, alpha);
            if (piece.Blob is { } blob)
                canvas.DrawText(blob, 0, 0, LetterPaint);
            else if (layer.IsFace)
                DrawPicture(canvas, piece, alpha, mode.Pen);

            LetterPaint.Shader = null;
            canvas.Restore();
        }
    }

    /// <summary>Sets the paint's colour for one piece of a layer.</summary>
    void SetColor(TextLayer layer, Piece piece, float alpha)
    {
        var color = layer.IsFace ? piece.Color?.WithAlpha(255) ?? layer.Color : layer.Color;
        LetterPaint.Color = color.WithAlpha(ToByte(alpha * color.Alpha / 255f));
        if (!layer.IsFace || piece.Color is not null || Style.LowerColor is not { } lower)
            return;

        if (gradient is null || gradientTop != layer.Color)
        {
            gradient = SKShader.CreateLinearGradient(new(0, -2 * HalfCapital * Size), default, [layer.Color, lower], SKShaderTileMode.Clamp);
            gradientTop = layer.Color;
        }

        LetterPaint.Shader = gradient;
        LetterPaint.Color = SKColors.White.WithAlpha(ToByte(alpha));
    }

    static void DrawPicture(SKCanvas canvas, Piece piece, float alpha, Pen? pen)
    {
        var picture = piece.Picture!;
        canvas.Scale(piece.Size * PictureHeight / picture.Size.Height);
        canvas.Translate(0, -picture.Size.Height * (0.5f + HalfCapital / PictureHeight));
        if (pen is not null)
        {
            var color = pen.Color;
            pen.Color = SKColors.White.WithAlpha(ToByte(alpha));
            pen.Draw(picture);
            pen.Color = color;
            return;
        }

        canvas.SaveLayer(Fading(alpha));
        picture.Paint(canvas);
        canvas.Restore();
    }

    static SKPaint LetterPaint => letterPaint ??= new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };

    static SKPaint Fading(float alpha)
    {
        wholeTextPaint ??= new SKPaint();
        wholeTextPaint.Color = SKColors.White.WithAlpha(ToByte(alpha));
        return wholeTextPaint;
    }

    static byte ToByte(float share) => (byte)MathF.Round(Math.Clamp(share, 0, 1) * 255);

    /// <param name="Pen">Draws inline sprites from the cache.</param>
    internal readonly record struct DrawMode(int Shown, Func<Letter, LetterPose>? Pose, Pen? Pen);

    readonly record struct TextLayer(SKColor Color, float Alpha, float Down)
    {
        /// <summary>The top layer: the glyphs themselves.</summary>
        public bool IsFace { get; init; }
    }

    /// <summary>What is drawn at once: the letters of a line that share a colour, a single letter, or a picture.</summary>
    readonly record struct Piece(SKTextBlob? Blob, Art? Picture, SKColor? Color, float X, float Baseline, float Size, Letter? Letter);
}
