/*
 * Moves a claim stored in the old format to version 1 without paying doubtful lines again.
 * TryUpgrade collects the lines that may have been paid, stores them with the claim's text in the
 * game data, and raises the version only once that is saved. Holds then tells for each line
 * whether it is kept back, checking the stored record against the claim each time. Records and
 * claims are matched by race ID and transaction ID together.
 */
using Newtonsoft.Json;
using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceCommon.Scripts.Core;

/// <summary>
/// Lines of an old race claim that may have been paid already. They are held back for good;
/// the record keeps the claim's text, should the player ask.
/// </summary>
public sealed class LegacyRaceRewardReview
{
    public string RaceId = "";
    public string TransactionId = "";
    public string SourceJson = "";
    /// <summary>
    /// Positions in the claim's reward list, so its order must stay as it is in SourceJson.
    /// </summary>
    public List<int> RewardIndexes = [];

    /// <summary>Refuses a review whose lines aren't in doubt in the claim it keeps.</summary>
    public static void Validate(LegacyRaceRewardReview? review)
    {
        // An index listed twice makes the record incomplete, as does an empty list or a blank
        // text.
        var complete = review is { RewardIndexes.Count: > 0 }
            && !string.IsNullOrWhiteSpace(review.RaceId)
            && !string.IsNullOrWhiteSpace(review.TransactionId)
            && !string.IsNullOrWhiteSpace(review.SourceJson)
            && review.RewardIndexes.Distinct().Count() == review.RewardIndexes.Count;
        if (!complete)
            throw new InvalidDataException("Legacy race support record is incomplete.");

        var source = ReadSource(review!.SourceJson);
        // The kept text must be a version 0 claim. An ID missing from it is accepted, but one that
        // is there must equal the record's.
        if (source is not { persistenceVersion: 0, rewards: not null }
            || !IsEmptyOr(review.RaceId, source.raceId)
            || !IsEmptyOr(review.TransactionId, source.transactionId))
            throw new InvalidDataException("Legacy race support source does not match its identity.");

        // IsOwed checks the range first, because IsUncertain may read the line at that index.
        if (!review.RewardIndexes.TrueForAll(index => IsOwed(source, index) && IsUncertain(source, index)))
            throw new InvalidDataException("Legacy race support index has no matching source obligation.");
    }

    /// <summary>Nobody can tell any more whether this line of an old claim was paid.</summary>
    public static bool IsUncertain(RewardTransaction source, int index) =>
        source.isConsumed
        || source.inventoryRewardsDelivered
        || source.committedRewardIndexes?.Contains(index) is true
        || source.deliveredRewardIndexes?.Contains(index) is true
        || (source.packManifestInitialized && IsPack(source.rewards[index]));

    /// <summary>True for a line that is held back for good.</summary>
    /// <exception cref="InvalidDataException">The claim's line has changed since.</exception>
    public static bool Holds(RewardTransaction claim, int index)
    {
        if (Find(claim) is not { } review || !review.RewardIndexes.Contains(index))
            return false;

        Validate(review);
        // Guards against the list having shifted or changed: a line kept with count 5 that now
        // says 6 throws instead of being held. Letter case in the type doesn't matter.
        var (kept, line) = (Json.Read<RewardTransaction>(review.SourceJson)!.rewards[index], claim.rewards[index]);
        if (kept.count != line.count || !kept.raceRewardType.Equals(line.raceRewardType, StringComparison.OrdinalIgnoreCase))
            throw new InvalidDataException("Legacy race reward differs from its retained support source.");

        return true;
    }

    /// <summary>Holds back the uncertain lines of an old claim and makes it a current one. Returns false if that couldn't be saved.</summary>
    /// <param name="sourceJson">The claim's text as it was stored.</param>
    public static bool TryUpgrade(RewardTransaction claim, string sourceJson)
    {
        var uncertain = Enumerable.Range(0, claim.rewards.Count)
            .Where(index => IsOwed(claim, index) && IsUncertain(claim, index) && !WasPaid(claim, index)).ToList();
        // A record from an earlier attempt is reused, so trying again doesn't add a second one.
        if (uncertain.Count > 0 && Find(claim) is null)
        {
            var review = new LegacyRaceRewardReview
            {
                RaceId = claim.raceId!, TransactionId = claim.transactionId!, SourceJson = sourceJson, RewardIndexes = uncertain,
            };
            // Checked before it is added, so that a faulty record doesn't reach the save.
            Validate(review);
            var reviews = GlobalVariables.GameData.LegacyRaceRewards ??= [];
            reviews.Add(review);
            if (!TrySave())
            {
                // Memory must match what was saved. The claim still has its old version here, so
                // the upgrade can be tried again.
                reviews.Remove(review);
                return false;
            }
        }

        // Also covers a record found from before, which may lack a line that is uncertain now.
        if (!uncertain.TrueForAll(index => Holds(claim, index)))
            throw new InvalidDataException("Legacy race support record doesn't hold every uncertain reward.");

        // With the manifest initialized, each owed pack line is either held back or recorded as
        // paid, so no pack may stay pending for delivery.
        if (claim.packManifestInitialized && claim.rewards.Exists(IsPack))
            (claim.pendingPackItemNames, claim.pendingPackDeliveryIds) = ([], []);

        // Set last, after the record is saved and checked. This changes only the object; the claim
        // itself isn't stored here.
        claim.persistenceVersion = 1;
        return true;
    }

    /// <summary>Null if the text is no claim.</summary>
    static RewardTransaction? ReadSource(string json)
    {
        // Broken JSON becomes null, which Validate reports as a source that doesn't match.
        try
        {
            return Json.Read<RewardTransaction>(json);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    static LegacyRaceRewardReview? Find(RewardTransaction claim) => GlobalVariables.GameData?.LegacyRaceRewards?.Find(
        review => review.RaceId == claim.raceId && review.TransactionId == claim.transactionId);

    /// <summary>
    /// Count and type must match too, so a record of 5 doesn't prove that a line of 6 was paid.
    /// </summary>
    static bool WasPaid(RewardTransaction claim, int index) => GlobalVariables.GameData.RaceRewards?.Exists(record =>
        record is { Applied: true } && record.RaceId == claim.raceId && record.TransactionId == claim.transactionId && record.RewardIndex == index
        && record.Count == claim.rewards[index].count
        && record.RewardType.Equals(claim.rewards[index].raceRewardType, StringComparison.OrdinalIgnoreCase)) is true;

    /// <summary>
    /// The listed errors become false, which leaves the claim pending; others go on to the caller.
    /// </summary>
    static bool TrySave()
    {
        try
        {
            SaveLoadController.Instance!.SaveRewardData("LegacyRaceReview");
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidOperationException)
        {
            CustomLogger.Log($"[Race] Old claim remains pending: {error.GetType().Name}", CustomLogger.Color.Yellow);
            return false;
        }
    }

    /// <summary>
    /// A line is owed if it exists, has a count above 0 and names a known reward type. The range
    /// check must stay first.
    /// </summary>
    static bool IsOwed(RewardTransaction source, int index) =>
        index >= 0
        && index < source.rewards.Count
        && source.rewards[index] is { count: > 0 } line
        && RewardDataExtensions.TryGetRewardType(line.raceRewardType, out _);

    static bool IsPack(RewardData? line) => line?.raceRewardType?.StartsWith("PACK_", StringComparison.OrdinalIgnoreCase) is true;

    static bool IsEmptyOr(string expected, string? text) => string.IsNullOrEmpty(text) || text == expected;
}
