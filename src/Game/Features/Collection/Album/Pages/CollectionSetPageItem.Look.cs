/*
 * Builds the parts of a set's page that Setup later fills, so BuildLook must have run before
 * Setup. Cards and prize share a grid of three columns, with the prize in the middle of the second
 * row. The prize's parts hang below two objects, one for the claimed and one for the unclaimed
 * state, so that Setup can swap them as a whole. PaintSoon is static and needs only the set's
 * data, not a page.
 */
namespace Quenmarsh.Collection;

partial class CollectionSetPageItem
{
    const int Columns = 3;
    const int PrizeCell = 4;
    const float CardWidth = 282;
    const float CoinDiameter = 168;

    readonly List<CollectionCardItem> cardItems = [];
    SceneObject defaultState;
    SceneObject completedState;
    Picture specialVudoImage;
    Label hintText;
    ProgressBar progress;
    SceneObject rewardPill;
    CollectionRewardItem rewardItem;

    /// <summary>Starts painting a set's largest pictures on worker threads.</summary>
    public static void PaintSoon(CollectionSetData set) => Screen.PaintSoon(
        [Sheet(isVelvet: false), SceneOf(set), .. set.Cards.Where(card => card.IsOwned).Select(card => new CardFaceArt(CardWidth, set, card))]);

    protected override void BuildLook()
    {
        // Comes first because it adds the sheet on which the prize and cards lie, and the Figures
        // layer that AddFigures needs.
        AddSheet(isVelvet: false);
        AddPrize(InCell(Object.AddChild("Prize"), PrizeCell));
        // Makes items for the largest set allowed, and Setup hides the spare ones. Cards 0 to 3
        // take the cells of the same number; from card 4 on they move one cell further, to leave
        // cell 4 to the prize.
        for (var i = 0; i < SeasonValidation.MaxCardsPerSet; i++)
            cardItems.Add(InCell(CollectionCardItem.Add(this, CardWidth), i < PrizeCell ? i : i + 1));
    }

    static PageHeadSceneArt SceneOf(CollectionSetData set) => new(set.land, set.hour, set.setID);

    /// <summary>
    /// Cells count from 0, row by row. Cell 5 is column 2 of row 1, so its centre is (216 + 2 *
    /// 324, 676 + 416) = (864, 1092).
    /// </summary>
    static T InCell<T>(T part, int cell) where T : IPlaced => part.CentredAt(216 + cell % Columns * 324, 676 + cell / Columns * 416);

    void AddPrize(SceneObject prize)
    {
        Kit.Picture(prize, new RaysArt(220, Palette.Gold, 0.6f)).CentredAt(0, -10);
        specialVudoImage = Kit.Picture(prize, new StarArt(CoinDiameter)).CentredAt(0, -24);
        completedState = AlbumKit.CompleteChip(prize, 280).CentredAt(0, 120);

        defaultState = prize.AddChild("Unclaimed");
        hintText = Kit.Sentence(defaultState, size: 32).At(0, -160, 260);
        progress = Kit.Bar(defaultState, 280, height: 52).CentredAt(0, 162);
        rewardPill = Kit.Chip(defaultState, Palette.Pill, 240, 64).CentredAt(0, 92);
        Kit.Picture(rewardPill, GlyphArt.OnButton(Glyph.Plus, 36, Palette.Pill)).CentredAt(36, 32);
        rewardItem = CollectionRewardItem.Add(rewardPill, 80).CentredAt(94, 32).Inline(amountWidth: 92);
        AlbumKit.Hint(defaultState, TooltipText, 56).CentredAt(118, -88);
    }

    /// <summary>The set's picture, between two of its cards that stand on the ground.</summary>
    void AddFigures(CollectionSetData set)
    {
        // Cards that float or repeat the middle picture are dropped before the last two are taken.
        // If only one is left, Zip stops after it and the place at 140 alone is filled.
        var companions = set.Cards.Where(card => !card.floats && card.artwork != set.setItemIcon).TakeLast(2);
        foreach (var (card, x) in companions.Zip([140, 940]))
            Kit.Picture(Figures, new CutOutArt(card.artwork, 160, IsMirrored: x < Screen.Width / 2)).CentredAt(x, 306);

        Kit.Picture(Figures, new CutOutArt(set.setItemIcon, 270, Rim: 3.4f)).CentredAt(540, 186);
    }
}
