namespace Engine;

/// <summary>Draws the area around the screen when the window is wider or taller.</summary>
sealed partial class ScenePainter
{
    /// <summary>In the order in which they were drawn on the screen.</summary>
    readonly List<Surround> surrounds = [];

    readonly Dictionary<IExtendsPastScreen, Art> surroundArts = [];
    SKSize surroundWindowSize;
    long frameOfResize;
    bool isDrawingSurround;

    void DrawSurround(SKCanvas target, SKRect window)
    {
        if (surroundWindowSize != window.Size)
        {
            surroundArts.Clear();
            (surroundWindowSize, frameOfResize) = (window.Size, pen.Frame);
        }

        // The screen edge may fall inside a pixel. Repaint that pixel if an opaque surround covers it.
        var screen = SKRect.Create(Screen.Width, Screen.Height);
        var cover = surrounds.FindLastIndex(static surround => surround is { Piece.IsOpaque: true, Color.Alpha: 255 });
        if (cover >= 0)
            screen.Inflate(window.Left < 0 ? -1 / pen.PixelScale : 0, window.Top < 0 ? -1 / pen.PixelScale : 0);

        // On whole pixels, or the GPU might round the edge differently for each picture.
        var matrix = target.TotalMatrix;
        target.ResetMatrix();
        target.ClipRect(SKRectI.Round(matrix.MapRect(screen)), SKClipOperation.Difference);
        target.SetMatrix(matrix);
        isDrawingSurround = true;
        for (var i = Math.Max(0, cover); i < surrounds.Count; i++)
            Draw(target, surrounds[i], window);

        isDrawingSurround = false;
    }

    void Draw(SKCanvas target, in Surround surround, SKRect window)
    {
        if (surround.Target is { } drawn)
        {
            target.Save();
            target.SetMatrix(surround.Place);
            DrawObject(drawn, surround.Alpha, isLeaving: surround.IsLeaving);
            target.Restore();
            return;
        }

        if (surround.Mirrored is not null)
        {
            DrawMirrored(target, surround, window);
            return;
        }

        if (!surroundArts.TryGetValue(surround.Piece!, out var art))
            surroundArts[surround.Piece!] = art = surround.Piece!.Around(window.Size);

        // While the window's border is dragged, each frame needs art of another size.
        (pen.Color, pen.IsHighlighted, pen.IsInFadingLayer, pen.PaintsAtOnce) = (surround.Color, false, false, frameOfResize == pen.Frame);
        pen.Draw(art, window);
    }

    /// <param name="Piece">Either art with its colour,</param>
    /// <param name="Target">or an object, as it was drawn on the screen,</param>
    /// <param name="Mirrored">or a picture to mirror at the screen's edges.</param>
    readonly record struct Surround(IExtendsPastScreen? Piece, SKColor Color, SceneObject? Target = null, SKMatrix Place = default, float Alpha = 1, bool IsLeaving = false,
        Visual? Mirrored = null, SKSize Size = default);
}
