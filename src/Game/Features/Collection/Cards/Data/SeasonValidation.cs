/*
 * Checks a parsed season from the outside in. Check tests the season's own fields, sends each set
 * through CheckSet, which sends each card through CheckCard, then looks at the season's look and
 * its repeated artwork. These methods are iterators: no check runs until the caller enumerates,
 * and one failure doesn't stop the next check, so a single pass can report several mistakes.
 * CollectionSeasons.Read passes Check along when it reads a season file.
 */
using SkiaSharp;

namespace Quenmarsh.Collection;

/// <summary>Finds the mistakes in a season file. Each message starts with the field at fault.</summary>
public static class SeasonValidation
{
    /// <summary>The places on a set page, and on the page of special coins.</summary>
    public const int MaxCardsPerSet = 8;
    public const int MaxSets = 15;

    public static IEnumerable<string> Check(CollectionSeasonData season, IReadOnlyCollection<int> takenIds)
    {
        // CollectionSeasons.Load passes 0 for a season that failed to load; the lower bound
        // already rules that id out, so it blocks no valid season.
        if (season.seasonID < 1 || takenIds.Contains(season.seasonID))
            yield return $"seasonID {season.seasonID} must be 1 or more and belong to no other season";

        if (season._seasonName.Length == 0 || season._badgeID.Length == 0)
            yield return "_seasonName and _badgeID must not be empty";

        if (season.allSets.Count is 0 or > MaxSets)
            yield return $"allSets must hold 1 to {MaxSets} sets";

        var problems = season.allSets.Index().SelectMany(set => CheckSet(set.Item, season.SetIdAt(set.Index)));
        foreach (var problem in problems.Concat(CheckLook(season.look)))
            yield return problem;

        // Counts across all sets, so a picture on three cards gives one message with the count 3.
        foreach (var picture in season.AllCards.CountBy(card => card.artwork).Where(picture => picture.Value > 1))
            yield return $"artwork '{picture.Key}' is on {picture.Value} cards";
    }

    static IEnumerable<string> CheckLook(SeasonLook look)
    {
        if (!IsColor(look.color) || !IsColor(look.titleOutline))
            yield return "look.color and look.titleOutline must be colours such as #12808A";

        foreach (var picture in look.figures.Select(figure => figure.picture).Append(look.emblem).Where(IsMissing))
            yield return $"look: there is no picture '{picture}'";
    }

    static IEnumerable<string> CheckSet(CollectionSetData set, int expectedId)
    {
        var place = $"allSets '{set.setName}'";
        // Claims and albums record a set by its id, so a moved set must not quietly take over
        // another one's progress.
        if (set.setID != expectedId)
            yield return $"{place}: setID is {set.setID}, but its position makes it {expectedId}; saved albums depend on the order";

        // An enum field can hold a number without a named member, hence IsDefined.
        if (set.setName.Length == 0 || !IsColor(set.color) || !Enum.IsDefined(set.land) || !Enum.IsDefined(set.hour))
            yield return $"{place}: it needs a setName, a land, an hour and a color such as #27A857";

        if (IsMissing(set.setItemIcon))
            yield return $"{place}: there is no picture '{set.setItemIcon}'";

        if (set.Cards.Count is 0 or > MaxCardsPerSet)
            yield return $"{place}: it must hold 1 to {MaxCardsPerSet} cards";

        foreach (var problem in set.Cards.SelectMany(CheckCard))
            yield return $"{place}: {problem}";
    }

    static IEnumerable<string> CheckCard(CollectionCardInfo card)
    {
        if (card.name.Length == 0 || card.starCount is < 1 or > CollectionCardInfo.MaxStars)
            yield return $"card '{card.name}' needs a name and a starCount of 1 to {CollectionCardInfo.MaxStars}";

        // The rule runs one way: a card with MaxStars may also be plain.
        if (card.isGold && card.starCount != CollectionCardInfo.MaxStars)
            yield return $"{card.name} Error for the card: Only 5-star cards can be Gold!";

        if (IsMissing(card.artwork))
            yield return $"card '{card.name}' has no picture '{card.artwork}'";
    }

    /// <summary>
    /// The Color properties use SKColor.Parse, which throws on text that this rejects.
    /// </summary>
    static bool IsColor(string text) => SKColor.TryParse(text, out _);

    /// <summary>
    /// File.Exists returns false for a malformed path instead of throwing, so a bad name becomes a
    /// message too.
    /// </summary>
    static bool IsMissing(string picture) => !File.Exists(CutOutArt.FileOf(picture));
}
