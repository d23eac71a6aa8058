namespace Engine;

partial class TextLayout
{
    /// <summary>From this size on letters move smoothly instead of staying sharp on whole pixels.</summary>
    const float LargeSize = 48;

    /// <summary>How far an inline sprite's shadow may reach, as a share of the text's size.</summary>
    const float SpriteShadow = 0.2f;

    // Per thread, as workers paint texts side by side.
    [ThreadStatic]
    static SKPaint? letterPaint;

    Piece[]? pieces;
    Piece[]? letterPieces;
    Letter[]? letters;

    /// <summary>The characters in reading order. Blanks are among them, line breaks aren't.</summary>
    public IReadOnlyList<Letter> Letters => letters ??= MakeLetters();

    /// <summary>All that is drawn, outlines and shadows included.</summary>
    public SKRect Bounds
    {
        get
        {
            var ink = SKRect.Empty;
            foreach (var letter in letters ??= MakeLetters())
            {
                if (letter.IsVisible)
                    ink = ink.IsEmpty ? letter.Bounds : SKRect.Union(ink, letter.Bounds);
            }

            return WithCoats(ink);
        }
    }

    /// <summary>Draws the text with the top left of its box at the canvas origin.</summary>
    public void Draw(SKCanvas canvas)
    {
        if (Style.Color.Alpha == byte.MaxValue)
        {
            Draw(canvas, Style.Color, TextCoats.All, letter: null);
            return;
        }

        // Overlapping translucent coats would show through each other.
        using var fading = new SKPaint { Color = Style.Color };
        canvas.SaveLayer(Bounds, fading);
        Draw(canvas, Style.Color.WithAlpha(byte.MaxValue), TextCoats.All, letter: null);
        canvas.Restore();
    }

    /// <summary>Widens an inked area by outline and shadow.</summary>
    internal SKRect WithCoats(SKRect ink)
    {
        var around = Style.Outline is null ? 1 : Style.OutlineWidth * StyleScale + 1;
        if (Characters.Contains(TextLook.SpriteMarker))
            around = Math.Max(around, SpriteShadow * Size);

        var below = Math.Max(Style.Outline is null ? 0 : Style.Depth, Style.Shadow is null ? 0 : Style.ShadowDrop) * StyleScale;
        return new SKRect(ink.Left - around, ink.Top - around, ink.Right + around, ink.Bottom + around + below);
    }

    /// <param name="letter">The index of the only character to draw; null for all.</param>
    internal void Draw(SKCanvas canvas, SKColor face, TextCoats coats, int? letter)
    {
        var drawn = letter is null
            ? pieces ??= MakePieces(byLetter: false)
            : Array.FindAll(letterPieces ??= MakePieces(byLetter: true), piece => piece.Letter?.Index == letter);
        if (coats.HasFlag(TextCoats.Shadow) && Style.Shadow is { } shadow)
            DrawCoat(canvas, drawn, shadow, Style.ShadowDrop * StyleScale);

        if (coats.HasFlag(TextCoats.Outline) && Style.Outline is { } outline)
            DrawOutline(canvas, drawn, outline);

        if (coats.HasFlag(TextCoats.Face))
            DrawFace(canvas, drawn, face);
    }

    void DrawOutline(SKCanvas canvas, Piece[] drawn, SKColor color)
    {
        LetterPaint.Style = SKPaintStyle.StrokeAndFill;
        LetterPaint.StrokeWidth = Style.OutlineWidth * StyleScale * 2;
        for (var down = Style.Depth * StyleScale; down > 0; down -= 2)
            DrawCoat(canvas, drawn, color, down);

        DrawCoat(canvas, drawn, color, 0);
        LetterPaint.Style = SKPaintStyle.Fill;
    }

    static void DrawCoat(SKCanvas canvas, Piece[] drawn, SKColor color, float down)
    {
        foreach (var piece in drawn)
        {
            LetterPaint.Color = color.WithAlpha((byte)(color.Alpha * (piece.Color?.Alpha ?? byte.MaxValue) / byte.MaxValue));
            if (piece.Blob is { } blob)
                canvas.DrawText(blob, piece.X, piece.Baseline + down, LetterPaint);
        }
    }

    void DrawFace(SKCanvas canvas, Piece[] drawn, SKColor face)
    {
        using var gradient = Style.LowerColor is { } lower
            ? SKShader.CreateLinearGradient(new(0, -2 * HalfCapital * Size), default, [face, lower], SKShaderTileMode.Clamp)
            : null;
        foreach (var piece in drawn)
        {
            canvas.Save();
            canvas.Translate(piece.X, piece.Baseline);
            (LetterPaint.Color, LetterPaint.Shader) = piece.Color is { } own ? (own, null) : (face, gradient);
            if (piece.Blob is { } blob)
                canvas.DrawText(blob, 0, 0, LetterPaint);
            else
                DrawPicture(canvas, piece);

            LetterPaint.Shader = null;
            canvas.Restore();
        }
    }

    static void DrawPicture(SKCanvas canvas, Piece piece)
    {
        var picture = piece.Picture!;
        canvas.Scale(piece.Size * PictureHeight / picture.Size.Height);
        canvas.Translate(0, -picture.Size.Height * (0.5f + HalfCapital / PictureHeight));
        using var fading = new SKPaint { Color = piece.Color ?? SKColors.White };
        canvas.SaveLayer(picture.Bounds, fading);
        picture.Paint(canvas);
        canvas.Restore();
    }

    static SKPaint LetterPaint => letterPaint ??= new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };

    /// <summary>What is drawn at once: the letters of a line that share a colour, a single letter, or a picture.</summary>
    readonly record struct Piece(SKTextBlob? Blob, Art? Picture, SKColor? Color, float X, float Baseline, float Size, Letter? Letter);
}
