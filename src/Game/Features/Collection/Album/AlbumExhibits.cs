/*
 * Lists named exhibits that start the game from a prepared save and open one screen of the album.
 * A level and a time go into the save, FillAlbum then writes sample progress into the shared
 * AlbumState, and the opening action shows the screen. InAlbum hands that action the current
 * season, so the season must be chosen by then. The locked and offer exhibits skip the sample
 * progress, and the tutorial fills it in itself.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>The album's screens in the gallery.</summary>
public sealed class AlbumExhibits : IExhibits
{
    const int Level = 45;
    const int SampleStars = 260;

    /// <summary>
    /// Cards owned in each set, matched by position with the season's sets. Zip stops at the
    /// shorter list, so a set beyond the last number gets no cards.
    /// </summary>
    static readonly int[] foundPerSet = [8, 8, 6, 5, 3, 6, 4, 5, 3, 3, 2, 2, 6, 7, 6];

    public IEnumerable<Exhibit> All =>
    [
        Tab("album", "Monday 12:00"),
        Tab("album-adventure", "2027-01-10T12:00"),
        Tab("album-summer", "2026-07-20T12:00"),
        Tab("album-nature", "2026-09-20T12:00"),
        InAlbum("album-end", static _ => Tweens.Later(null, 0.5f, static () => CollectionMainCanvas.Instance!.List!.PositionY = 0)),
        InAlbum("album-set", static season => CollectionEventTypes.SET_DETAIL_OPENED.Raise(season.allSets[13])),
        InAlbum("album-coins", static _ => CollectionEventTypes.SPECIAL_VUDO_PAGE_OPENED.Raise()),
        InAlbum("album-card", static season => ShowCard(season.allSets[13], 0)),
        InAlbum("album-card-missing", static season => ShowCard(season.allSets[13], 1)),
        InAlbum("album-coin", static season => ShowCoin(season.allSets[1])),
        InAlbum("album-badge", static _ => CollectionEventTypes.PREMIUM_BADGE_DETAIL_OPENED.Raise()),
        InAlbum("album-info", static _ => CollectionUIManager.Instance!.ShowInfoCanvas()),
        InAlbum("album-chests", static _ => CollectionUIManager.Instance!.ShowBonusChestCanvas()),
        InAlbum("album-chest-opening", BuyChest),
        InAlbum("album-set-complete", CompleteSet),
        InAlbum("album-grand-prize", static _ => The<CollectionSeasonCompletionCanvas>()!.RequestShowOffer()),
        InAlbum("album-season-end", static _ => The<CollectionSeasonTransitionCanvas>()!.RequestShowOffer()),
        Exhibit.InGame("album-locked", new PreparedSave(12, "Monday 12:00"), OpenTab),
        Exhibit.InGame("album-offer", new PreparedSave(Level, "Monday 12:00"), static () => The<CollectionOfferCanvas>()!.RequestShowOffer()),
        Exhibit.InGame("album-tutorial", new PreparedSave(Level, "Monday 12:00"), static () =>
        {
            // No prepare step is passed for this exhibit, so the album is filled here, before the
            // tutorial is requested.
            FillAlbum();
            The<CollectionTutorialCanvas>()!.RequestShowOffer();
        }),
    ];

    static Exhibit Tab(string name, string time) => Exhibit.InGame(name, new PreparedSave(Level, time), OpenTab, prepare: FillAlbum);

    /// <summary>
    /// The joined delegates run in order, FillAlbum before OpenTab. The season is read inside the
    /// lambda, when the screen is opened and not when the list is built.
    /// </summary>
    static Exhibit InAlbum(string name, Action<CollectionSeasonData> open) =>
        Exhibit.InGame(name, new PreparedSave(Level, "Monday 12:00"), () => open(AlbumState.Season!), prepare: (Action)FillAlbum + OpenTab);

    static void OpenTab() => MainPageFooterUIController.Instance!.OnClickCollectionButton();

    /// <summary>One set is claimed, one is ready, and the others lack some cards.</summary>
    static void FillAlbum()
    {
        // Comes first because the season read on the next line depends on it.
        CollectionManager.Instance!.UpdateSeasonFromCalendar();
        var (season, save) = (AlbumState.Season!, AlbumState.Save);
        (save.IsOfferShown, save.starBalance) = (true, SampleStars);
        // Cleared so that the owned cards are just the sample ones, whatever the save held before.
        save.ownedCardIDs.Clear();
        foreach (var (set, found) in season.allSets.Zip(foundPerSet))
            save.ownedCardIDs.AddRange(set.Cards.Take(1).Concat(set.Cards.TakeLast(found - 1)).Select(card => card.id));

        // Sets 0 and 1 both have 8 cards found, but only set 0 is marked as claimed, which leaves
        // set 1 as the one to claim.
        save.claimedSetRewardIDs = [season.allSets[0].setID];
        save.unseenCardIDs = [season.allSets[2].Cards[^1].id, season.allSets[13].Cards[^2].id, season.allSets[13].Cards[3].id];
    }

    /// <summary>
    /// Set 13 has 7 cards found: its first and its last six. If it holds eight cards, index 0 is
    /// owned and index 1 is the missing one.
    /// </summary>
    static void ShowCard(CollectionSetData set, int index) =>
        CollectionEventTypes.CARD_DETAIL_OPENED.Raise(new CardDetailPayload(set, set.Cards[index], Vector3.Zero));

    static void ShowCoin(CollectionSetData set) =>
        CollectionEventTypes.SPECIAL_VUDO_DETAIL_OPENED.Raise(new SpecialVudoDetailPayload(set, Vector3.Zero));

    static void CompleteSet(CollectionSeasonData season)
    {
        // The page gets its set before it is asked to show.
        var page = The<CollectionSetCompletionCanvas>()!;
        page.PrepareData(season.allSets[1]);
        page.RequestShowOffer();
    }

    static void BuyChest(CollectionSeasonData season)
    {
        // One constant feeds the cost, the chest and the rewards, so that the payload describes a
        // single tier.
        const BonusChestTier tier = BonusChestTier.Medium;
        CollectionEventTypes.CHEST_PURCHASED.Raise(new CollectionChestOpeningPayload(
            tier, season.GetActiveBonusChestCost(tier), season.GetActiveBonusChest(tier), season.GetActiveBonusChestRewards(tier)));
    }
}
