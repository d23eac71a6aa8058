using System.Diagnostics;

namespace Engine;

/// <summary>The walks through the scene that make up one frame.</summary>
sealed partial class ScenePainter
{
    /// <summary>The number of new pictures from which it pays off to look for missing art before drawing.</summary>
    const int RehearsalThreshold = 8;

    /// <summary>After this the frame paints what it lacks by itself.</summary>
    static readonly TimeSpan longestHold = TimeSpan.FromSeconds(0.5);

    /// <summary>For laying out the texts of waiting pages.</summary>
    static readonly TimeSpan layoutTimePerFrame = TimeSpan.FromMilliseconds(4);

    /// <summary>A frame that has taken longer by then is late.</summary>
    static readonly TimeSpan latestDrawing = TimeSpan.FromMilliseconds(4);

    /// <summary>The picture still moves as often as it does at rest.</summary>
    const int PutOffsAtMost = 2;

    readonly ArtCache cache = new();
    readonly PictureSupply supply;

    /// <summary>False while texts of the waiting pages may still need layout.</summary>
    bool areTextsLaidOut;

    /// <summary>Since when the window has kept its last picture because art is missing.</summary>
    long? heldSince;

    /// <summary>How many frames have left their drawing to the next one since the last picture.</summary>
    int putOffs;

    /// <summary>True if the last frame had all its art and was only late, so that this one can draw at once.</summary>
    bool isRehearsed;

    /// <summary>The pixels of the last picture. A window of another size has none that it could keep.</summary>
    SKRectI drawnPixels;

    public int PaintCount => cache.PaintCount;

    public int PictureCount => cache.Count;

    public bool IsPainting => cache.IsPainting || waiting.Any || heldSince is not null;

    /// <param name="window">The window, seen from the screen's upper left corner, if it shows more than the screen.</param>
    /// <param name="surface">The surface that the canvas belongs to, if it is a window's.</param>
    /// <returns>False if art is missing, as right after a change of table, or the frame is late: the window must keep its last picture.</returns>
    public bool Draw(World world, SKCanvas target, float scale, SKRect? window, WindowSurface? surface)
    {
        var screen = world.Runtime.Screen;
        (supply.Window, waiting) = (surface, screen.Waiting);
        pen.Frame++;
        var hasNewArt = screen.NewPictureCount >= RehearsalThreshold || pen.ArtScale != scale * screen.RenderScale;
        calmFrames = hasNewArt || IsPainting ? 0 : calmFrames + 1;
        framesWithoutPage = hasNewArt || waiting.Any || heldSince is not null ? 0 : framesWithoutPage + 1;
        waiting.IsEnabled |= surface is not null;
        var isDrawnByProcessor = surface is { IsDrawnByProcessor: true };
        var hadWaitingPage = waiting.Any;
        if (surface is null || (waiting.Any && PrepareWaitingPages(world, scale, window, hasTime: !isDrawnByProcessor || putOffs < PutOffsAtMost)))
            waiting.ShowAll();

        if (hasNewArt && !waiting.Any)
        {
            screen.NewPictureCount = 0;
            DryRun(PenPass.Prefetch, world, scale, window);
        }

        supply.RenewTime(world.Runtime.FrameTime, isHeld: heldSince is not null);
        if (heldSince is { } since && Stopwatch.GetElapsedTime(since) > longestHold)
            supply.LiftTimeLimit();

        // Also in the first frames of a page: knowing its covers keeps what they hide from being drawn. In a frame that isn't drawn, it
        // keeps the art on the screen from being evicted.
        var mayPutOff = isDrawnByProcessor && target.DeviceClipBounds == drawnPixels;
        var needsRehearsal = surface is not null
            && ((framesWithoutPage <= 1 && !isRehearsed) || (mayPutOff && IsBadMoment(world.Runtime.FrameTime, hadWaitingPage)));
        var isWhole = !needsRehearsal || Rehearse(world, scale, window);
        var isPutOff = isWhole && needsRehearsal && mayPutOff && IsBadMoment(world.Runtime.FrameTime, hadWaitingPage);
        isRehearsed = isPutOff && !waiting.Any;
        var isDrawn = isWhole && !isPutOff && DrawUncovered(world, target, scale, window);
        if (isDrawn)
            (heldSince, putOffs, drawnPixels) = (null, 0, target.DeviceClipBounds);
        else if (isPutOff)
            putOffs++;
        else
            heldSince ??= Stopwatch.GetTimestamp();

        screen.NeedsDrawing |= pen.HasSkippedArt || waiting.Any || isPutOff;
        foreach (var (art, detail) in screen.Expected)
            cache.PaintSoon(art, pen.ArtScale * detail);

        screen.Expected.Clear();
        cache.EndFrame(scale);
        if (surface is not null)
            ReturnMemory(surface);

        return isDrawn;
    }

    /// <summary>
    /// Without a GPU, drawing takes most of a frame and all cores. So a late frame leaves it to the next one, and while a page is
    /// being prepared, fewer pictures of what is around it do.
    /// </summary>
    /// <param name="hadWaitingPage">If it waits no longer, this frame has taken its last steps.</param>
    bool IsBadMoment(TimeSpan frameTime, bool hadWaitingPage) =>
        waiting.Any ? putOffs < PutOffsAtMost : frameTime > latestDrawing && (putOffs == 0 || hadWaitingPage);

    /// <summary>True once all the art that the waiting pages show first is painted and uploaded.</summary>
    /// <param name="hasTime">False only keeps what is ready from being evicted.</param>
    bool PrepareWaitingPages(World world, float scale, SKRect? window, bool hasTime)
    {
        // The frame that has built a page has done enough.
        if (waiting.HasNewPage)
        {
            waiting.HasNewPage = areTextsLaidOut = false;
            return false;
        }

        // Workers paint the texts meanwhile, and no frame pays for both layout and upload.
        if (areTextsLaidOut && hasTime)
            supply.RenewTime(world.Runtime.FrameTime, isHeld: supply.Window!.IsDrawnByProcessor);
        else
            supply.EndTime();

        pen.LayoutTimeLeft = hasTime ? layoutTimePerFrame : TimeSpan.Zero;
        DryRun(PenPass.Prepare, world, scale, window);
        areTextsLaidOut = hasTime ? pen.LayoutTimeLeft > TimeSpan.Zero : areTextsLaidOut;
        return !pen.HasSkippedArt;
    }

    /// <summary>Asks for all that drawing would ask for. True if nothing would leave a gap.</summary>
    bool Rehearse(World world, float scale, SKRect? window)
    {
        isRehearsing = true;
        DryRun(PenPass.Draw, world, scale, window);
        isRehearsing = false;
        return !pen.HasGap;
    }

    bool DrawUncovered(World world, SKCanvas target, float scale, SKRect? window)
    {
        if (covers.IsWorthLocating)
            Walk(PenPass.Survey, world, target, scale, window: null);

        Walk(PenPass.Draw, world, target, scale, window);

        // Clearing makes the GPU drop what was recorded.
        if (pen.HasGap)
            target.Clear(SKColors.Black);

        return !pen.HasGap;
    }

    void DryRun(PenPass pass, World world, float scale, SKRect? window)
    {
        using var dummy = new SKNoDrawCanvas((int)(Screen.Width * scale), (int)(Screen.Height * scale));
        Walk(pass, world, dummy, scale, window);
    }

    void Walk(PenPass pass, World world, SKCanvas target, float scale, SKRect? window)
    {
        (pen.Pass, pen.HasSkippedArt, pen.HasGap) = (pass, false, false);
        DrawAll(world, target, scale, window);
    }
}
