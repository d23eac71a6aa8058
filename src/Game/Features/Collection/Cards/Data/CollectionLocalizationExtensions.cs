/*
 * Turns authored names into text keys and looks them up. Season, badge and coin titles go through
 * GetSeasonTitle, which puts a translated season name into a format; single cards, sets and coins
 * go through ItemText. Both fall back to the authored name, and a null season or item gives an
 * empty phrase. Keys derive from names, so renaming a season or card in the data also changes the
 * key it needs.
 */
namespace Quenmarsh.Collection;

/// <summary>Builds the text keys of season, badge, set, card and coin names. A name without a text shows as authored.</summary>
public static class CollectionLocalizationExtensions
{
    public const string LoopKeySuffix = "_Loop";

    public static Phrase GetLocalizedSeasonName(this CollectionSeasonData? season) =>
        season is null ? "" : GetSeasonTitle(season, "Collection_SeasonNameFormat", season.ActiveSeasonName);

    public static Phrase GetLocalizedBadgeName(this CollectionSeasonData? season) =>
        season is null ? "" : GetSeasonTitle(season, "Collection_BadgeNameFormat", season.ActiveBadgeName);

    public static Phrase GetLocalizedSpecialVudoName(this CollectionSeasonData? season) =>
        season is null ? "" : GetSeasonTitle(season, "Collection_VudoNameFormat", season.ActiveSpecialVudoName);

    public static Phrase GetLocalizedCardName(this CollectionCardInfo? card, string? seasonName = null) =>
        ItemText("Item", card?.name, seasonName);

    public static Phrase GetLocalizedSetName(this CollectionSetData? set, string? seasonName = null) =>
        ItemText("Set", set?.setName, seasonName);

    /// <summary>
    /// Uses the same kind of key as a set, so a coin and a set of the same name share one text.
    /// </summary>
    public static Phrase GetLocalizedSpecialVudoName(this SpecialVudoConfig? coin, string? seasonName = null) =>
        ItemText("Set", coin?.name, seasonName);

    public static Phrase GetSpecialVudoTooltip(this CollectionSeasonData? season) =>
        Texts.Get("Collection_CompleteSetsToCollectCoinsFormat", season.GetLocalizedSpecialVudoName());

    /// <summary>
    /// An explicit name wins; otherwise the active season's base name is used, or null when no
    /// season runs.
    /// </summary>
    public static string? ResolveSeasonName(string? seasonName) =>
        string.IsNullOrEmpty(seasonName) ? CollectionManager.Instance?.ActiveSeason?.BaseSeasonName : seasonName;

    /// <summary>
    /// Strips apostrophes, spaces and hyphens: "Jack-o'-Lantern" becomes "JackoLantern". Other
    /// punctuation stays in the key.
    /// </summary>
    public static string CleanName(string? name) => string.Concat((name ?? "").Where(letter => letter is not ('\'' or ' ' or '-')));

    /// <summary>
    /// "Winter Wonder Collection" becomes "WinterWonder". The match is case-sensitive and applies
    /// anywhere in the name.
    /// </summary>
    public static string CleanSeason(string? seasonName) => CleanName(seasonName).Replace("Collection", "", StringComparison.Ordinal).Trim();

    public static Phrase GetTextOrFallback(string key, string fallback) => Texts.Has(key) ? Texts.Get(key) : (Phrase)fallback;

    public static Phrase GetSeasonTitle(CollectionSeasonData season, string formatKey, string fallback)
    {
        // The key comes from the base name even during a loop, so both share one translated name
        // and differ in the format around it.
        var nameKey = $"Collection_{CleanSeason(season.BaseSeasonName)}_Name";
        // The loop's format is optional: without such a text the ordinary format stays in use.
        if (season.IsLoopActive && Texts.Has(formatKey + LoopKeySuffix))
            formatKey += LoopKeySuffix;

        // Needs both the name and the format, as either alone would give half a title. The
        // fallback is the active name, which may already be the loop's.
        return Texts.Has(nameKey) && Texts.Has(formatKey) ? Texts.Get(formatKey, Texts.Get(nameKey)) : (Phrase)fallback;
    }

    static Phrase ItemText(string kind, string? name, string? seasonName)
    {
        if (name is null)
            return "";

        // "Sea Star" in "Ocean Collection" looks up Collection_Ocean_Item_SeaStar; without a
        // season it is Collection_Item_SeaStar.
        var prefix = ResolveSeasonName(seasonName) is { } season ? $"Collection_{CleanSeason(season)}" : "Collection";
        return GetTextOrFallback($"{prefix}_{kind}_{CleanName(name)}", name);
    }
}
