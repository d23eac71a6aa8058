using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.SeasonPass;

/// <summary>Keeps a picture in the look of the current season: <c>SeasonPassVisualBinder.Add(page, theme => new SeasonKeyArt(180, theme));</c></summary>
public sealed class SeasonPassVisualBinder : Component
{
    Picture picture = null!;
    Func<SeasonPassThemeType, Art> artOf = null!;

    public static Picture Add(SceneObject parent, Func<SeasonPassThemeType, Art> artOf)
    {
        var picture = Kit.Picture(parent, artOf(SeasonPassManager.CurrentTheme));
        picture.Object.Add<SeasonPassVisualBinder>(binder => (binder.picture, binder.artOf) = (picture, artOf));
        return picture;
    }

    protected override void WhenActive() => picture.Art = artOf(SeasonPassManager.CurrentTheme);
}
