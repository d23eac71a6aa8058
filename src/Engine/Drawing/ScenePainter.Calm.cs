namespace Engine;

/// <summary>Work that may delay a frame, and so waits until nothing new appears.</summary>
sealed partial class ScenePainter
{
    const int CalmFramesBeforeWarmUp = 30;

    const int CalmFramesBeforeTrim = 60;
    const long EvictedBytesBeforeTrim = 16 << 20;

    int calmFrames;
    long evictedBytesAtTrim;

    /// <summary>Small pictures leave gaps in the native heap, which stay with the process until it is trimmed.</summary>
    void ReturnMemory()
    {
        if (calmFrames < CalmFramesBeforeTrim || cache.EvictedBytes - evictedBytesAtTrim < EvictedBytesBeforeTrim)
            return;

        evictedBytesAtTrim = cache.EvictedBytes;
        Task.Run(NativeHeap.Trim);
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
