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

    /// <summary>False if the window shows nothing but the screen.</summary>
    bool hasSurround;

    void DrawSurround(SKRect window)
    {
        if (surroundWindowSize != window.Size)
        {
            surroundArts.Clear();
            (surroundWindowSize, frameOfResize) = (window.Size, pen.Frame);
        }

        pen.Canvas.ClipRect(SKRect.Create(Screen.Width, Screen.Height), SKClipOperation.Difference);
        isDrawingSurround = true;
        var cover = surrounds.FindLastIndex(static surround => surround is { Piece.IsOpaque: true, Color.Alpha: 255, Layer: null });
        for (var i = Math.Max(0, cover); i < surrounds.Count; i++)
        {
            if (surrounds[i].Layer != layer)
                ChangeLayer(surrounds[i]);

            Draw(surrounds[i], window);
        }

        if (layer is not null)
            EndLayer();

        isDrawingSurround = false;
    }

    /// <summary>What fades as one picture on the screen also does beside it.</summary>
    void ChangeLayer(in Surround next)
    {
        if (layer is not null)
            EndLayer();

        if (next.Layer is not null)
            BeginLayer(next.Layer, next.LayerAlpha);
    }

    void AddSurround(in Surround surround) => surrounds.Add(surround with { Layer = layer, LayerAlpha = layerAlpha });

    void Draw(in Surround surround, SKRect window)
    {
        if (surround.Target is { } drawn)
        {
            pen.Canvas.Save();
            pen.Canvas.SetMatrix(surround.Place);
            DrawObject(drawn, surround.Alpha, isLeaving: surround.IsLeaving);
            pen.Canvas.Restore();
            return;
        }

        pen.IsInFadingLayer = layer is not null;
        if (surround.IsMirrored)
        {
            DrawMirrored(surround, window);
            return;
        }

        if (surround.Picture is not null)
        {
            pen.Canvas.Save();
            pen.Canvas.SetMatrix(surround.Place);
            DrawAgain(surround);
            pen.Canvas.Restore();
            return;
        }

        if (!surroundArts.TryGetValue(surround.Piece!, out var art))
            surroundArts[surround.Piece!] = art = surround.Piece!.Around(window.Size);

        // While the window's border is dragged, each frame needs art of another size.
        (pen.Color, pen.SnapsToPixels, pen.IsHighlighted, pen.PaintsAtOnce) = (surround.Color, true, false, frameOfResize == pen.Frame);
        pen.Draw(art, window);
    }

    /// <param name="Piece">Either art with its colour,</param>
    /// <param name="Target">or an object, as it was drawn on the screen,</param>
    /// <param name="Picture">or a picture, as it was drawn on the screen or mirrored at the screen's edges.</param>
    /// <param name="Layer">The top of the subtree that fades as one picture with it, if any.</param>
    readonly record struct Surround(IExtendsPastScreen? Piece, SKColor Color, SceneObject? Target = null, SKMatrix Place = default, float Alpha = 1, bool IsLeaving = false,
        Picture? Picture = null, SKSize Size = default, bool IsMirrored = false, SceneObject? Layer = null, float LayerAlpha = 1);
}
