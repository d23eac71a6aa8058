using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Draws a pack's cards from a season by the drop rates and guarantees. It changes nothing in the album.</summary>
public sealed class CardDraw(List<CollectionSetData> sets, CollectionSaveData album, RandomSource random)
{
    const int MaxStars = 5;
    const float HelpChanceAfterOnePack = 0.5f;

    /// <summary>For one to five stars; the rest, 4.9 %, is gold.</summary>
    static readonly float[] percentByStars = [35.8f, 23.6f, 17.9f, 9.7f, 8.1f];

    readonly List<CollectionCardInfo> cards = [.. sets.SelectMany(static set => set.Cards)];

    /// <summary>A new one for each card, as the number of draws for the first one depends on the album.</summary>
    readonly RandomSource cardRandom = new(0);

    public bool HasCards => cards.Count > 0;

    public bool IsAlbumFull => cards.TrueForAll(card => album.ownedCardIDs.Contains(card.id));

    public List<CardDropResult> Draw(CollectionPackData pack)
    {
        HashSet<int> owned = [.. album.ownedCardIDs];
        List<CardDropResult> results = [];
        for (var position = 0; position < pack.cardCount; position++)
        {
            cardRandom.State = random.Next();
            var card = PullSingleCard(pack, position, owned);
            var isNew = owned.Add(card.id);
            results.Add(new CardDropResult(card, isNew, isNew ? 0 : card.StarValue));
        }

        return results;
    }

    /// <param name="owned">Includes the cards drawn earlier in this pack.</param>
    CollectionCardInfo PullSingleCard(CollectionPackData pack, int position, HashSet<int> owned)
    {
        List<CollectionCardInfo> MissingOf(List<CollectionCardInfo> pool) => pool.FindAll(card => !owned.Contains(card.id));

        if (pack.itemName == ItemName.pack_welcome && MissingOf(position == 0 ? sets[0].Cards : cards) is { Count: > 0 } unseen)
            return PickFrom(unseen);

        if (position > 0)
            return PullCardByStandardDropRates();

        if (pack.hasMissingCardGuarantee)
            return PickBest(MissingOf(cards));

        if (album.packsOpenedWithoutNewCard > 1 || (album.packsOpenedWithoutNewCard == 1 && cardRandom.Value() <= HelpChanceAfterOnePack))
            return PickFrom(MissingOf(cards));

        return pack.hasStarGuarantee ? PickFrom(cards.FindAll(card => card.starCount >= pack.minGuaranteedStarCount)) : PullCardByStandardDropRates();
    }

    CollectionCardInfo PullCardByStandardDropRates()
    {
        var roll = 100 * cardRandom.Value();
        for (var stars = 1; stars <= MaxStars; roll -= percentByStars[stars - 1], stars++)
        {
            if (roll <= percentByStars[stars - 1])
                return PickByRarity(stars, isGold: false);
        }

        return PickByRarity(MaxStars, isGold: true);
    }

    CollectionCardInfo PickByRarity(int stars, bool isGold) => PickFrom(cards.FindAll(card => card.starCount == stars && card.isGold == isGold));

    /// <summary>A gold card if there is one, else one with the most stars.</summary>
    CollectionCardInfo PickBest(List<CollectionCardInfo> pool)
    {
        var best = pool.Max(static card => (int?)card.StarValue);
        return PickFrom(pool.FindAll(card => card.StarValue == best));
    }

    /// <summary>An empty pool stands for the whole season.</summary>
    CollectionCardInfo PickFrom(List<CollectionCardInfo> pool) =>
        pool.Count > 0 ? pool[cardRandom.Range(0, pool.Count)] : cards[cardRandom.Range(0, cards.Count)];
}

/// <summary>One drawn card.</summary>
/// <param name="EarnedStars">0 for a new card.</param>
public sealed record CardDropResult(CollectionCardInfo CardInfo, bool IsNew, int EarnedStars);
