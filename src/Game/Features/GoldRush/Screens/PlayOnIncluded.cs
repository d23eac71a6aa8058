using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The tick that promises a free play-on with the purchase.</summary>
static class PlayOnIncluded
{
    static readonly SKColor purple = SKColor.Parse("#7A3FB8");

    /// <param name="x">The centre of the tick.</param>
    /// <param name="textWidth">The room right of it.</param>
    /// <param name="isOnCream">Written in ink, as on a sheet.</param>
    public static SceneObject Add(SceneObject parent, float x, float y, float textWidth, bool isOnCream = false)
    {
        var promise = parent.AddChild("Play on included");
        promise.Transform.Fill();
        Kit.Picture(promise, new DoneArt(46)).CentredAt(x, y);
        AddLine("Shop_LifeSaverPlayOn", isOnCream ? 42 : 36, y - 14);
        AddLine("Shop_LifeSaverIncluded", isOnCream ? 36 : 30, y + (isOnCream ? 24 : 20));
        return promise;

        void AddLine(string key, float size, float middle)
        {
            var line = Kit.Heading(promise, Texts.Get(key), size, purple).Aligned(TextAlign.Left).At(x + 27, middle, textWidth - 2);
            if (isOnCream)
                line.Style = new TextStyle("display", size, Palette.Ink);
        }
    }
}
