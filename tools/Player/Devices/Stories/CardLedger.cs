namespace Player;

/// <summary>The cards that each pack has brought, on all devices. A pack counts once, wherever it has been opened.</summary>
sealed class CardLedger
{
    readonly List<PackDraw> draws = [];

    public void Add(PackDraw draw) => draws.Add(draw);

    /// <param name="now">What the player has after a sign-in.</param>
    /// <param name="countBought">How often a pack was bought. Two devices can buy the same step of an offer.</param>
    public IEnumerable<StoryFault> FindFaults(Belongings now, Func<string, int> countBought)
    {
        // Each season has an album of its own.
        var packs = draws.Where(draw => draw.Season == now.Season).ToLookup(static draw => draw.Pack);
        if (now.Cards.Except(packs.SelectMany(static pack => pack).SelectMany(static draw => draw.Cards)).ToList() is { Count: > 0 } unknown)
            yield return new() { Kind = "cards come from no pack", Detail = string.Join(' ', unknown) };

        foreach (var pack in packs)
        {
            List<List<int>> openings = [.. pack.Select(static draw => draw.Cards)];
            var bought = countBought(pack.Key);

            // The copies of a player who never bought anything name the opened packs, but leave the cards out.
            if (bought > 0 && now.OpenedPacks.Contains(pack.Key) && openings.TrueForAll(cards => cards.Except(now.Cards).Any()))
                yield return new() { Kind = "the cards of a bought pack are gone", Detail = pack.Key };

            var fromHere = now.Cards.Except(packs.Where(other => other != pack).SelectMany(static other => other).SelectMany(static draw => draw.Cards)).ToList();
            if (!CanComeFrom(openings, fromHere, Math.Max(1, bought)))
                yield return new() { Kind = "a pack has given its cards twice", Detail = $"{pack.Key}: {string.Join(" and ", openings.Select(static cards => string.Join(' ', cards)))}" };
        }

        var stars = packs.Sum(pack => pack.Select(static draw => draw.Stars).OrderDescending().Take(Math.Max(1, countBought(pack.Key))).Sum());
        if (now.Stars > stars)
            yield return new() { Kind = "stars are there twice", Detail = $"{now.Stars}, not {stars}" };
    }

    static bool CanComeFrom(List<List<int>> openings, List<int> cards, int count) =>
        cards.Count == 0 || (count > 0 && openings.Exists(opening => opening.Intersect(cards).Any() && CanComeFrom(openings, [.. cards.Except(opening)], count - 1)));
}

/// <summary>What came out of a card pack.</summary>
/// <param name="Pack">Its delivery id.</param>
/// <param name="Season">See <see cref="Belongings.Season"/>.</param>
/// <param name="Stars">For the cards that the player had already.</param>
sealed record PackDraw(string Pack, string Season, List<int> Cards, int Stars);
