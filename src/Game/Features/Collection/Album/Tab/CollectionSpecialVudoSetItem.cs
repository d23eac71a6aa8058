/*
 * Shows a wide row with a stack of coins, a progress bar and a badge for the season's special
 * coins. BuildLook creates the parts, RefreshUI fills in what changes with the season, and
 * RefreshProgress updates only the count and the badge. A completed or closed set therefore leaves
 * the coin pictures alone, while a new season replaces them.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>The album's last row: how many special coins are collected. A tap opens their page.</summary>
public sealed class CollectionSpecialVudoSetItem : Component
{
    public const float Height = 210;

    const float Width = 986;

    SceneObject coins = null!;
    Label buttonText = null!;
    CoinProgress progress = null!;

    public CountBadge Badge { get; private set; } = null!;

    public void RefreshUI()
    {
        if (AlbumState.Season is not { } season)
            return;

        buttonText.Text = season.GetLocalizedSpecialVudoName();
        // Without this, each refresh would add another stack of coins on top of the old one.
        coins.DestroyChildren();
        (int X, int Y, int Diameter)[] places = [(172, 100, 152), (252, 112, 116), (92, 112, 116)];
        // Zip stops at the shorter list, so at most the first three sets get a coin. Reverse adds
        // the first set's coin last, which puts the large middle one over its two neighbours. The
        // coins are drawn as collected whatever the player owns.
        foreach (var (set, place) in season.allSets.Zip(places).Reverse())
            Kit.Picture(coins, set.specialVudo.Artwork(place.Diameter, isCollected: true)).CentredAt(place.X, place.Y);

        RefreshProgress();
    }

    public void RefreshProgress()
    {
        if (AlbumState.Season?.allSets is not { } sets)
            return;

        progress.Show(sets);
        var unseen = sets.Count(set => set.HasUnseenCoin);
        // Once the progress is complete the badge stays blank, even if some coins are still
        // unseen.
        Badge.Text = unseen > 0 && !progress.IsComplete ? Kit.Amount(unseen) : "";
    }

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(Width, Height);
        this.OnTap(static () => CollectionEventTypes.SPECIAL_VUDO_PAGE_OPENED.Raise());
        Kit.Picture(this, new CoinTrayArt(Width, Height));
        coins = Object.AddLayer("Coins");
        buttonText = Kit.Number(this, size: 46, on: Palette.DeepVelvet).Upper().At(526, 52, 390);
        buttonText.SmallestSize = 26;
        AlbumKit.Hint(this, static () => AlbumState.Season.GetSpecialVudoTooltip(), 54).At(732, 26);
        Kit.Sentence(this, Texts.Get("Collection_CoinRowHint"), 30, SKColors.White).At(560, 104, 460).Wraps = false;
        progress = CoinProgress.Add(this, 396).At(384, 134);
        AlbumKit.GrandPrizeChest(this, 146).CentredAt(878, 108);
        Badge = Kit.Alert(this, height: 52);
    }

    protected override void WhenActive()
    {
        this.Listen([CollectionEventTypes.SET_COMPLETED, CollectionEventTypes.SET_DETAIL_CLOSED], RefreshProgress);
        this.Listen(CollectionEventTypes.NEW_SEASON_STARTED, RefreshUI);
        RefreshUI();
    }
}
