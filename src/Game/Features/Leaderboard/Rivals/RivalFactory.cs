/*
 * Builds rivals whose names are unique within the set that the caller passes in. New rivals and
 * renamed ones both get their name from GenerateBotName, which tries the country's own list, then
 * all lists together, then numbered names. A name is claimed by adding it to the set at the moment
 * it is picked, so one set must be shared by all rivals of a board. Name lists are split into
 * lines on first use and kept.
 */
namespace Quenmarsh.Leaderboard;

/// <summary>Creates rivals, with names that fit their country.</summary>
public sealed class RivalFactory(FakeLeaderboardSettingsSO settings)
{
    const string NamesFolder = "leaderboard/names/";
    const string FallbackName = "Player";
    const int FallbackNameTries = 512;

    /// <summary>Not the game's shared generator: creating rivals must not change what is dealt.</summary>
    readonly RandomSource random = new(~Chance.State);
    readonly Dictionary<string, string[]> namesByFile = [];

    public RandomSource Random => random;

    /// <summary>
    /// Ignores case, so "Player1000" and "PLAYER1000" count as the same name.
    /// </summary>
    public static HashSet<string> NamesOf(IEnumerable<BotData> bots) => new(bots.Select(static bot => bot.name), StringComparer.OrdinalIgnoreCase);

    /// <param name="country">Null draws one.</param>
    /// <param name="usedNames">Receives the new name.</param>
    public BotData CreateBot(int index, string? country, HashSet<string> usedNames)
    {
        var countries = settings.SupportedCountries;
        country ??= countries.Count > 0 ? countries[random.Range(0, countries.Count)].CountryCode : CountryDetector.DefaultFallbackCountryCode;
        return new BotData
        {
            id = $"bot_{index}_{random.Range(0, 0x10000):x4}",
            name = GenerateBotName(country, usedNames),
            country = country,
            badgeId = 0,
            textDisplayId = -1,
        };
    }

    /// <summary>Renames rivals whose name is blank or taken. Returns true if any changed.</summary>
    public bool EnsureUniquePersistedBotNames(List<BotData> bots)
    {
        // Starts empty, so the first bot with a name keeps it and later ones are renamed. A
        // generated name may also take that of a bot further on, which is then renamed in its
        // turn.
        var (usedNames, hasChanged) = (NamesOf([]), false);
        foreach (var bot in bots)
        {
            var name = bot.name?.Trim() ?? "";
            if (name == "" || !usedNames.Add(name))
                name = GenerateBotName(bot.country, usedNames);

            // A name that was only trimmed counts as changed too.
            hasChanged |= name != bot.name;
            bot.name = name;
        }

        return hasChanged;
    }

    string GenerateBotName(string country, HashSet<string> usedNames)
    {
        var files = settings.SupportedCountries.Select(static config => config.NamesFile).Append(settings.DefaultNamesFile);
        return TryPickUnusedFromPool(NamesIn(settings.SupportedCountries.Find(config => config.CountryCode == country)?.NamesFile), usedNames)
            ?? TryPickUnusedFromPool([.. files.SelectMany(NamesIn)], usedNames)
            ?? GenerateFallbackBotName(usedNames);
    }

    string? TryPickUnusedFromPool(string[] pool, HashSet<string> usedNames)
    {
        // Walks once around the pool from a random start: with four names and a start of 2 the
        // order is 2, 3, 0, 1. This finds a free name if there is one, and otherwise gives null.
        var start = random.Range(0, pool.Length);
        return pool.Skip(start).Concat(pool.Take(start)).FirstOrDefault(usedNames.Add);
    }

    /// <summary>
    /// The sequence is lazy, so First stops it at the first free name. After 512 random tries it
    /// counts up from 10000, which must reach an unused number.
    /// </summary>
    string GenerateFallbackBotName(HashSet<string> usedNames) => Enumerable.Range(0, FallbackNameTries)
        .Select(_ => random.Range(1000, 9999))
        .Concat(Enumerable.InfiniteSequence(10000, 1))
        .Select(static number => $"{FallbackName}{number}")
        .First(usedNames.Add);

    string[] NamesIn(string? file)
    {
        if (string.IsNullOrEmpty(file))
            return [];

        if (!namesByFile.TryGetValue(file, out var names))
        {
            var text = Assets.Find<string>(NamesFolder + file) ?? "";
            // A list that isn't found is kept as an empty array, so it isn't searched for again.
            namesByFile[file] = names = text.Split(['\n', '\r'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        }

        return names;
    }
}
