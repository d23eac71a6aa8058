namespace Engine;

/// <summary>Work that may delay a frame, and so waits until nothing new appears.</summary>
sealed partial class ScenePainter
{
    const int CalmFramesBeforeWarmUp = 30;

    const long EvictedBytesBeforeReturn = 4 << 20;

    /// <summary>Shorter than a second, as the countdowns on many pages are drawn anew each second.</summary>
    static readonly TimeSpan stillBeforeReturn = TimeSpan.FromSeconds(0.6);

    int calmFrames;
    long evictedBytesAtReturn;

    /// <summary>
    /// After pages have closed, their memory stays with the process: as deleted textures, as garbage, and as gaps that small pictures leave
    /// in the native heap. Returning it may cost a frame, so it waits until only scenery moves.
    /// </summary>
    void ReturnMemory(WindowSurface surface, ScreenState screen)
    {
        if (IsPainting || screen.StillFor < stillBeforeReturn || cache.EvictedBytes - evictedBytesAtReturn < EvictedBytesBeforeReturn)
            return;

        evictedBytesAtReturn = cache.EvictedBytes;
        surface.FreeDeletedTextures();
        Task.Run(static () =>
        {
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            NativeHeap.Trim();
        });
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
