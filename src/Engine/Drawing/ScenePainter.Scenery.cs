namespace Engine;

/// <summary>Continues a page's scene beyond the screen's edges.</summary>
sealed partial class ScenePainter
{
    /// <summary>Above the page only its uppermost edge is mirrored, and drawn out: a sky or a wall goes on, but nothing stands on its head.</summary>
    const float StretchAbove = 60;

    /// <summary>The page whose scene is being drawn, if that continues.</summary>
    WideScenery? scenery;

    /// <summary>Inside a mask smaller than the screen, where nothing reaches the screen's edges.</summary>
    bool isCut;

    void AddMirrored(Visual visual)
    {
        if (scenery is not null && visual is Picture && pen.Size.Width == Screen.Width && Pen.IsUpright(pen.Canvas.TotalMatrix))
            AddSurround(new Surround(null, pen.Color, Place: pen.Canvas.TotalMatrix, Mirrored: visual, Size: pen.Size));
    }

    void EndScenery(WideScenery? outer, float alpha)
    {
        if (scenery?.Shade is { } shade && !isDrawingSurround && !isCut)
            AddSurround(new Surround(shade, SKColors.White.WithAlpha((byte)(byte.MaxValue * alpha))));

        scenery = outer;
    }

    void DrawMirrored(in Surround surround, SKRect window)
    {
        var onScreen = pen.Canvas.TotalMatrix.Invert().PreConcat(surround.Place);
        for (var i = 1; (i - 1) * Screen.Width < -window.Left; i++)
        {
            var (across, shift) = i % 2 == 1 ? (-1, Screen.Width) : (1, 0);
            DrawCopy(surround, onScreen, SKMatrix.CreateScaleTranslation(across, 1, shift - i * Screen.Width, 0));
            DrawCopy(surround, onScreen, SKMatrix.CreateScaleTranslation(across, 1, shift + i * Screen.Width, 0));
        }

        // From the second row of pixels, as a picture's first one may be smoothed.
        if (window.Top < 0)
            DrawCopy(surround, onScreen, SKMatrix.CreateScaleTranslation(1, -StretchAbove, 0, StretchAbove / pen.PixelScale));
    }

    void DrawCopy(in Surround surround, in SKMatrix onScreen, in SKMatrix mirror)
    {
        pen.Canvas.Save();
        pen.Canvas.Concat(mirror);
        pen.Canvas.ClipRect(SKRect.Create(Screen.Width, Screen.Height));
        pen.Canvas.Concat(onScreen);
        var visual = surround.Mirrored!;
        (pen.Size, pen.Color) = (surround.Size, surround.Color);
        (pen.SnapsToPixels, pen.IsHighlighted, pen.PaintsAtOnce) = (!visual.IsDrifting, IsHovered(visual), false);
        visual.Paint(pen);
        pen.Canvas.Restore();
    }
}
