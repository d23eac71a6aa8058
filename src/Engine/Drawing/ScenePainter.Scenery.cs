namespace Engine;

/// <summary>Continues what a page shows beyond the screen's edges.</summary>
sealed partial class ScenePainter
{
    /// <summary>Above the page only its uppermost edge is mirrored, and drawn out: a sky or a wall goes on, but nothing stands on its head.</summary>
    const float StretchAbove = 60;

    /// <summary>The page whose scene is being drawn, if that continues.</summary>
    WideScenery? scenery;

    /// <summary>Inside a mask smaller than the screen, where nothing reaches the screen's edges.</summary>
    bool isCut;

    /// <summary>Inside of what is drawn beyond the screen's edges as a whole.</summary>
    bool isUncut;

    /// <summary>Where the game's screen lies in the window.</summary>
    SKRect screenPixels;

    /// <summary>
    /// Notes how the visual goes on beyond the screen's edges: by art of its own, mirrored if it is as wide as the screen, or as it is
    /// if only a part of it reaches out, such as a button's shadow.
    /// </summary>
    void AddSurround(Visual visual)
    {
        var place = pen.Canvas.TotalMatrix;
        if (visual.ScreenSurround is { } piece)
            AddSurround(new Surround(piece, pen.Color));
        else if (visual is Picture picture && (pen.Size.Width < Screen.Width ? ReachesOut(picture, place) : IsScenery(place)))
            AddSurround(new Surround(null, pen.Color, Place: place, Picture: picture, Size: pen.Size, IsMirrored: pen.Size.Width == Screen.Width));
    }

    bool IsScenery(in SKMatrix place) => scenery is not null && pen.Size.Width == Screen.Width && Pen.IsUpright(place);

    /// <summary>A picture whose middle lies beside the screen is parked there, or about to slide in.</summary>
    bool ReachesOut(Picture picture, in SKMatrix place) =>
        !isUncut && place.MapRect(picture.PaintedArea(pen.Size)) is var area && screenPixels.Contains(area.MidX, area.MidY) && !screenPixels.Contains(area);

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
        DrawAgain(surround);
        pen.Canvas.Restore();
    }

    void DrawAgain(in Surround surround)
    {
        var picture = surround.Picture!;
        (pen.Size, pen.Color) = (surround.Size, surround.Color);
        (pen.SnapsToPixels, pen.IsHighlighted, pen.PaintsAtOnce) = (!picture.IsDrifting, IsHovered(picture), false);
        picture.Paint(pen);
    }
}
