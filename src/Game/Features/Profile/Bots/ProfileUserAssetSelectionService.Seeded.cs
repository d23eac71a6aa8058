/*
 * Derives a whole look from a seed text by hashing, without drawing random numbers. The public
 * entry points hand Choose three callbacks that roll a slot, pick a feature and pick a row; each
 * hashes the seed with the slot key and a text of its own, so the results don't depend on call
 * order. Those texts, the slot keys and the candidate lists together fix the result, so changing
 * one of them can change existing looks.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Choices from a seed, which give the same look on every start and device.</summary>
partial class ProfileUserAssetSelectionService
{
    /// <summary>
    /// The hash is computed here because string.GetHashCode differs between processes. Another
    /// offset or prime would give the seeds other looks.
    /// </summary>
    const uint HashOffset = 2166136261;
    const uint HashPrime = 16777619;

    /// <param name="config">Null takes the shipped configuration.</param>
    public static ProfileIdentitySelection GetDeterministicIdentitySelectionByRollConfig(
        string? identitySeed, BotProfilePremiumRollConfig? config = null, bool includeHidden = true)
    {
        // Null and empty seeds share one text, and therefore one look.
        var seed = string.IsNullOrEmpty(identitySeed) ? "default" : identitySeed;
        config ??= BotProfilePremiumRollConfig.ResolveRuntimeDefault();
        return Choose(
            config,
            (key, percent) => RollDeterministicPremiumSlot(seed, key, percent),
            key => PickDeterministicPremiumContentFilter(config, seed, key),
            (slot, pool, filter) => GetDeterministicIndex(slot.Type, pool, new(includeHidden, allowCommonFallback: true), seed, slot.Key, filter));
    }

    public static ProfileIdentitySelection GetDeterministicIdentitySelectionByPremiumChance(string? identitySeed, float percent, bool includeHidden = true) =>
        GetDeterministicIdentitySelectionByRollConfig(identitySeed, BotProfilePremiumRollConfig.CreateUnifiedChanceSnapshot(percent), includeHidden);

    /// <summary>
    /// The remainder runs from 0 to 99 and the percent is rounded to a whole number, so 25.4 wins
    /// for remainders 0 to 24. Zero never wins and 100 always does.
    /// </summary>
    public static bool RollDeterministicPremiumSlot(string seed, string slotKey, float percent) =>
        float.IsFinite(percent) && ComputeDeterministicHash($"{seed}|premiumSlot|{slotKey}") % PercentageDivider < MathF.Round(percent);

    public static ProfileContentType? PickDeterministicPremiumContentFilter(BotProfilePremiumRollConfig? config, string seed, string slotKey)
    {
        // Whole hundredths keep the pick in integer arithmetic. A weight below 0.005 rounds to 0
        // points and can't be picked.
        var points = MergeContentWeights(config).ConvertAll(entry => (entry.Content, Points: ToPoints(entry.Weight)));
        var total = points.Sum(entry => entry.Points);
        if (total == 0)
            return null;

        var rest = ComputeDeterministicHash($"{seed}|{slotKey}|premiumContentType") % total;
        // Weights 1 and 3 give 100 and 300 points. A rest of 250 falls to 150 after the first
        // entry and to -150 at the second, which is chosen.
        return points.First(entry => (rest -= entry.Points) < 0).Content;

        static long ToPoints(float weight) => float.IsFinite(weight * PercentageDivider) ? (int)MathF.Round(weight * PercentageDivider) : 0;
    }

    /// <summary>Unlike the random choice, this one falls back to all rows in the end.</summary>
    public static int GetDeterministicIndex(
        ProfileAssetType assetType,
        ProfileAssetPoolType poolType,
        ProfileAssetSelectionOptions options,
        string seed,
        string slotKey,
        ProfileContentType? contentFilter = null)
    {
        var list = GetAssetData(assetType);
        var (candidates, suffix) = (CollectPreferred(list, poolType, options, contentFilter), poolType.ToString());
        // The suffix goes into the hashed text, so each fallback stage picks with its own hash.
        if (candidates.Count == 0 && poolType == ProfileAssetPoolType.Premium && options.allowCommonFallback)
            (candidates, suffix) = (CollectCandidateIndices(list, ProfileAssetPoolType.Common, options.includeHidden), "commonFb");

        if (candidates.Count == 0)
            (candidates, suffix) = (CollectCandidateIndices(list, ProfileAssetPoolType.Any, options.includeHidden), "anyLast");

        return candidates.Count > 0 ? PickDeterministicIndexFromList(candidates, seed, $"{slotKey}|{suffix}") : GetDefaultIndex(assetType);
    }

    /// <summary>
    /// The remainder depends on the number of candidates, so adding or hiding a row can move a seed
    /// to another row.
    /// </summary>
    public static int PickDeterministicIndexFromList(IReadOnlyList<int> candidates, string seed, string slotKey) =>
        candidates.Count == 0 ? -1 : candidates[ComputeDeterministicHash($"{seed}|{slotKey}") % candidates.Count];

    /// <summary>32-bit FNV-1a over UTF-16 code units, with the top bit cleared; 0 for an empty text.</summary>
    public static int ComputeDeterministicHash(string? text) =>
        string.IsNullOrEmpty(text) ? 0 : (int)(text.Aggregate(HashOffset, (hash, unit) => unchecked((hash ^ unit) * HashPrime)) & int.MaxValue);
}
