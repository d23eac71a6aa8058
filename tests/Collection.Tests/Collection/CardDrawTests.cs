/*
 * Checks which cards a pack gives and how a delivery reaches the album. The first tests draw
 * straight from CardDraw with albums made by Owning, so no screen takes part and nothing is
 * delivered. The others enter a season and go through the drop manager, the save manager or the
 * interface, where a delivery id decides whether a pack may still be given.
 */
using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;
using static Game.Tests.CardPacks;

namespace Game.Tests;

public sealed class CardDrawTests : IDisposable
{
    /// <summary>
    /// The test framework creates one instance of the class for each test, so each test gets a
    /// fresh level, which Dispose ends.
    /// </summary>
    readonly PlayedLevel level = new(new PreparedSave(45, "Monday 12:00"));

    public void Dispose() => level.Dispose();

    [Fact]
    public void Many_draws_follow_the_drop_rates()
    {
        var cards = Draw(new(), ItemName.pack_brown, packs: 30_000).SelectMany(pack => pack).Select(card => card.CardInfo).ToList();

        // The shares add up to 100. The tolerance is in percentage points: a value of 10 may make
        // up 4.3 to 5.5 percent of the cards.
        foreach (var (value, percent) in new[] { (1, 35.8), (2, 23.6), (3, 17.9), (4, 9.7), (5, 8.1), (10, 4.9) })
            Assert.Equal(percent, 100.0 * cards.Count(card => card.StarValue == value) / cards.Count, tolerance: 0.6);
        // No card may be out of reach, so each one of the season has to turn up at least once.
        Assert.Equal(Season.AllCards.Count(), cards.Distinct().Count());
    }

    [Theory]
    [InlineData(0, 0, 5)]
    [InlineData(1, 45, 57)]
    [InlineData(2, 100, 100)]
    public void Packs_without_a_new_card_raise_the_chance_of_a_missing_one(int dryPacks, int leastPercent, int mostPercent)
    {
        // One single card is missing, so a new card in a pack can be no other than this one.
        var album = Owning(Season.AllCards.Skip(1));
        album.packsOpenedWithoutNewCard = dryPacks;

        // Dividing the count of 2000 packs by 20 gives whole percents, rounded down: 1000 hits are
        // 50, and 119 hits still count as 5. The first card alone is looked at, as the raised
        // chance applies to it.
        Assert.InRange(Draw(album, ItemName.pack_brown, packs: 2000).Count(pack => pack[0].IsNew) / 20, leastPercent, mostPercent);
    }

    /// <summary>Their albums differ, as packs were opened on one of them only.</summary>
    [Fact]
    public void Two_devices_find_the_same_cards_in_a_pack_apart_from_its_first_one()
    {
        var (album, dryAlbum) = (Owning(Season.AllCards.Skip(1)), Owning(Season.AllCards.Skip(1)));
        dryAlbum.packsOpenedWithoutNewCard = 1;
        // The number of dry packs may change the first card of a pack. It must not shift the
        // random choice of the cards after it, or two devices would show different contents for
        // one delivery.
        Assert.Equal(OtherCards(album), OtherCards(dryAlbum));

        static List<int> OtherCards(CollectionSaveData album) => [.. Draw(album, ItemName.pack_blue).SelectMany(static pack => pack.Skip(1)).Select(static card => card.CardInfo.id)];
    }

    [Fact]
    public void The_first_card_keeps_the_packs_guarantee()
    {
        Assert.All(Draw(new(), ItemName.pack_purple), pack => Assert.True(pack[0].CardInfo.starCount >= 4));
        Assert.All(Draw(new(), ItemName.pack_legend), pack => Assert.True(pack[0] is { IsNew: true, CardInfo.isGold: true }));
        // With the cards above 3 stars all owned, the pack prefers a missing card to a gold one
        // and takes the best that is left, which has 3 stars.
        Assert.All(
            Draw(Owning(Season.AllCards.Where(card => card.starCount > 3)), ItemName.pack_legend), pack => Assert.Equal(3, pack[0].CardInfo.starCount));
        Assert.All(Draw(new(), ItemName.pack_welcome), pack => Assert.True(Season.allSets[0].Cards.Contains(pack[0].CardInfo)
            && pack.TrueForAll(card => card.IsNew)));
    }

    [Fact]
    public void A_delivery_is_committed_once_and_duplicates_become_stars()
    {
        EnterSeason();
        var save = CollectionSaveManager.Instance!;
        var gold = new CardDropResult(Season.AllCards.First(card => card.isGold), IsNew: true, 0);

        // Both results claim to be new, but the second is the same card. The commit has to notice
        // this and turn it into 10 stars.
        Assert.True(save.CommitPackDelivery("a", [gold, gold]));
        Assert.False(save.CommitPackDelivery("a", [gold]));
        // Race packs share the delivery ids, so an id that was used by another route is refused
        // here too.
        Assert.False(CollectionDropManager.Instance!.OpenRacePackOnce(CollectionPackData.Of(ItemName.pack_brown), "a", null));
        // Ending the game without a regular exit shows that the commit had already been stored.
        level.Kill();

        Assert.Equal((gold.CardInfo.id, 10, 1), (Album.ownedCardIDs.Single(), Album.starBalance, Album.totalDuplicateCardsInCurrentCycle));
    }

    [Fact]
    public void A_pack_that_could_not_be_saved_gives_its_cards_later_and_once()
    {
        EnterSeason();
        var (save, drops, pack) = (CollectionSaveManager.Instance!, CollectionDropManager.Instance!, CollectionPackData.Of(ItemName.pack_green));

        save.SavePreferences = () => false;
        Assert.Equal(CollectionPackOpenResult.Unavailable, drops.TryOpenPack(pack, null, "a"));
        // A failed save must leave neither the id nor the cards behind. A remaining id would block
        // the retry below.
        Assert.Equal((false, 0), (save.HasPackDelivery("a"), Album.ownedCardIDs.Count));
        save.SavePreferences = Preferences.Flush;

        Assert.Equal(CollectionPackOpenResult.Opened, drops.TryOpenPack(pack, null, "a"));
        Assert.Equal(CollectionPackOpenResult.AlreadyDelivered, drops.TryOpenPack(pack, null, "a"));
        // Duplicates are counted apart from owned cards, so the two together must equal the cards
        // of one pack.
        Assert.Equal(pack.cardCount, Album.ownedCardIDs.Count + Album.totalDuplicateCardsInCurrentCycle);
        save.FlushCloudBackup();
    }

    [Fact]
    public void Completed_sets_and_affordable_chests_are_reported_once()
    {
        // One card of the third set is missing, and the balance is one star short of the 100 that
        // the first chest costs. A single legend pack therefore completes the set and crosses the
        // threshold.
        EnterSeason(
            album => (album.ownedCardIDs, album.starBalance) = (Owning(Season.AllCards.Except([Season.allSets[2].Cards[0]])).ownedCardIDs, 99));
        var sent = new SentEvents(level.Game);

        CollectionUIManager.Instance!.OnPackOpeningDirectly(CollectionPackData.Of(ItemName.pack_legend));
        Assert.Equal(1, level.OpenPacks(waitSeconds: 1));

        Assert.Equal("BonusChestCheckpoint 1 | SetComplete Set3 | CardPackReceived pack_legend", sent.Values("Collection_ES", "Type", "Subtype"));
    }

    [Theory]
    [InlineData(0, "6")]
    [InlineData(1, "NEW")]
    public void A_legend_pack_promises_a_missing_card_only_if_one_is_missing(int missing, string badge)
    {
        // Skipping 0 cards means that all are owned, and the text shows a plain 6. Skipping 1
        // leaves a card to promise.
        EnterSeason(album => album.ownedCardIDs = Owning(Season.AllCards.Skip(missing)).ownedCardIDs);
        var info = Scenes.Current!.Add<CollectionPackInfoUI>();
        info.SyncAmountText(ItemName.pack_legend);
        Assert.Equal(badge, info.PackText);
    }

    static CollectionSaveData Owning(IEnumerable<CollectionCardInfo> cards) => new() { ownedCardIDs = [.. cards.Select(card => card.id)] };

    /// <summary>Opens packs whose delivery ids differ in their number only.</summary>
    static List<List<CardDropResult>> Draw(CollectionSaveData album, ItemName pack, int packs = 100) =>
        [.. Enumerable.Range(0, packs).Select(number => new CardDraw(Season.allSets, album, RandomSource.Of($"season:12:False:pack:{number}")).Draw(CollectionPackData.Of(pack)))];
}
