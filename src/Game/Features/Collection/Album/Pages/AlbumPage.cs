using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>Base of the album's pages: a landscape on top, and a sheet in its leather cover under a ribbon.</summary>
public abstract class AlbumPage : Component
{
    Picture ground = null!;
    Picture head = null!;
    SceneObject foliage = null!;
    TitleRibbon ribbon = null!;

    /// <summary>Holds the figures that stand in the landscape, behind the sheet.</summary>
    protected SceneObject Figures { get; private set; } = null!;

    protected static Art Sheet(bool isVelvet) => new AlbumSheetArt(1048, 1376, isVelvet);

    protected void AddSheet(bool isVelvet)
    {
        ground = Kit.Picture(this, new PageGroundArt(Palette.Velvet));
        head = Kit.Picture(this, new PageHeadSceneArt(default, default, 0)).At(0, 0);
        foliage = Object.AddLayer("Foliage");
        foliage.Add<Mask>();
        Figures = Object.AddLayer("Figures");
        Kit.Picture(this, Sheet(isVelvet)).At(16, 380);
        ribbon = Kit.Ribbon(this, "", width: 600, height: 120).At(240, 316);
        ribbon.Title.Upper().SmallestSize = 36;
    }

    /// <summary>Applies the look to the page and removes its figures.</summary>
    private protected void ShowTheme(Phrase title, SKColor color, PageHeadSceneArt scene)
    {
        var groundArt = new PageGroundArt(color);
        (ground.Art, head.Art) = (groundArt, scene with { Ground = groundArt });
        (ribbon.RibbonColor, ribbon.Title.Text) = (color, title);
        foliage.DestroyChildren();
        Kit.Picture(foliage, new FoliageArt(280, scene.Land)).At(0, Screen.Height - 250);
        Figures.DestroyChildren();
    }
}
