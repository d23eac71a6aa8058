namespace Engine;

/// <summary>Fades a subtree as one picture, so that its parts don't show through each other.</summary>
sealed partial class ScenePainter
{
    readonly SKPaint layerPaint = new();

    /// <summary>The top of the subtree that is being drawn into a layer.</summary>
    SceneObject? layer;

    float layerAlpha = 1;

    /// <summary>Set while the pen draws into the window's own layer.</summary>
    (SKSurface Layer, SKCanvas Below)? redirected;

    bool isDryRun;

    void BeginLayer(SceneObject top, float alpha)
    {
        (layer, layerAlpha) = (top, alpha);
        layerPaint.Color = Tints.Faded(SKColors.White, alpha);
        if (pen.Pass != PenPass.Draw || isDryRun)
            pen.Canvas.Save();
        else if (supply.Window?.Layer is { } own)
            Redirect(own);
        else
            pen.Canvas.SaveLayer(layerPaint);
    }

    void Redirect(SKSurface own)
    {
        var (below, canvas) = (pen.Canvas, own.Canvas);
        canvas.Clear();
        canvas.Save();
        canvas.ClipRect(below.DeviceClipBounds);
        canvas.SetMatrix(below.TotalMatrix);
        (redirected, pen.Canvas) = ((own, below), canvas);
    }

    void EndLayer()
    {
        (layer, layerAlpha) = (null, 1);
        pen.Canvas.Restore();
        if (redirected is not var (own, below))
            return;

        below.Save();
        below.ResetMatrix();
        own.Draw(below, 0, 0, layerPaint);
        below.Restore();
        (redirected, pen.Canvas) = (null, below);
    }
}
