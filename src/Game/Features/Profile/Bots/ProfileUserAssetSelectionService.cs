/*
 * Chooses catalogue rows for a simulated player's avatar, frame, badge and name style. Choose is
 * the core of both the random and the seeded path: it rolls which slots are premium, picks a
 * feature for those, then asks a callback for the row. The random callbacks here draw from Chance
 * and end in GetRandomIndex, which narrows the list by pool and feature and falls back when
 * nothing is left. The catalogue comes from a static holder that SetHolder can replace; otherwise
 * the shipped one is used.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Chooses the looks of simulated players, at random or from a seed.</summary>
public static partial class ProfileUserAssetSelectionService
{
    public const string AssetHolderResourceName = "UserProfileAssetHolder";

    /// <summary>
    /// Besides scaling percents, this turns weights into points in the seeded choice, so its value
    /// also affects seeded looks.
    /// </summary>
    const int PercentageDivider = 100;

    static UserProfileAssetHolder? assetHolder;

    /// <summary>
    /// Null leaves the present holder in place.
    /// </summary>
    public static void SetHolder(UserProfileAssetHolder? holder) => assetHolder = holder ?? assetHolder;
    public static UserProfileAssetHolder GetHolder() => assetHolder ?? UserProfileAssetHolder.Current;
    public static UserProfileAssetData? GetAssetData(ProfileAssetType assetType) => GetHolder().GetDataset(assetType);
    public static int GetAssetCount(ProfileAssetType assetType, bool includeHidden) => GetAssetData(assetType)?.Indices(includeHidden).Count() ?? 0;
    /// <summary>
    /// A name always has a style, so row 0 stands in where the other lists use -1. It is returned
    /// without checking that the row exists.
    /// </summary>
    public static int GetDefaultIndex(ProfileAssetType assetType) => assetType == ProfileAssetType.NameStyle ? 0 : -1;
    public static bool IsPremiumContent(ProfileContentType contentType) => contentType != ProfileContentType.None;

    /// <summary>
    /// Common means a content of None and Premium any other content, so a row is in exactly one of
    /// these two pools, and Any takes both.
    /// </summary>
    public static bool MatchesPoolType(ProfileContentType contentType, ProfileAssetPoolType poolType) =>
        poolType == ProfileAssetPoolType.Any || IsPremiumContent(contentType) == (poolType == ProfileAssetPoolType.Premium);

    /// <param name="contentFilter">Only narrows the premium pool.</param>
    public static List<int> CollectCandidateIndices(
        UserProfileAssetData? list, ProfileAssetPoolType poolType, bool includeHidden, ProfileContentType? contentFilter = null)
    {
        // Indices skips null rows, which is why the row can be read without a check. A missing
        // list gives an empty result.
        return [.. list?.Indices(includeHidden).Where(index => Qualifies(list.ProfileAssets[index]!.baseContent)) ?? []];

        bool Qualifies(ProfileContentType content) => MatchesPoolType(content, poolType)
            && (poolType != ProfileAssetPoolType.Premium || contentFilter is null || content == contentFilter);
    }

    public static int GetRandomIndex(
        ProfileAssetType assetType, ProfileAssetPoolType poolType, ProfileAssetSelectionOptions options, ProfileContentType? contentFilter = null)
    {
        var list = GetAssetData(assetType);
        var candidates = CollectPreferred(list, poolType, options, contentFilter);
        // CollectPreferred has already dropped the feature filter, so this point means that the
        // premium pool itself is empty. Without the fallback option the slot gets its default
        // index.
        if (candidates.Count == 0 && poolType == ProfileAssetPoolType.Premium && options.allowCommonFallback)
            candidates = CollectCandidateIndices(list, ProfileAssetPoolType.Common, options.includeHidden);

        return candidates.Count > 0 ? candidates[Chance.Range(0, candidates.Count)] : GetDefaultIndex(assetType);
    }

    public static ProfileSprite? GetRandomSprite(ProfileAssetType assetType, ProfileAssetPoolType poolType, ProfileAssetSelectionOptions options) =>
        GetRandomRow(assetType, poolType, options)?.sprite;

    public static string GetRandomId(ProfileAssetType assetType, ProfileAssetPoolType poolType, ProfileAssetSelectionOptions options) =>
        GetRandomRow(assetType, poolType, options)?.id ?? "";

    /// <summary>All slots premium, or all common.</summary>
    public static ProfileIdentitySelection GetRandomIdentitySelection(bool preferPremium, bool includeHidden = true) =>
        Choose(new(), (_, _) => preferPremium, _ => null, (slot, pool, _) => GetRandomIndex(slot.Type, pool, new(includeHidden, preferPremium)));

    /// <param name="config">Null takes the shipped configuration.</param>
    public static ProfileIdentitySelection GetRandomIdentitySelectionByRollConfig(BotProfilePremiumRollConfig? config = null, bool includeHidden = true)
    {
        // Resolved before the lambda captures it, so that the chances and the feature weights come
        // from the same configuration.
        config ??= BotProfilePremiumRollConfig.ResolveRuntimeDefault();
        return Choose(
            config,
            (_, percent) => RollRandomPremiumSlot(percent),
            _ => PickRandomPremiumContentFilter(config),
            (slot, pool, filter) => GetRandomIndex(slot.Type, pool, new(includeHidden, allowCommonFallback: true), filter));
    }

    public static ProfileIdentitySelection GetRandomIdentitySelectionByPremiumChance(float percent, bool includeHidden = true) =>
        GetRandomIdentitySelectionByRollConfig(BotProfilePremiumRollConfig.CreateUnifiedChanceSnapshot(percent), includeHidden);

    /// <summary>
    /// The percent is clamped but not rounded, unlike in the seeded roll: 12.5 wins for values
    /// below 0.125. NaN passes through the clamp and loses, as no value is less than it.
    /// </summary>
    public static bool RollRandomPremiumSlot(float percent) => Chance.Value < Math.Clamp(percent, 0, PercentageDivider) / PercentageDivider;

    /// <summary>
    /// Null means no preference: the row then comes from the whole premium pool. That is the result
    /// for a missing configuration and for one without positive weights.
    /// </summary>
    public static ProfileContentType? PickRandomPremiumContentFilter(BotProfilePremiumRollConfig? config)
    {
        var weights = MergeContentWeights(config);
        if (weights.Count == 0)
            return null;

        var rest = weights.Sum(entry => entry.Weight) * Chance.Value;
        // Weights 1 and 3 with a chance value of 0.5 give a rest of 2, which falls to 1 and then
        // to -2, so the second is chosen. The lambda changes rest, so the entries must be visited
        // once and in order. The last entry is the default in case float rounding leaves a small
        // remainder.
        return weights.FirstOrDefault(entry => (rest -= entry.Weight) <= 0, weights[^1]).Content;
    }

    /// <summary>Each feature once, in the order of its first appearance, with the sum of its positive weights.</summary>
    public static List<(ProfileContentType Content, float Weight)> MergeContentWeights(BotProfilePremiumRollConfig? config) =>
    [
        .. (config?.PremiumContentTypeWeights ?? []).OfType<PremiumContentTypePickWeight>()
            .Where(row => IsPremiumContent(row.contentType) && row.pickWeight > 0)
            .GroupBy(row => row.contentType, (content, rows) => (content, rows.Sum(row => row.pickWeight))),
    ];

    /// <summary>
    /// An index of -1 gives a null row, which callers turn into a null sprite or an empty id. The
    /// hidden option must match the one used for the choice, or a chosen hidden row would come back
    /// as null.
    /// </summary>
    static ProfileAsset? GetRandomRow(ProfileAssetType assetType, ProfileAssetPoolType poolType, ProfileAssetSelectionOptions options) =>
        GetAssetData(assetType)?.Row(GetRandomIndex(assetType, poolType, options), options.includeHidden);

    /// <summary>The rows of the filter's feature, or the whole pool if that feature has none.</summary>
    static List<int> CollectPreferred(
        UserProfileAssetData? list, ProfileAssetPoolType poolType, ProfileAssetSelectionOptions options, ProfileContentType? contentFilter) =>
        CollectCandidateIndices(list, poolType, options.includeHidden, contentFilter) is { Count: > 0 } filtered
            ? filtered
            : CollectCandidateIndices(list, poolType, options.includeHidden);

    /// <summary>Rolls all four slots, then picks their features, then their rows. Only a premium roll gives a badge.</summary>
    static ProfileIdentitySelection Choose(
        BotProfilePremiumRollConfig config,
        Func<string, float, bool> rollPremium,
        Func<string, ProfileContentType?> pickFilter,
        Func<Slot, ProfileAssetPoolType, ProfileContentType?, int> pickIndex)
    {
        // The order must match the indices passed to the result below. The keys are part of the
        // hashed text in the seeded choice, so renaming one changes seeded looks.
        Slot[] slots =
        [
            Roll(ProfileAssetType.Avatar, "avatar", config.AvatarPremiumChancePercent),
            Roll(ProfileAssetType.Frame, "frame", config.FramePremiumChancePercent),
            Roll(ProfileAssetType.Badge, "badge", config.BadgePremiumChancePercent),
            Roll(ProfileAssetType.NameStyle, "nameStyle", config.NameStylePremiumChancePercent),
        ];
        var filters = Array.ConvertAll(slots, slot => slot.IsPremium ? pickFilter(slot.Key) : null);
        // ToArray runs the picks once, in slot order; reading a lazy sequence again would draw
        // again.
        var indices = slots.Zip(filters, Pick).ToArray();
        // The flag reports the rolls, not the rows: it stays true when a premium slot had to fall
        // back to a common row.
        return new(indices[0], indices[1], indices[2], indices[3], slots.Any(slot => slot.IsPremium));

        Slot Roll(ProfileAssetType type, string key, float percent) => new(type, key, rollPremium(key, percent));

        // A common badge slot returns -1 without calling the callback, so it uses no random draw.
        // A premium badge slot can still end on a common badge through the fallback.
        int Pick(Slot slot, ProfileContentType? filter) =>
            slot.IsPremium ? pickIndex(slot, ProfileAssetPoolType.Premium, filter)
            : slot.Type == ProfileAssetType.Badge ? GetDefaultIndex(slot.Type)
            : pickIndex(slot, ProfileAssetPoolType.Common, null);
    }

    sealed record Slot(ProfileAssetType Type, string Key, bool IsPremium);
}

/// <summary>
/// The seeded choice hashes these member names, so renaming one changes seeded looks.
/// </summary>
public enum ProfileAssetPoolType { Any, Common, Premium }

/// <param name="allowCommonFallback">A premium slot without candidates takes a common row.</param>
public readonly record struct ProfileAssetSelectionOptions(bool includeHidden, bool allowCommonFallback);
