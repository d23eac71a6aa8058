namespace Engine;

/// <summary>
/// Draws a laid-out text from cached pictures. Outlined glyphs are slow to rasterise, so workers do that once, and a frame only
/// places the result.
/// </summary>
sealed class TextPictures(TextLayout text, SKColor face)
{
    readonly TextArt whole = new(text, face);

    /// <summary>All shadows, then all outlines, then all faces, so that no letter's rim covers its neighbour.</summary>
    TextArt[]? coats;

    SKMatrix lastMatrix;
    long lastFrame = -1;
    bool isAtRest;

    /// <summary>The frame in which this text took over from one that was on the screen.</summary>
    long frameOfChange = -1;

    /// <summary>These pictures if they show that text; otherwise new ones. Timers would fill the cache with their past readings.</summary>
    public TextPictures ChangedTo(TextLayout other, SKColor otherFace, Pen pen)
    {
        if (text == other && face == otherFace)
            return this;

        pen.Forget(whole);
        return new TextPictures(other, otherFace) { frameOfChange = lastFrame == pen.Frame - 1 ? pen.Frame : -1 };
    }

    /// <summary>While the text grows or shrinks, one picture is scaled. The next frame after that draws it sharp again.</summary>
    /// <returns>True if it needs that frame.</returns>
    public bool DrawWhole(Pen pen)
    {
        var matrix = pen.Canvas.TotalMatrix with { TransX = 0, TransY = 0 };
        if (pen.Pass == PenPass.Draw && lastFrame != pen.Frame)
            (isAtRest, lastMatrix, lastFrame) = (lastFrame < 0 ? pen.IsStill : matrix == lastMatrix, matrix, pen.Frame);

        pen.PaintsAtOnce = frameOfChange == pen.Frame;
        if (isAtRest)
            pen.DrawSharp(whole);
        else
            pen.Draw(whole);

        return !isAtRest && matrix != SKMatrix.CreateScale(pen.PixelScale, pen.PixelScale);
    }

    /// <param name="shown">The number of visible characters.</param>
    public void DrawLetters(Pen pen, int shown, Func<Letter, LetterPose>? poseOf)
    {
        var color = pen.Color;
        foreach (var coat in coats ??= MakeCoats())
        {
            var letter = coat.Letter!.Value;
            var pose = poseOf?.Invoke(letter) ?? new LetterPose(SKMatrix.Identity);
            pen.Color = Tints.Faded(color, letter.Index < shown ? pose.Alpha * color.Alpha / 255 : 0);
            pen.Canvas.Save();
            pen.Canvas.Concat(pose.Place);
            pen.Draw(coat);
            pen.Canvas.Restore();
        }

        pen.Color = color;
    }

    TextArt[] MakeCoats() =>
    [
        .. CoatOfEach(TextCoats.Shadow, text.Style.Shadow is not null),
        .. CoatOfEach(TextCoats.Outline, text.Style.Outline is not null),
        .. CoatOfEach(TextCoats.Face, isUsed: true),
    ];

    IEnumerable<TextArt> CoatOfEach(TextCoats coat, bool isUsed) =>
        text.Letters.Where(letter => isUsed && letter.IsVisible).Select(letter => new TextArt(text, face, letter, coat));
}
