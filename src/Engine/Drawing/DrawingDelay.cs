namespace Engine;

/// <summary>
/// Decides which frames leave their drawing to the next one. Without a GPU, drawing takes most of a frame and all cores. So a late frame
/// isn't drawn, and while a page is being prepared, fewer pictures of what is around it are.
/// </summary>
sealed class DrawingDelay
{
    /// <summary>A frame that has taken longer by then is late.</summary>
    static readonly TimeSpan latestDrawing = TimeSpan.FromMilliseconds(4);

    /// <summary>The picture still moves as often as it does at rest.</summary>
    const int FramesWhilePreparing = 2;

    /// <summary>Frames since the last picture.</summary>
    int delayed;

    /// <summary>The pixels of the last picture. A window of another size has none that it could keep.</summary>
    SKRectI drawnPixels;

    /// <summary>False if this frame will be drawn, and has no time to prepare a page.</summary>
    public bool MayPrepare => delayed < FramesWhilePreparing;

    /// <summary>True if this frame isn't to be drawn. Call once a frame.</summary>
    /// <param name="frameTime">What the frame has taken so far.</param>
    public bool TryDelay(SKRectI pixels, TimeSpan frameTime, PageProgress page)
    {
        var mayDelay = page switch
        {
            PageProgress.Preparing => MayPrepare,

            // This frame has taken the last steps.
            PageProgress.Prepared => frameTime > latestDrawing,
            _ => frameTime > latestDrawing && delayed == 0,
        };
        if (!mayDelay || pixels != drawnPixels)
            return false;

        delayed++;
        return true;
    }

    public void NotePicture(SKRectI pixels) => (delayed, drawnPixels) = (0, pixels);
}
