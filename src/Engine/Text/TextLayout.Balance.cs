namespace Engine;

/// <summary>Evens out the lines of centred text, so that no word is left alone on the last one.</summary>
partial class TextLayout
{
    /// <summary>The search for the narrowest wrapping stops at this precision, in font sizes.</summary>
    const float BalanceStep = 0.5f;

    /// <summary>The same number of lines, wrapped as narrowly as possible.</summary>
    TextLayout Balanced()
    {
        if (Room is not { Wraps: true, Align: TextAlign.Centre } || lines.Count < 2 || !IsGood)
            return this;

        var best = this;
        var tooNarrow = Width / 2;
        var wideEnough = Width;
        while (wideEnough - tooNarrow > BalanceStep * Size)
        {
            var width = (tooNarrow + wideEnough) / 2;
            var tried = new TextLayout(shaped, Style, Room, Size, width);
            if (tried.IsGood && tried.lines.Count == lines.Count && (HasBrokenClause || !tried.HasBrokenClause))
                (best, wideEnough) = (tried, width);
            else
                tooNarrow = width;
        }

        return best;
    }
}
