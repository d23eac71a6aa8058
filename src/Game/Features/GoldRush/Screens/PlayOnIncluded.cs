using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The tick that promises a free play-on with the purchase.</summary>
static class PlayOnIncluded
{
    static readonly SKColor purple = SKColor.Parse("#7A3FB8");

    /// <param name="x">The centre of the tick.</param>
    /// <param name="textWidth">The room right of it.</param>
    public static SceneObject Add(SceneObject parent, float x, float y, float textWidth)
    {
        var promise = parent.AddChild("Play on included");
        promise.Transform.Fill();
        Kit.Picture(promise, new DoneArt(46)).CentredAt(x, y);
        Kit.Heading(promise, Texts.Get("Shop_LifeSaverPlayOn"), 36, purple).Aligned(TextAlign.Left).At(x + 32, y - 14, textWidth);
        Kit.Heading(promise, Texts.Get("Shop_LifeSaverIncluded"), 30, purple).Aligned(TextAlign.Left).At(x + 32, y + 20, textWidth);
        return promise;
    }
}
