namespace Engine;

/// <summary>Work that may delay a frame, and so waits until nothing new appears.</summary>
sealed partial class ScenePainter
{
    const int CalmFramesBeforeWarmUp = 30;

    /// <summary>Countdowns paint a little art each second, so only new pages count here.</summary>
    const int FramesWithoutPageBeforeTrim = 30;
    const long EvictedBytesBeforeTrim = 8 << 20;

    /// <summary>A full garbage collection may cost a frame, so it waits until only scenery moves. Countdowns interrupt that each second.</summary>
    static readonly TimeSpan stillBeforeCollection = TimeSpan.FromSeconds(0.6);

    int calmFrames;
    int framesWithoutPage;
    long evictedBytesAtTrim;
    bool hasGarbage;

    /// <summary>
    /// After pages have closed, their memory stays with the process: as deleted textures, as gaps that small pictures leave in the native
    /// heap, and as garbage.
    /// </summary>
    void ReturnMemory(WindowSurface surface, ScreenState screen)
    {
        if (framesWithoutPage >= FramesWithoutPageBeforeTrim && cache.EvictedBytes - evictedBytesAtTrim >= EvictedBytesBeforeTrim)
        {
            (evictedBytesAtTrim, hasGarbage) = (cache.EvictedBytes, true);
            surface.FreeDeletedTextures();
            Task.Run(NativeHeap.Trim);
        }
        else if (hasGarbage && screen.StillFor >= stillBeforeCollection)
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
