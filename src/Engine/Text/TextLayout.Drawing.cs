namespace Engine;

partial class TextLayout
{
    /// <summary>From this size on letters move smoothly instead of staying sharp on whole pixels.</summary>
    const float LargeSize = 48;

    // Workers paint pieces of the look with texts on them while the game draws its labels.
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

            var around = Style.Outline is null ? 1 : Style.OutlineWidth * DressScale + 1;
            var below = Math.Max(Style.Outline is null ? 0 : Style.Depth, Style.Shadow is null ? 0 : Style.ShadowDrop) * DressScale;
            return new SKRect(bounds.Left - around, bounds.Top - around, bounds.Right + around, bounds.Bottom + around + below);
        }
    }

    /// <summary>Draws the text with the upper left corner of its room at the canvas's origin.</summary>
    /// <param name="color">Replaces the style's colour.</param>
    /// <param name="shown">How many characters show; the others keep their room.</param>
    /// <param name="pose">Moves single letters.</param>
    public void Draw(SKCanvas canvas, SKColor? color = null, float alpha = 1, int shown = int.MaxValue, Func<Letter, LetterPose>? pose = null) =>
        Draw(canvas, color ?? Style.Color, alpha, new DrawMode(shown, pose, null));

    internal void Draw(SKCanvas canvas, SKColor face, float alpha, DrawMode manner)
    {
        alpha *= face.Alpha / 255f;
        face = face.WithAlpha(255);
        if (alpha <= 0 || manner.Shown <= 0 || Characters.Length == 0)
            return;

        // Coats that lie on each other would shine through.
        var isDressed = Style.Outline is not null || Style.Shadow is not null;
        if (alpha < 1 && isDressed)
        {
            canvas.SaveLayer(Fading(alpha));
            DrawCoats(canvas, face, 1, manner);
            canvas.Restore();
            return;
        }

        DrawCoats(canvas, face, alpha, manner);
    }

    void DrawCoats(SKCanvas canvas, SKColor color, float alpha, DrawMode manner)
    {
        var byLetter = manner.Pose is not null || manner.Shown < Characters.Length;
        var drawn = byLetter ? letterPieces ??= MakePieces(byLetter: true) : pieces ??= MakePieces(byLetter: false);
        if (Style.Shadow is { } shadow)
            DrawCoat(canvas, drawn, new TextLayer(shadow, alpha, Style.ShadowDrop * DressScale), manner);

        if (Style.Outline is { } outline)
        {
            LetterPaint.Style = SKPaintStyle.StrokeAndFill;
            LetterPaint.StrokeWidth = Style.OutlineWidth * DressScale * 2;
            for (var down = Style.Depth * DressScale; down > 0; down -= 2)
                DrawCoat(canvas, drawn, new TextLayer(outline, alpha, down), manner);

            DrawCoat(canvas, drawn, new TextLayer(outline, alpha, 0), manner);
            LetterPaint.Style = SKPaintStyle.Fill;
        }

        DrawCoat(canvas, drawn, new TextLayer(color, alpha, 0) { IsFace = true }, manner);
    }

    void DrawCoat(SKCanvas canvas, Piece[] drawn, TextLayer coat, DrawMode manner)
    {
        foreach (var piece in drawn)
        {
            if (piece.Letter is { } letter && letter.Index >= manner.Shown)
                continue;

            var placed = piece.Letter is { } posed && manner.Pose is { } pose ? pose(posed) : new LetterPose(SKMatrix.Identity);
            var alpha = coat.Alpha * placed.Alpha * (piece.Color?.Alpha ?? 255) / 255f;
            if (alpha <= 0)
                continue;

            canvas.Save();
            canvas.Translate(0, coat.Down);
            if (!placed.Place.IsIdentity)
                canvas.Concat(placed.Place);

            canvas.Translate(piece.X, piece.Baseline);
            Dip(coat, piece, alpha);
            if (piece.Blob is { } blob)
                canvas.DrawText(blob, 0, 0, LetterPaint);
            else if (coat.IsFace)
                DrawPicture(canvas, piece, alpha, manner.Pen);

            LetterPaint.Shader = null;
            canvas.Restore();
        }
    }

    /// <summary>Gives the paint the colour for a piece.</summary>
    void Dip(TextLayer coat, Piece piece, float alpha)
    {
        var color = coat.IsFace ? piece.Color?.WithAlpha(255) ?? coat.Color : coat.Color;
        LetterPaint.Color = color.WithAlpha(ToByte(alpha * color.Alpha / 255f));
        if (!coat.IsFace || piece.Color is not null || Style.LowerColor is not { } lower)
            return;

        if (gradient is null || gradientTop != coat.Color)
        {
            gradient = SKShader.CreateLinearGradient(new(0, -2 * HalfCapital * Size), default, [coat.Color, lower], SKShaderTileMode.Clamp);
            gradientTop = coat.Color;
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

    /// <param name="Pen">Draws pictures among the letters from their kept copies.</param>
    internal readonly record struct DrawMode(int Shown, Func<Letter, LetterPose>? Pose, Pen? Pen);

    readonly record struct TextLayer(SKColor Color, float Alpha, float Down)
    {
        /// <summary>The uppermost coat, the letters themselves.</summary>
        public bool IsFace { get; init; }
    }

    /// <summary>What is drawn at once: the letters of a line that share a colour, a single letter, or a picture.</summary>
    readonly record struct Piece(SKTextBlob? Blob, Art? Picture, SKColor? Color, float X, float Baseline, float Size, Letter? Letter);
}
