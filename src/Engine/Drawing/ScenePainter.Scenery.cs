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
            surrounds.Add(new Surround(null, pen.Color.WithAlpha((byte)(pen.Color.Alpha * layerAlpha)), Place: pen.Canvas.TotalMatrix, Mirrored: visual, Size: pen.Size));
    }

    void EndScenery(WideScenery? outer, float alpha)
    {
        if (scenery?.Shade is { } shade && !isDrawingSurround && !isCut)
            surrounds.Add(new Surround(shade, SKColors.White.WithAlpha((byte)(byte.MaxValue * alpha * layerAlpha))));

        scenery = outer;
    }

    void DrawMirrored(SKCanvas target, in Surround surround, SKRect window)
    {
        // The copies overlap, or their smoothed edges would show as a seam.
        var onScreen = target.TotalMatrix.Invert().PreConcat(surround.Place);
        var overlap = 2 / pen.PixelScale;
        var step = Screen.Width - overlap;
        for (var i = 1; (i - 1) * step < -window.Left; i++)
        {
            var (across, shift) = i % 2 == 1 ? (-1, Screen.Width) : (1, 0);
            DrawCopy(target, surround, onScreen, SKMatrix.CreateScaleTranslation(across, 1, shift - i * step, 0));
            DrawCopy(target, surround, onScreen, SKMatrix.CreateScaleTranslation(across, 1, shift + i * step, 0));
        }

        if (window.Top < 0)
            DrawCopy(target, surround, onScreen, SKMatrix.CreateScaleTranslation(1, -StretchAbove, 0, overlap));
    }

    void DrawCopy(SKCanvas target, in Surround surround, in SKMatrix onScreen, in SKMatrix mirror)
    {
        target.Save();
        target.Concat(mirror);
        target.ClipRect(SKRect.Create(Screen.Width, Screen.Height));
        target.Concat(onScreen);
        (pen.Size, pen.Color, pen.IsInFadingLayer, pen.PaintsAtOnce) = (surround.Size, surround.Color, false, false);
        pen.IsHighlighted = IsHovered(surround.Mirrored!);
        surround.Mirrored!.Paint(pen);
        target.Restore();
    }
}
