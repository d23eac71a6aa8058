namespace Engine;

/// <summary>A plain message of the program over the game, which goes on. A press takes it away.</summary>
sealed class Notice(string text)
{
    const float Margin = 24;
    const float LineHeight = 46;

    static readonly TextStyle Style = new("text", 34, SKColors.White);

    readonly string[] lines = text.Split('\n');

    SKRect Plate => new(Margin, Margin, Screen.Width - Margin, 3 * Margin + lines.Length * LineHeight);

    /// <summary>Whether a point of the game's screen (y up) lies on it.</summary>
    public bool Covers(Vector2 place) => Plate.Contains(place.X, Screen.Height - place.Y);

    public void Draw(SKCanvas canvas)
    {
        using var paint = new SKPaint { Color = new SKColor(0x1B, 0x14, 0x40, 0xE6), IsAntialias = true };
        canvas.DrawRoundRect(Plate, 30, 30, paint);
        for (var i = 0; i < lines.Length; i++)
            TextPainter.Draw(canvas, lines[i], Plate.MidX, Plate.Top + Margin + (i + 0.5f) * LineHeight, Style, maxWidth: Plate.Width - 2 * Margin);
    }
}
