namespace Engine;

/// <summary>Work that may delay a frame, and so waits until nothing new appears.</summary>
sealed partial class ScenePainter
{
    const int CalmFramesBeforeWarmUp = 30;

    /// <summary>Pages have faded in by then.</summary>
    const int FramesWithoutPageBeforeSettling = 20;

    /// <summary>The collector moves an object twice before it leaves it alone.</summary>
    const int CollectionsToSettle = 2;
    const int FramesBetweenCollections = 5;

    /// <summary>Countdowns paint a little art each second, so only new pages count here.</summary>
    const int FramesWithoutPageBeforeTrim = 45;
    const int FramesWithoutPageBeforeCollection = 90;
    const long EvictedBytesBeforeTrim = 8 << 20;

    int calmFrames;
    int framesWithoutPage;
    long evictedBytesAtTrim;
    bool hasGarbage;

    /// <summary>
    /// A cut to another scene leaves thousands of new objects. Moving them pauses the game for a part of a frame, so this isn't left to the
    /// moment when the first page allocates.
    /// </summary>
    int collectionsDue;

    void CountCalmFrames(bool hasNewArt)
    {
        calmFrames = hasNewArt || IsPainting ? 0 : calmFrames + 1;
        framesWithoutPage = hasNewArt || waiting.Any || heldSince is not null ? 0 : framesWithoutPage + 1;
    }

    /// <summary>
    /// After pages have closed, their memory stays with the process: as deleted textures, as gaps that small pictures leave in the native
    /// heap, and as garbage, which is collected in a later frame.
    /// </summary>
    void ReturnMemory(WindowSurface surface)
    {
        if (heldSince is not null)
            collectionsDue = CollectionsToSettle;

        if (collectionsDue > 0 && framesWithoutPage >= FramesWithoutPageBeforeSettling && framesWithoutPage % FramesBetweenCollections == 0)
        {
            collectionsDue--;
            Task.Run(static () => GC.Collect(1, GCCollectionMode.Forced, blocking: true));
        }

        if (framesWithoutPage >= FramesWithoutPageBeforeTrim && cache.EvictedBytes - evictedBytesAtTrim >= EvictedBytesBeforeTrim)
        {
            (evictedBytesAtTrim, hasGarbage) = (cache.EvictedBytes, true);
            surface.FreeDeletedTextures();
            Task.Run(NativeHeap.Trim);
        }
        else if (hasGarbage && framesWithoutPage >= FramesWithoutPageBeforeCollection)
        {
            hasGarbage = false;
            Task.Run(static () => GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true));
        }
    }

    /// <summary>Draws the next step under the picture.</summary>
    void WarmUpShader(WindowSurface surface, SceneObject anyObject)
    {
        if (calmFrames < CalmFramesBeforeWarmUp || !surface.WarmUpSteps.TryDequeue(out var step))
            return;

        if (step.IsInLayer)
            BeginLayer(anyObject, alpha: 0.5f);

        (pen.SnapsToPixels, pen.IsHighlighted) = (true, false);
        pen.Canvas.Save();
        step.Draw(pen);
        pen.Canvas.Restore();
        if (step.IsInLayer)
            EndLayer();
    }
}
