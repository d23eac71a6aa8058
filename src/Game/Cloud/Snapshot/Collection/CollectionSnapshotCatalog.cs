using static Quenmarsh.Vellacor.Endless.CloudSave.SnapshotRules;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>A card set of one release.</summary>
public sealed class CollectionSnapshotSet
{
    public int SeasonId;
    public int SetId;
    public int[]? CardIds;
}

/// <summary>The card sets of one release, and the badges that a season can pay.</summary>
public sealed class CollectionSnapshotCatalog
{
    readonly Dictionary<int, (int Season, HashSet<int> Cards)> sets = [];
    readonly HashSet<string> badges = [];

    /// <exception cref="InvalidDataException">A set, card or badge repeats, also in another season.</exception>
    public CollectionSnapshotCatalog(IEnumerable<CollectionSnapshotSet>? sets, IEnumerable<string>? badgeIds)
    {
        Require(sets is not null && badgeIds is not null, "Missing Collection catalog.");
        HashSet<int> cards = [];
        foreach (var set in sets)
        {
            Require(
                set is { SeasonId: >= 0, SetId: >= 0, CardIds.Length: > 0 } && Array.TrueForAll(set.CardIds, card => card >= 0 && cards.Add(card))
                    && this.sets.TryAdd(set.SetId, (set.SeasonId, [.. set.CardIds])),
                "Invalid or duplicate Collection catalog ID.");
        }

        foreach (var badge in badgeIds)
            Require(IsIdentifier(badge) && badges.Add(badge), "Invalid Collection badge catalog.");
    }

    public bool HasSeason(int season) => sets.Values.Any(set => set.Season == season);

    public bool HasSet(int season, int setId) => sets.TryGetValue(setId, out var set) && set.Season == season;

    public bool HasCard(int season, int cardId) => sets.Values.Any(set => set.Season == season && set.Cards.Contains(cardId));

    /// <summary>Also true for none.</summary>
    public bool HasBadge(string? badgeId) => badgeId is null || badges.Contains(badgeId);

    /// <summary>True if the list holds the cards of the set, in any order.</summary>
    public bool HasExactCards(int season, int setId, List<int> cardIds) =>
        HasSet(season, setId) && sets[setId].Cards.Count == cardIds.Count && sets[setId].Cards.SetEquals(cardIds);
}
