using System.Diagnostics;

namespace Engine;

/// <summary>The walks through the scene that make up one frame.</summary>
sealed partial class ScenePainter
{
    /// <summary>The number of new pictures from which it pays off to look for missing art before drawing.</summary>
    const int ManyNewPictures = 8;

    /// <summary>So many frames look for missing art once a page is there.</summary>
    const int FirstFramesOfPage = 2;

    /// <summary>After this the frame paints what it lacks by itself.</summary>
    static readonly TimeSpan longestHold = TimeSpan.FromSeconds(0.5);

    /// <summary>For laying out the texts of waiting pages.</summary>
    static readonly TimeSpan layoutTimePerFrame = TimeSpan.FromMilliseconds(4);

    readonly ArtCache cache = new();
    readonly PictureSupply supply;
    readonly DrawingDelay delay = new();

    /// <summary>False while texts of the waiting pages may still need layout.</summary>
    bool areTextsLaidOut;

    /// <summary>Since when the window has kept its last picture because art is missing.</summary>
    long? heldSince;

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
        var hasNewArt = screen.NewPictureCount >= ManyNewPictures || pen.ArtScale != scale * screen.RenderScale;
        CountCalmFrames(hasNewArt);
        var page = PrepareWaitingPages(world, scale, window);
        if (hasNewArt && !waiting.Any)
        {
            screen.NewPictureCount = 0;
            DryRun(PenPass.Prefetch, world, scale, window);
        }

        supply.RenewTime(world.Runtime.FrameTime, isHeld: heldSince is not null);
        if (heldSince is { } since && Stopwatch.GetElapsedTime(since) > longestHold)
            supply.LiftTimeLimit();

        // The first frames of a page also learn its covers this way, and needn't draw what these hide.
        var isWhole = surface is null || framesWithoutPage >= FirstFramesOfPage || HasAllArt(world, scale, window);
        var isDelayed = isWhole && surface is { IsDrawnByProcessor: true } && delay.TryDelay(target.DeviceClipBounds, world.Runtime.FrameTime, page);
        var isDrawn = isWhole && !isDelayed && DrawUncovered(world, target, scale, window);
        if (isDelayed)
        {
            // The next frame needn't look for missing art again.
            framesWithoutPage++;
        }
        else if (isDrawn)
        {
            heldSince = null;
            delay.NotePicture(target.DeviceClipBounds);
        }
        else
        {
            heldSince ??= Stopwatch.GetTimestamp();
        }

        screen.NeedsDrawing |= pen.HasSkippedArt || waiting.Any || isDelayed;
        foreach (var (art, detail) in screen.Expected)
            cache.PaintSoon(art, pen.ArtScale * detail);

        screen.Expected.Clear();

        // A delayed frame has used none of the art on the screen, which must stay.
        if (!isDelayed)
            cache.EndFrame(scale);

        if (surface is not null)
            ReturnMemory(surface);

        return isDrawn;
    }

    /// <summary>Shows the waiting pages once all the art that they show first is painted and uploaded.</summary>
    PageProgress PrepareWaitingPages(World world, float scale, SKRect? window)
    {
        waiting.IsEnabled |= supply.Window is not null;
        if (!waiting.Any)
            return PageProgress.NoneWaits;

        if (supply.Window is { } surface && !TryPrepare(world, scale, window, surface))
            return PageProgress.Preparing;

        waiting.ShowAll();
        return PageProgress.Prepared;
    }

    bool TryPrepare(World world, float scale, SKRect? window, WindowSurface surface)
    {
        // The frame that has built a page has done enough.
        if (waiting.HasNewPage)
        {
            waiting.HasNewPage = areTextsLaidOut = false;
            return false;
        }

        // Workers paint the texts meanwhile, and no frame pays for both layout and upload. Without time, this only keeps what is ready from
        // being evicted.
        var hasTime = delay.MayPrepare;
        if (areTextsLaidOut && hasTime)
            supply.RenewTime(world.Runtime.FrameTime, isHeld: surface.IsDrawnByProcessor);
        else
            supply.EndTime();

        pen.LayoutTimeLeft = hasTime ? layoutTimePerFrame : TimeSpan.Zero;
        DryRun(PenPass.Prepare, world, scale, window);
        areTextsLaidOut = hasTime ? pen.LayoutTimeLeft > TimeSpan.Zero : areTextsLaidOut;
        return !pen.HasSkippedArt;
    }

    /// <summary>Asks for all that drawing would ask for. True if nothing would leave a gap.</summary>
    bool HasAllArt(World world, float scale, SKRect? window)
    {
        DryRun(PenPass.Draw, world, scale, window);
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
        isDryRun = true;
        Walk(pass, world, dummy, scale, window);
        isDryRun = false;
    }

    void Walk(PenPass pass, World world, SKCanvas target, float scale, SKRect? window)
    {
        (pen.Pass, pen.HasSkippedArt, pen.HasGap) = (pass, false, false);
        DrawAll(world, target, scale, window);
    }
}
