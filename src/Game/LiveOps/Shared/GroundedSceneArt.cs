using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A scene for the upper part of the screen together with the ground that goes on below it, as the backdrop of a full page.</summary>
public sealed record GroundedSceneArt(Art Scene, Art Ground) : Art
{
    /// <summary>The ground starts under the scene, so that no gap opens between them.</summary>
    const float Overlap = 10;

    public override SKSize Size => new(Screen.Width, Screen.Height);

    public override void Paint(SKCanvas canvas)
    {
        using (canvas.Moved(0, Scene.Size.Height - Overlap))
            Ground.Paint(canvas);

        Scene.Paint(canvas);
    }
}
