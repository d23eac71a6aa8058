/*
 * Builds the tab's two layers on demand and dresses the album for a season. The locked layer
 * appears when LockedScreen is first read, the album when SetFace first needs it through AddAlbum.
 * ShowSeason then changes the existing pictures, so it needs the album to be built already.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

partial class CollectionMainCanvas
{
    const float ListTop = 800;
    const float ListBottom = 1740;

    CollectionLockedScreenUI? lockedScreenUI;
    SceneObject? album;
    Picture sky;
    Picture ground;
    SceneObject foliage;
    SeasonBook book;
    MultiTextManager seasonNameText;
    /// <summary>
    /// Null until a season has been shown; afterwards it tells a new cycle from a mere refresh.
    /// </summary>
    string? shownCycleId;

    /// <summary>These three exist once the album has been shown.</summary>
    public ScrollView? List { get; private set; }

    public CollectionSetsUI? Sets { get; private set; }

    public CandyButton? InfoButton { get; private set; }

    /// <summary>
    /// Reading this creates the layer. Code that should only touch an existing one, such as
    /// SetFace, uses the field.
    /// </summary>
    CollectionLockedScreenUI LockedScreen => lockedScreenUI ??= Object.AddLayer("Locked").Add<CollectionLockedScreenUI>();

    protected override void BuildLook() => Object.Add<TouchArea>();

    SceneObject AddAlbum()
    {
        var page = Object.AddLayer("Album");
        // The page stays off while its parts are added; SetFace turns it on after storing it in
        // album.
        page.SetActive(false);
        page.Add<Mask>();
        Kit.Surround(page, Palette.Purple);
        ground = Kit.Picture(page, new SeasonSkyArt(default).Foreground).At(0, SeasonSkyArt.Height);
        sky = Kit.Picture(page, new SeasonSkyArt(default)).At(0, 0);
        book = SeasonBook.Add(page, 540, 590);
        foliage = page.AddLayer("Foliage");
        seasonNameText = AlbumKit.SeasonTitle(page, y: 104, size: 108, width: 700);
        Kit.TimeChip(page, color: Palette.Pill, height: 54).CentredAt(540, 198).Object.Add<CollectionSeasonTimerUI>();
        InfoButton = Kit.IconButton(page, Glyph.Info, side: 88).At(24, 24);
        InfoButton.Clicked = static () => CollectionUIManager.Instance?.ShowInfoCanvas();
        page.AddChild("Bonus chests").At(916, 28, 140, 140).Add<CollectionBonusChestButtonUI>();

        Kit.Picture(page, new AlbumSheetArt(Screen.Width + 12, 1100)).At(-6, 740);
        List = page.AddChild("Sets").At(0, ListTop, Screen.Width, ListBottom - ListTop).Add<ScrollView>();
        Kit.Stack(List.Content, 0);
        // The tiles get the list they lie in through the initialiser.
        Sets = List.Content.AddChild("Tiles").Add<CollectionSetsUI>(sets => sets.List = List);
        // The plaque spans 650 to 860 and so covers the top 60 of the list, which starts at 800.
        // It is added after the list in order to lie above it.
        page.AddChild("Grand prize").At(24, 650, 1032, 210).Add<CollectionGrandPrizeUI>();
        return page;
    }

    void ShowSeason(CollectionSeasonData season)
    {
        // A new cycle puts the list back to its start position. The first showing and refreshes
        // within one cycle leave it, so the player keeps their place.
        if (shownCycleId is not null && shownCycleId != CollectionClaimPersistence.CurrentCycleId)
            List?.PositionY = 1;

        // This must follow the comparison above, which would otherwise never see a change.
        shownCycleId = CollectionClaimPersistence.CurrentCycleId;
        var scene = new SeasonSkyArt(season.look.scenery);
        (sky.Art, ground.Art) = (scene, scene.Foreground);
        book.Show(season.look);
        // The foliage depends on the season's land, so the old picture is removed before the new
        // one is added.
        foliage.DestroyChildren();
        Kit.Picture(foliage, new FoliageArt(210, season.look.Land)).At(0, 490);
        seasonNameText.Show(season.GetLocalizedSeasonName(), season);
        Object.PaintPicturesSoon();
    }
}
