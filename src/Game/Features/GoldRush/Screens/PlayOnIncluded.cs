using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The tick that promises a free play-on with the purchase.</summary>
static class PlayOnIncluded
{
    static readonly SKColor purple = SKColor.Parse("#7A3FB8");

    /// <param name="x">The centre of the tick.</param>
    public static SceneObject Add(SceneObject parent, float x, float y)
    {
        var promise = parent.AddChild("Play on included");
        promise.Transform.Fill();
        Kit.Picture(promise, new DoneArt(46)).CentredAt(x, y);
        Kit.Heading(promise, Texts.Get("Shop_LifeSaverPlayOn"), 36, purple).Aligned(TextAlign.Left).At(x + 32, y - 14, 130);
        Kit.Heading(promise, Texts.Get("Shop_LifeSaverIncluded"), 30, purple).Aligned(TextAlign.Left).At(x + 32, y + 20, 130);
        return promise;
    }
}
