/*
 * Draws at most one queued warm-up step per call, once calmFrames reaches 30. DrawAll calls it
 * before any canvas, so that the scene is painted over the result.
 */
namespace Engine;

/// <summary>Runs the <see cref="ShaderWarmUp"/> under the picture, while nothing new appears.</summary>
sealed partial class ScenePainter
{
    const int CalmFramesBeforeWarmUp = 30;

    int calmFrames;

    void WarmUpShader(WindowSurface surface, SceneObject anyObject)
    {
        if (calmFrames < CalmFramesBeforeWarmUp || !surface.WarmUpSteps.TryDequeue(out var step))
            return;

        // A drawn layer reads layerPaint again in EndLayer, so both calls must enclose the step.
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
