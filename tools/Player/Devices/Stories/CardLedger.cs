namespace Player;

/// <summary>The cards that each pack has brought, on all devices. A pack counts once, wherever it has been opened.</summary>
sealed class CardLedger
{
    readonly List<PackDraw> draws = [];

    public void Add(PackDraw draw) => draws.Add(draw);

    /// <param name="now">What the player has after a sign-in.</param>
    /// <param name="isBought">Whether a pack was bought.</param>
    public IEnumerable<StoryFault> FindFaults(Belongings now, Predicate<string> isBought)
    {
        // Each season has an album of its own.
        var packs = draws.Where(draw => draw.Season == now.Season).ToLookup(static draw => draw.Pack);
        if (now.Cards.Except(CardsOf(packs)).ToList() is { Count: > 0 } unknown)
            yield return new() { Kind = "cards come from no pack", Detail = string.Join(' ', unknown) };

        if (now.OpenedPacks.Where(static pack => !pack.StartsWith(ProgressSide.ClaimName, StringComparison.Ordinal)).Except(draws.Select(static draw => draw.Pack)).ToList() is { Count: > 0 } unopened)
            yield return new() { Kind = "packs count as opened, but never were", Detail = string.Join(' ', unopened) };

        foreach (var pack in packs)
        {
            // The copies of a player who never bought anything name the opened packs, but leave the cards out.
            if (isBought(pack.Key) && now.OpenedPacks.Contains(pack.Key) && !pack.Any(draw => !draw.Cards.Except(now.Cards).Any()))
                yield return new() { Kind = "the cards of a bought pack are gone", Detail = pack.Key };

            var onlyFromHere = now.Cards.Except(CardsOf(packs.Where(other => other != pack))).ToList();
            if (!pack.Any(draw => !onlyFromHere.Except(draw.Cards).Any()))
                yield return new() { Kind = "a pack has given its cards twice", Detail = $"{pack.Key}: {string.Join(" and ", pack.Select(static draw => string.Join(' ', draw.Cards)))}" };
        }

        var stars = packs.Sum(static pack => pack.Max(static draw => draw.Stars));
        if (now.Stars > stars)
            yield return new() { Kind = "stars are there twice", Detail = $"{now.Stars}, not {stars}" };
    }

    static IEnumerable<int> CardsOf(IEnumerable<IEnumerable<PackDraw>> packs) => packs.SelectMany(static pack => pack).SelectMany(static draw => draw.Cards);
}

/// <summary>What came out of a card pack.</summary>
/// <param name="Pack">Its delivery id.</param>
/// <param name="Season">See <see cref="Belongings.Season"/>.</param>
/// <param name="Stars">For the cards that the player had already.</param>
sealed record PackDraw(string Pack, string Season, List<int> Cards, int Stars);
