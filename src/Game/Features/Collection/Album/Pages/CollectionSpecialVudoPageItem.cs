/*
 * Shows the coins of the whole season, with progress towards the grand prize and its chest below
 * them. BuildLook makes the items once the sheet is there, and Setup fills them from the season's
 * sets. A tap on a coin raises an event with its set and position rather than opening the close-up
 * here.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>The album's last page: one special coin for each set.</summary>
public sealed class CollectionSpecialVudoPageItem : AlbumPage
{
    const int Columns = 3;
    const float CoinDiameter = 156;

    readonly List<CollectionSpecialVudoItem> vudoItems = [];
    CoinProgress progress = null!;

    public IReadOnlyList<CollectionSpecialVudoItem> Coins => vudoItems;

    public void Setup(CollectionSeasonData season)
    {
        var sets = season.allSets;
        var scene = new PageHeadSceneArt(season.look.Land, Hour.Twilight, season.seasonID);
        // Must come before the coins are added to Figures, because it clears that layer.
        ShowTheme(season.GetLocalizedSpecialVudoName(), Palette.Purple, scene);
        (int X, int Y, int Diameter)[] places = [(540, 190, 240), (720, 240, 170), (360, 240, 170)];
        // Zip pairs at most the first three sets with the places, the first set getting the large
        // middle one. Reverse adds that coin last, after its smaller neighbours.
        foreach (var (set, place) in sets.Zip(places).Reverse())
            Kit.Picture(Figures, set.specialVudo.Artwork(place.Diameter, isCollected: true)).CentredAt(place.X, place.Y);

        foreach (var (index, item) in vudoItems.Index())
        {
            // There are items for the largest season allowed; those beyond its sets are hidden.
            item.Object.SetActive(index < sets.Count);
            if (sets.ElementAtOrDefault(index) is { } set)
                item.Setup(set, set.IsClaimed, set.HasUnseenCoin, OnVudoClicked);
        }

        progress.Show(sets);
    }

    protected override void BuildLook()
    {
        AddSheet(isVelvet: true);
        // Rows of three: coin 4 is column 1 of row 1, so its centre is (230 + 310, 556 + 220) =
        // (540, 776).
        for (var i = 0; i < SeasonValidation.MaxSets; i++)
            vudoItems.Add(CollectionSpecialVudoItem.Add(this, CoinDiameter).CentredAt(230 + i % Columns * 310, 556 + i / Columns * 220));

        AlbumKit.Hint(this, static () => AlbumState.Season.GetSpecialVudoTooltip(), 64).CentredAt(150, 1650);
        progress = CoinProgress.Add(this, 520).CentredAt(540, 1650);
        AlbumKit.GrandPrizeChest(this, 140).CentredAt(900, 1644);
    }

    static void OnVudoClicked(CollectionSpecialVudoItem item)
    {
        // The position goes along so that the close-up can fly from the coin's place on the page.
        if (item.CurrentSetData is { } set)
            CollectionEventTypes.SPECIAL_VUDO_DETAIL_OPENED.Raise(new SpecialVudoDetailPayload(set, item.Object.Transform.Position));
    }
}
