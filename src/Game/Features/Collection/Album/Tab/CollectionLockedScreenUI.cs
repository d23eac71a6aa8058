/*
 * Draws the closed album: sky, book, title, three card backs and a text below. ApplyLevel and
 * ShowComingSoon are its two states; both go through Show for the shared parts and then set the
 * level plate. As one state hides the plate, the other has to turn it on again.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>The cards tab before the album opens: what it is, and from which level, or that it is coming soon.</summary>
public sealed class CollectionLockedScreenUI : Component
{
    Picture sky = null!;
    Picture ground = null!;
    SeasonBook book = null!;
    MultiTextManager title = null!;
    SceneObject levelPlate = null!;
    Label levelText = null!;
    Label headerText = null!;

    /// <summary>
    /// The text stays from the last ApplyLevel, even while the plate is hidden.
    /// </summary>
    public string LevelText => levelText.Text;

    public void ApplyLevel(int unlockLevel)
    {
        // A level of zero or below is shown as 1.
        var level = Math.Max(1, unlockLevel);
        Show(Texts.Get("Collection_LockedFormat", level), AlbumState.Season);
        levelPlate.SetActive(true);
        levelText.Text = Texts.Get("Collection_LevelFormat", level);
    }

    public void ShowComingSoon()
    {
        // No season is passed, even if one is running, so the neutral look appears.
        Show(Texts.Get("Collection_ComingSoon"), season: null);
        levelPlate.SetActive(false);
    }

    protected override void BuildLook()
    {
        Object.Add<Mask>();
        Kit.Surround(Object, Palette.Purple);
        // The ground begins where the sky's height ends, and is added first so that the sky lies
        // over it.
        ground = Kit.Picture(this, new SeasonSkyArt(default).Foreground).At(0, SeasonSkyArt.Height);
        sky = Kit.Picture(this, new SeasonSkyArt(default)).At(0, 0);
        book = SeasonBook.Add(this, 540, 620);
        title = AlbumKit.SeasonTitle(this, y: 124, size: 108, width: 900);
        Kit.Picture(this, new AlbumSheetArt(Screen.Width + 12, 1100)).At(-6, 740);
        // The upright card comes last in the list, so it lies over the two tilted ones; its turn
        // of 0 also makes it the gold one.
        foreach (var (x, y, turn) in new[] { (290, 1080, 12), (790, 1080, -12), (540, 1046, 0) })
            Kit.Picture(this, new CardBackArt(290, IsGold: turn == 0)).CentredAt(x, y).Object.Transform.Angles = new Vector3(0, 0, turn);

        headerText = Kit.Sentence(this, size: 50).At(540, 1550, 820);
        levelPlate = Kit.Chip(this, Palette.EventPill, 480, 112).CentredAt(560, 1366);
        Kit.Picture(levelPlate, new IconArt(Icon.Lock, 170)).CentredAt(14, 44);
        levelText = Kit.Number(levelPlate, size: 68).At(274, 56, 340);
    }

    void Show(Phrase header, CollectionSeasonData? season)
    {
        // Without a season, a default look stands in, so the scene can be drawn all the same.
        var look = season?.look ?? new SeasonLook();
        // One scene gives both pictures, so sky and ground match.
        var scene = new SeasonSkyArt(look.scenery);
        (sky.Art, ground.Art) = (scene, scene.Foreground);
        book.Show(look);
        title.Show(Texts.Get("Collection_AlbumTitle"), season);
        headerText.Text = header;
    }
}
